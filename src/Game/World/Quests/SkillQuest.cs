/// <summary>
/// To do in fights what takes skill, whomever it is done to: victories do not count. What the family does with whoever misses
/// counts, too: it leaves the player little time.
/// </summary>
public sealed class SkillQuest : HuntQuest
{
    /// <summary>Percent of its health from which on the player is well. Below that its friends help it, whatever it is asked. One blow alone may cost a third.</summary>
    public const float Wellness = 50;

    /// <summary>Metres that one goes further to ambush somebody with one companion less: each has eyes.</summary>
    public const float DetourPerCompanion = 40;

    /// <summary>Metres that one goes further to somebody who does not fall at the first bite.</summary>
    private const float detourToMatch = 25;

    /// <summary>Seconds after a miss in which a bite answers it: one swims back, draws back and bites.</summary>
    private const float opening = 5;

    /// <summary>Metres to the nearest on whom it can be tried, beyond which other quests have their turn.</summary>
    private const float vicinity = 90;

    /// <summary>The same for champions, who are rare.</summary>
    private const float vicinityOfChampions = 108;

    /// <summary>Who has missed one of the family, and when.</summary>
    private readonly Dictionary<DamageTakerModel, float> misses = [];

    private readonly FailedAmbush failedAmbush = new();
    private readonly UnhurtVictory unhurtVictory = new();
    private readonly UncountedMiss uncountedMiss = new();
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

