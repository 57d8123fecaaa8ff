/// <summary>To do in fights what takes skill, whomever it is done to: victories do not count.</summary>
public sealed class SkillQuest : HuntQuest
{
    private NpcManager npcManager = null!;
    private PlayerCombatModel combat = null!;

    public enum Deed
    {
        /// <summary>Let a blow miss.</summary>
        Dodge,

        /// <summary>Bite whoever does not expect it.</summary>
        Ambush,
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

    protected override bool IsGoodPrey(NpcModel npc) => IsMatch(npc);

    protected override void BeforeStart()
    {
        combat.damageTaker.Dodged += OnDodged;
        combat.damageDealer.HitInflicted += OnHit;
    }

    protected override void OnEnd()
    {
        combat.damageTaker.Dodged -= OnDodged;
        combat.damageDealer.HitInflicted -= OnHit;
    }

    private void OnDodged(object? sender, DamageTakerModel.DodgedArgs args)
    {
        if (Wanted == Deed.Dodge) { CurProgress++; }
    }

    private void OnHit(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        if (Wanted == Deed.Ambush && (args.damageInfo.damageTypeFlags & DamageType.Stealth) != 0) { CurProgress++; }
    }
}
