/// <summary>
/// To do in fights what takes skill, whomever it is done to: victories do not count. What the family does with whoever misses
/// counts, too: it leaves the player little time.
/// </summary>
public sealed class SkillQuest : HuntQuest
{
    /// <summary>Metres that one goes further to ambush somebody with one companion less: each has eyes.</summary>
    private const float detourPerCompanion = 12;

    /// <summary>Metres that one goes further to somebody who does not fall at the first bite.</summary>
    private const float detourToMatch = 25;

    /// <summary>The same if it is to strike: whoever falls at the first bite flees.</summary>
    private const float detourToFighter = 55;

    /// <summary>Seconds after a miss in which a bite answers it: one swims back, draws back and bites.</summary>
    private const float opening = 5;

    /// <summary>Who has missed one of the family, and when.</summary>
    private readonly Dictionary<DamageTakerModel, float> misses = [];

    private NpcManager npcManager = null!;
    private PlayerModel player = null!;

    public enum Deed
    {
        /// <summary>Let a blow miss.</summary>
        Dodge,

        /// <summary>Bite whoever does not expect it.</summary>
        Ambush,

        /// <summary>Bite whoever has just missed.</summary>
        Riposte,
    }

    public required Deed Wanted { get; init; }

    public override Type Kind => typeof(SkillQuest);

    protected override int MaxTargetValueAvailable => int.MaxValue;

    public void Construct(NpcManager npcManager, PlayerModel player)
    {
        this.npcManager = npcManager;
        this.player = player;
    }

    protected override bool IsPrey(NpcModel npc) =>
        npcManager.ArchetypeIdToConfig.TryGetValue(npc.ArchetypeId, out var archetype) && npcManager.IsCnpcArchetype(archetype);

    protected override bool IsGoodPrey(NpcModel npc) => IsFair(npc);

    protected override float FindDetour(NpcModel npc)
    {
        float detour = base.FindDetour(npc);
        if (npc.scheme.IsOutgrown) { detour += Wanted == Deed.Ambush ? detourToMatch : detourToFighter; }
        if (Wanted == Deed.Ambush) { detour += CountCompanions(npc) * detourPerCompanion; }
        return detour;
    }

    protected override void BeforeStart()
    {
        DamageTakerModel.AnyDodged += OnDodged;
        DamageDealerModel.AnyHitInflicted += OnHit;
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        DamageTakerModel.AnyDodged -= OnDodged;
        DamageDealerModel.AnyHitInflicted -= OnHit;
        misses.Clear();
    }

    private int CountCompanions(NpcModel npc) => NpcSystemModel.NpcToSquad.TryGetValue(npc, out var squad) ? squad.members.Count - 1 : 0;

    private bool IsOfFamily(DamageTakerModel? one) =>
        one == player.combat.damageTaker
        || (one is not null && NpcSystemModel.DamageTakerToNpcModel.TryGetValue(one, out var npc) && player.family.npcToFamilyMemberModel.ContainsKey(npc));

    private void OnDodged(object? sender, DamageTakerModel.DodgedArgs args)
    {
        if (!IsOfFamily(sender as DamageTakerModel)) { return; }
        misses[args.attacker] = Time.Now;
        if (Wanted == Deed.Dodge) { CurProgress++; }
    }

    private void OnHit(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        bool isAmbush = sender == player.combat.damageDealer && (args.damageInfo.damageTypeFlags & DamageType.Stealth) != 0;
        bool isRiposte = args.damageInfo.damageTaker is { } target && misses.Remove(target, out float time) && Time.Now - time < opening;
        if ((Wanted == Deed.Ambush && isAmbush) || (Wanted == Deed.Riposte && isRiposte)) { CurProgress++; }
    }
}