        /// <summary>Win a fight against an equal without being hurt.</summary>
        Untouched,
    }

    /// <summary>The player is asked to bite somebody who does not expect it.</summary>
    public static bool IsAmbushWanted => QuestSpawner.Instance?.ActiveQuest is SkillQuest { IsInProgress: true, Wanted: Deed.Ambush };

    public required Deed Wanted { get; init; }

    /// <summary>The only ones with whom it counts, if there are any.</summary>
    public List<string> ArchetypeIds { get; init; } = [];

    /// <summary>With others it does not count.</summary>
    public bool IsForChampions { get; init; }

    public override bool CanBeStarted => base.CanBeStarted && IsOneWithin(IsForChampions ? vicinityOfChampions : vicinity);

    public override Type Kind => typeof(SkillQuest);

    protected override int MaxTargetValueAvailable => int.MaxValue;

    protected override List<string>? Replenished => IsForChampions ? null : ArchetypeIds;

    /// <summary>The player is asked to let this one miss, and is well so far: its family waits, or it would kill it first.</summary>
    public static bool IsLeftToPlayer(DamageTakerModel target) =>
        QuestSpawner.Instance?.ActiveQuest is SkillQuest { IsInProgress: true, Wanted: Deed.Dodge } quest && quest.IsAtHealthyPlayer(target);

    public void Construct(NpcManager npcManager, PlayerModel player)
    {
        this.npcManager = npcManager;
        this.player = player;
    }

    protected override bool IsPrey(NpcModel npc) =>
        npcManager.ArchetypeIdToConfig.TryGetValue(npc.ArchetypeId, out var archetype)
        && npcManager.IsCnpcArchetype(archetype)
        && (ArchetypeIds.Count == 0 || ArchetypeIds.Contains(npc.ArchetypeId))
        && (!IsForChampions || npc.scheme.rank == NpcRank.MiniBoss);

    /// <summary>Whoever the player has outgrown falls or flees before it has struck, and can only be ambushed.</summary>
    protected override bool CanBeGoal(NpcModel npc) => Wanted == Deed.Ambush || !npc.scheme.IsOutgrown;

    protected override bool IsGoodPrey(NpcModel npc) => IsForChampions || IsFair(npc);

    /// <summary>It has noticed the player, or fights its family.</summary>
    protected override bool IsUseless(NpcModel npc) => Wanted == Deed.Ambush && NpcSystemModel.NpcToSquad.TryGetValue(npc, out var squad) && squad.HasNoticedPlayer;

    protected override float FindDetour(NpcModel npc)
    {
        float detour = base.FindDetour(npc);
        if (npc.scheme.IsOutgrown) { detour += detourToMatch; }
        if (Wanted == Deed.Ambush) { detour += CountCompanions(npc) * DetourPerCompanion; }
        return detour;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        failedAmbush.Update(player.combat.IsInCombat);
    }

    protected override void BeforeStart()
    {
        DamageTakerModel.AnyDodged += OnDodged;
        DamageDealerModel.AnyHitInflicted += OnHit;
        player.combat.damageTaker.DamageTaken += OnDamageTaken;
        player.combat.IsInCombatStateChanged += OnFightChanged;
        NpcModel.Died += OnDied;
        unhurtVictory.Begin();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        DamageTakerModel.AnyDodged -= OnDodged;
        DamageDealerModel.AnyHitInflicted -= OnHit;
        player.combat.damageTaker.DamageTaken -= OnDamageTaken;
        player.combat.IsInCombatStateChanged -= OnFightChanged;
        NpcModel.Died -= OnDied;
        misses.Clear();
    }

    private int CountCompanions(NpcModel npc) => NpcSystemModel.NpcToSquad.TryGetValue(npc, out var squad) ? squad.members.Count - 1 : 0;

    private bool IsOfFamily(DamageTakerModel? one) =>
        one == player.combat.damageTaker
        || (one is not null && NpcSystemModel.DamageTakerToNpcModel.TryGetValue(one, out var npc) && player.family.npcToFamilyMemberModel.ContainsKey(npc));

    private bool IsAtHealthyPlayer(DamageTakerModel one) =>
        NpcSystemModel.DamageTakerToNpcModel.TryGetValue(one, out var npc)
        && npc.combat.combatTarget == player.combat.damageTaker
        && player.combat.damageTaker.CurHealthPerc >= Wellness
        && IsPrey(npc)
        && CanBeGoal(npc);

    private object SquadOf(DamageTakerModel one) => NpcSystemModel.NpcToSquad.TryGetValue(NpcSystemModel.DamageTakerToNpcModel[one], out var squad) ? squad : one;

    private bool IsPrey(DamageTakerModel one) => NpcSystemModel.DamageTakerToNpcModel.TryGetValue(one, out var npc) && IsPrey(npc);

    private void OnDodged(object? sender, DamageTakerModel.DodgedArgs args)
    {
        if (!IsOfFamily(sender as DamageTakerModel)) { return; }
        if (!IsPrey(args.attacker))
        {
            if (Wanted is Deed.Dodge or Deed.Riposte && sender == player.combat.damageTaker) { uncountedMiss.Notice(); }
            return;
        }
        misses[args.attacker] = Time.Now;
        if (Wanted == Deed.Dodge) { CurProgress++; }
    }

    private void OnHit(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        if (args.damageInfo.damageTaker is not { } target || !IsPrey(target)) { return; }
        bool isAmbush = sender == player.combat.damageDealer && (args.damageInfo.damageTypeFlags & DamageType.Stealth) != 0;
        bool isRiposte = misses.Remove(target, out float time) && Time.Now - time < opening;
        if (Wanted == Deed.Ambush && sender == player.combat.damageDealer) { failedAmbush.Judge(SquadOf(target), isAmbush); }
        if ((Wanted == Deed.Ambush && isAmbush) || (Wanted == Deed.Riposte && isRiposte)) { CurProgress++; }
    }

    private void OnDamageTaken(object? sender, DamageTakerModel.DamageTakenArgs args)
    {
        if (args.damageInfo.damageDealer is not null) { unhurtVictory.Wound(); }
    }

    private void OnDied(object? sender, NpcModel.DiedArgs args)
    {
        if (!IsPrey(args.npc)) { return; }
        if (!args.npc.scheme.IsOutgrown) { unhurtVictory.BeatMatch(); }
        else if (Wanted == Deed.Untouched && (args.npc.movement.Position - PlayerPlace).IsShorter(Arena)) { unhurtVictory.BeatOther(player.combat.IsInCombat); }
    }

    private void OnFightChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args)
    {
        bool isOver = args.cause is not (PlayerCombatModel.ChangeCombatStateCause.EnteredFight or PlayerCombatModel.ChangeCombatStateCause.Died);
        bool isUnhurt = Wanted == Deed.Untouched && isOver && unhurtVictory.Judge(args.cause == PlayerCombatModel.ChangeCombatStateCause.WonFight);
        unhurtVictory.Begin();
        uncountedMiss.Begin();
        if (isUnhurt) { CurProgress++; }
    }
}
