/// <summary>To do in fights what takes skill, whomever it is done to: victories do not count.</summary>
public sealed class SkillQuest : HuntQuest
{
    /// <summary>Metres that one goes further to ambush somebody with one companion less: each has eyes.</summary>
    private const float detourPerCompanion = 40;

    /// <summary>Metres that one goes further to somebody who does not fall at the first bite.</summary>
    private const float detourToMatch = 60;

    /// <summary>So many seconds after a miss a bite answers it.</summary>
    private const float opening = 3;

    private NpcManager npcManager = null!;
    private PlayerCombatModel combat = null!;

    /// <summary>Who missed last, and when.</summary>
    private (DamageTakerModel? Who, float Time) miss;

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
        combat = player.combat;
    }

    protected override bool IsPrey(NpcModel npc) =>
        npcManager.ArchetypeIdToConfig.TryGetValue(npc.ArchetypeId, out var archetype) && npcManager.IsCnpcArchetype(archetype);

    protected override bool IsGoodPrey(NpcModel npc) => IsFair(npc);

    protected override float FindDetour(NpcModel npc) => base.FindDetour(npc) + (npc.scheme.IsOutgrown ? detourToMatch : 0) + (Wanted == Deed.Ambush ? CountCompanions(npc) * detourPerCompanion : 0);

    protected override void BeforeStart()
    {
        combat.damageTaker.Dodged += OnDodged;
        combat.damageDealer.HitInflicted += OnHit;
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        combat.damageTaker.Dodged -= OnDodged;
        combat.damageDealer.HitInflicted -= OnHit;
    }

    private int CountCompanions(NpcModel npc) => NpcSystemModel.NpcToSquad.TryGetValue(npc, out var squad) ? squad.members.Count - 1 : 0;

    private void OnDodged(object? sender, DamageTakerModel.DodgedArgs args)
    {
        miss = (args.attacker, Time.Now);
        if (Wanted == Deed.Dodge) { CurProgress++; }
    }

    private void OnHit(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        bool isAmbush = (args.damageInfo.damageTypeFlags & DamageType.Stealth) != 0;
        bool isRiposte = args.damageInfo.damageTaker == miss.Who && Time.Now - miss.Time < opening;
        if (isRiposte) { miss = default; }
        if ((Wanted == Deed.Ambush && isAmbush) || (Wanted == Deed.Riposte && isRiposte)) { CurProgress++; }
    }
}
