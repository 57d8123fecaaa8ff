/// <summary>To do in fights what takes skill.</summary>
public sealed class SkillQuest_Legacy : HuntQuest_Legacy
{
    private readonly PlayerAttackerHook hook;
    private readonly FailedAmbush failedAmbush = new();
    private readonly UnhurtVictory unhurtVictory = new();

    /// <summary>It is judged before the bite hurts: nobody dead reels.</summary>
    public SkillQuest_Legacy() => hook = new(attacker => attacker.Hitting += OnHit, attacker => attacker.Hitting -= OnHit);

    public required SkillQuest.Deed Wanted { get; init; }

    protected override int MaxTargetValueAvailable => int.MaxValue;

    /// <summary>The player is asked to bite whoever reels, and this one does, or to let it miss, and is well so far: its friends wait, or they would kill it first.</summary>
    public static bool IsLeftToPlayer(DamageTaker_Legacy target) =>
        QuestSpawner.Instance?.ActiveQuest is SkillQuest_Legacy { IsInProgress: true } quest && quest.IsWanted(target) && quest.Wanted switch
        {
            SkillQuest.Deed.Riposte => IsReeling(target),
            SkillQuest.Deed.Dodge => IsAfterPlayer(target) && PlayerSpawner_Legacy.Player is { DamageTaker.CurHealthPerc: >= SkillQuest.Wellness },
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

    private static bool IsReeling(DamageTaker_Legacy target) => target.Find<NPC_Legacy>() is { StunController.IsStunned: true };

    private static bool IsAfterPlayer(DamageTaker_Legacy target) =>
        target.Find<NPC_Legacy>() is { } animal && TargetDistributor_Legacy.Required.IsAfterPlayer(animal.DamageDealer);

    private void Count(SkillQuest.Deed deed, DamageTaker_Legacy? enemy)
    {
        if (deed == Wanted && enemy is not null && IsWanted(enemy)) { CurProgress++; }
    }

    private void OnHit(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (Wanted == SkillQuest.Deed.Ambush && hit.target is not null && IsWanted(hit.target)) { failedAmbush.Judge(PlayerAttackerHook.Attacker.WasStealthHit); }
        if (PlayerAttackerHook.Attacker.WasStealthHit) { Count(SkillQuest.Deed.Ambush, hit.target); }
        else if (hit.target is not null && IsReeling(hit.target)) { Count(SkillQuest.Deed.Riposte, hit.target); }
    }

    private void OnMissed(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (hit is { target: PlayerDamageTaker_Legacy, attacker: NPCDamageDealer_Legacy { Npc: var animal } }) { Count(SkillQuest.Deed.Dodge, animal.DamageTaker); }
    }

    /// <summary>A hare's nip comes without warning, and is no wound.</summary>
    private void OnDamageTaken(object? sender, DamageTaker_Legacy.DamageTakenEventArgs args)
    {
        if (args.damageDealer is NPCDamageDealer_Legacy { IsHarmless: false }) { unhurtVictory.Wound(); }
    }

    /// <summary>The fight is over before anybody hears who has won it.</summary>
    private void OnLifeStateChanged(DamageTaker_Legacy target, DamageTaker_Legacy.LifeState newState)
    {
        bool isBeaten = newState == DamageTaker_Legacy.LifeState.Dying && IsWanted(target);
        if (isBeaten && target is NPCDamageTaker_Legacy { Npc: { EnemyScheme: { } kind, Reinforce: var reinforce } } && CanBeGoal(kind, reinforce)) { unhurtVictory.BeatMatch(); }
    }

    private void OnFightChanged(object? sender, PlayerDamageDealer_Legacy.InCombatStateChangedArgs args)
    {
        bool isOver = args.cause is not (PlayerDamageDealer_Legacy.ChangeCombatStateCause.EnteredFight or PlayerDamageDealer_Legacy.ChangeCombatStateCause.Died);
        bool isUnhurt = Wanted == SkillQuest.Deed.Untouched && isOver && unhurtVictory.Judge(args.cause == PlayerDamageDealer_Legacy.ChangeCombatStateCause.WonFight);
        unhurtVictory.Begin();
        if (isUnhurt) { CurProgress++; }
    }
}
