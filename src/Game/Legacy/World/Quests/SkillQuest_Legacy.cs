/// <summary>To do in fights what takes skill.</summary>
public sealed class SkillQuest_Legacy : HuntQuest_Legacy
{
    /// <summary>Seconds that a bite takes. Whom the player has seen reel as it began still reels for it, though it may stand by now, or be dead.</summary>
    private const float biteTime = 0.35f;

    /// <summary>Seconds after which nobody thinks any more that somebody reels.</summary>
    private const float memory = 2;

    /// <summary>Seconds after a blow into the air in which one thinks that whoever has struck reels. The great stag never does.</summary>
    private const float expectation = 4;

    /// <summary>Seconds after a bite that counted in which the next ones need no explanation.</summary>
    private const float contentment = 5;

    private readonly PlayerAttackerHook hook;
    private readonly FailedAmbush failedAmbush = new();
    private readonly UnhurtVictory unhurtVictory = new();
    private readonly UncountedMiss uncountedMiss = new();
    private float lastRiposte = float.NegativeInfinity;

    /// <summary>Who has struck at the player in vain, and when.</summary>
    private (DamageTaker_Legacy? Who, float Time) lastMiss;

    public SkillQuest_Legacy() => hook = PlayerAttackerHook.ToHits(OnHit);

    /// <summary>Somebody was to be bitten while it reels, and stood again.</summary>
    public static event Action? BittenTooLate;

    public required SkillQuest.Deed Wanted { get; init; }

    protected override int MaxTargetValueAvailable => int.MaxValue;

    /// <summary>
    /// The player is asked to bite whoever reels, and this one does, or to let it miss, and is well so far: its friends wait, or they
    /// would kill it first. Whoever has missed may do so again.
    /// </summary>
    public static bool IsLeftToPlayer(DamageTaker_Legacy target) =>
        QuestSpawner.Instance?.ActiveQuest is SkillQuest_Legacy { IsInProgress: true } quest && quest.IsWanted(target) && quest.Wanted switch
        {
            SkillQuest.Deed.Riposte => IsReeling(target) || (target == quest.lastMiss.Who && IsAfterHealthyPlayer(target)),
            SkillQuest.Deed.Dodge => IsAfterHealthyPlayer(target),
            _ => false,
        };

    /// <summary>The player is asked to bite this one unnoticed, and may want to get away from it and come again: its friends stay with it until somebody is hurt.</summary>
    public static bool IsStalked(DamageTaker_Legacy target) =>
        QuestSpawner.Instance?.ActiveQuest is SkillQuest_Legacy { IsInProgress: true, Wanted: SkillQuest.Deed.Ambush } quest
        && quest.IsWanted(target) && target.CurHealthPart >= 1 && PlayerSpawner_Legacy.Player is { DamageTaker.CurHealthPerc: >= SkillQuest.Wellness };

    /// <summary>Whom the player has outgrown can only be ambushed. Nobody is sent to learn that with a champion, or with whoever would win the fight after it.</summary>
    protected override bool CanBeGoal(EnemyScheme enemy, int reinforce) => Wanted == SkillQuest.Deed.Ambush
        ? SchemeIds.Count > 0 || (enemy.rank == EnemyRank.Simple && !enemy.IsStrongerThanPlayer(reinforce))
        : !enemy.IsPrey(reinforce);

    protected override float FindDetour(IMapObject thing) =>
        Wanted == SkillQuest.Deed.Ambush && thing is SquadSpawnData squad ? (squad.Count - 1) * SkillQuest.DetourPerCompanion : 0;

    protected override bool IsUseless(IMapObject thing) => Wanted == SkillQuest.Deed.Ambush && thing is SquadSpawnData { IsOnGuard: true };

    protected override void OnUpdate() => failedAmbush.Update(PlayerSpawner_Legacy.Player is { DamageDealer.IsInCombat: true });

    protected override void BeforeStart()
    {
        hook.Start();
        DamageDealer_Legacy.Missed += OnMissed;
        DamageTaker_Legacy.AnyLifeStateChanged += OnLifeStateChanged;
        PlayerSpawner_Legacy.Player?.DamageTaker.DamageTaken += OnDamageTaken;
        PlayerDamageDealer_Legacy.InCombatStateChanged += OnFightChanged;
        unhurtVictory.Begin();
    }

    protected override void OnEnd()
    {
        hook.Stop();
        DamageDealer_Legacy.Missed -= OnMissed;
        DamageTaker_Legacy.AnyLifeStateChanged -= OnLifeStateChanged;
        PlayerSpawner_Legacy.Player?.DamageTaker.DamageTaken -= OnDamageTaken;
        PlayerDamageDealer_Legacy.InCombatStateChanged -= OnFightChanged;
    }

    private static bool IsReeling(DamageTaker_Legacy target) => HasReeled(target, within: biteTime);

    private static bool HasReeled(DamageTaker_Legacy target, float within) => target.Find<NPC_Legacy>() is { StunController: var stun } && stun.TimeSinceStun < within;

    /// <summary>The stars over somebody are easily taken for those of the one that stands before it.</summary>
    private bool SeemsToReel(DamageTaker_Legacy target) =>
        HasReeled(target, within: memory)
        || target.Find<NPC_Legacy>()?.Squad?.AliveMembers.Exists(static member => member.StunController.TimeSinceStun < memory) == true
        || (target == lastMiss.Who && Time.Now - lastMiss.Time < expectation);

    private static bool IsAfterHealthyPlayer(DamageTaker_Legacy target) =>
        PlayerSpawner_Legacy.Player is { DamageTaker.CurHealthPerc: >= SkillQuest.Wellness }
        && target.Find<NPC_Legacy>() is { } animal && TargetDistributor_Legacy.Required.IsAfterPlayer(animal.DamageDealer);

    private void JudgeAmbush(DamageTaker_Legacy target)
    {
        bool isUnnoticed = PlayerAttackerHook.Attacker.WasStealthHit;
        failedAmbush.Judge(target.Find<NPC_Legacy>()?.Squad ?? (object)target, isUnnoticed);
        if (isUnnoticed) { CurProgress++; }
    }

    private void JudgeRiposte(DamageTaker_Legacy target)
    {
        if (IsReeling(target))
        {
            lastRiposte = Time.Now;
            CurProgress++;
        }
        else if (SeemsToReel(target) && Time.Now - lastRiposte > contentment) { BittenTooLate?.Invoke(); }
    }

    private void OnHit(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (hit.target is not { } target || !IsWanted(target)) { return; }
        if (Wanted == SkillQuest.Deed.Ambush) { JudgeAmbush(target); }
        else if (Wanted == SkillQuest.Deed.Riposte) { JudgeRiposte(target); }
    }

    /// <summary>An old tusker is a boar, too, though nobody is sent to it for one.</summary>
    private void OnMissed(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (hit is not { target: PlayerDamageTaker_Legacy, attacker: NPCDamageDealer_Legacy { Npc.EnemyScheme: { } enemy } striker }) { return; }
        lastMiss = (striker.Npc.DamageTaker, Time.Now);
        bool isWanted = IsWanted(enemy) || SchemeIds.Exists(enemy.IsWanted);
        if (isWanted && Wanted == SkillQuest.Deed.Dodge) { CurProgress++; }
        else if (!isWanted && !striker.IsHarmless && Wanted is SkillQuest.Deed.Dodge or SkillQuest.Deed.Riposte) { uncountedMiss.Notice(); }
    }

    /// <summary>A hare's nip comes without warning, and is no wound.</summary>
    private void OnDamageTaken(object? sender, DamageTaker_Legacy.DamageTakenEventArgs args)
    {
        if (args.damageDealer is NPCDamageDealer_Legacy { IsHarmless: false }) { unhurtVictory.Wound(); }
    }

    /// <summary>The fight is over before anybody hears who has won it.</summary>
    private void OnLifeStateChanged(DamageTaker_Legacy target, DamageTaker_Legacy.LifeState newState)
    {
        if (newState != DamageTaker_Legacy.LifeState.Dying || !IsWanted(target) || target is not NPCDamageTaker_Legacy { Npc: { EnemyScheme: { } kind } beaten }) { return; }
        if (CanBeGoal(kind, beaten.Reinforce)) { unhurtVictory.BeatMatch(); }
        else if (Wanted == SkillQuest.Deed.Untouched && PlayerSpawner_Legacy.Player is { } wolf && (beaten.Position - wolf.Transform.Position).IsShorter(HuntQuest.Arena))
        {
            unhurtVictory.BeatOther(wolf.DamageDealer.IsInCombat);
        }
    }

    private void OnFightChanged(object? sender, PlayerDamageDealer_Legacy.InCombatStateChangedArgs args)
    {
        bool isOver = args.cause is not (PlayerDamageDealer_Legacy.ChangeCombatStateCause.EnteredFight or PlayerDamageDealer_Legacy.ChangeCombatStateCause.Died);
        bool isUnhurt = Wanted == SkillQuest.Deed.Untouched && isOver && unhurtVictory.Judge(args.cause == PlayerDamageDealer_Legacy.ChangeCombatStateCause.WonFight);
        unhurtVictory.Begin();
        uncountedMiss.Begin();
        if (isUnhurt) { CurProgress++; }
    }
}
