/// <summary>
/// Plays the sounds of what happens in the game, and lends sources to sounds that share one. It sees to it that shouts,
/// greetings and a child's reminders do not pile up.
/// </summary>
public sealed class SFXManager : ManagerSingleton<SFXManager>
{
    /// <summary>
    /// Any effect here may be left unset; the event then passes without a sound.
    /// </summary>
    public VFXEffect? achievementSFX;
    public VFXEffect? questReceiveSFX;
    public VFXEffect? questCancelSFX;

    // The older generation's.
    public VFXEffect? allyHelpedSFX;
    public VFXEffect? companionJoinSFX;
    public VFXEffect? companionLeaveSFX;
    public VFXEffect? spellEndSFX;
    public VFXEffect? defendLoseSFX;
    public VFXEffect? minibossVictorySFX;
    public VFXEffect? bossVictorySFX;
    public VFXEffect? fightEnterSFX;
    public VFXEffect? fightVictorySFX;
    public VFXEffect? fightEscapedSFX;
    public VFXEffect? gameOverSFX;
    public VFXEffect? chestOpenSFX;

    /// <summary>Comes from the child.</summary>
    public VFXEffect? puppyDemandSFX;
    public VFXEffect? puppyDemandCompleteSFX;

    /// <summary>Comes from the nearest enemy when a fight begins.</summary>
    public VFXEffect? sirenSFX;

    // Seconds between two of a kind.
    public float allyAttackSFXCooldown = 4;
    public float familyAttackSFXCooldown = 3;
    public float puppyDemandSFXCooldown = 60;
    public float puppyDemandByQuestSFXCooldown = 40;
    public float greetSFXCooldown = 40;

    /// <summary>
    /// Expired from the start, so the first shout is heard at once. The real length is handed over
    /// at each restart, which lets the cooldown fields be changed while the game runs.
    /// </summary>
    private readonly Timer allyAttackCooldownTimer = new(0, Timer.StartState.Expired);
    private readonly Timer familyAttackCooldownTimer = new(0, Timer.StartState.Expired);
    /// <summary>
    /// Works as a repeater rather than a lock: when it runs out, the demand is played again.
    /// </summary>
    private readonly Timer puppyDemandCooldownTimer = new(0, Timer.StartState.Expired);
    /// <summary>
    /// One timer for each ally squad, by its spawn data, so that a greeting from one squad does not
    /// silence another.
    /// </summary>
    private readonly Dictionary<SquadSpawnData, Timer> allySquadToGreetCooldownTimer = [];

    /// <summary>The sources below this object, by the tags of their objects.</summary>
    public Dictionary<string, AudioSource> TagToAudioSource { get; } = [];

    private static bool HasChildQuest => QuestSpawner.Instance?.ActiveQuest is TeachQuest_Legacy;

    /// <summary>Only while it wants something.</summary>
    private static FamilyMember? DemandingChild =>
        FamilyManager_Legacy.Required.GrowingChild is { HasDemand: true } child && FamilySpawner_Legacy.Instance is { } family
            ? family.SaveDataToFamilyMember.GetValueOrDefault(child)
            : null;

    protected override void OnManagerInitialize()
    {
        foreach (var source in SceneObject.FindAllInChildren<AudioSource>())
        {
            // If several sources have the same tag, the last one found replaces those before it.
            TagToAudioSource[source.SceneObject.Tag] = source;
        }
        // These handlers belong to events of classes, which outlive this object. Each one added
        // here has to be taken off in OnManagerDestroy, or a destroyed manager would go on being
        // called.
        AchievementManager.AchievementUnlocked += OnAchievementUnlocked;
        Quest.Started += OnQuestStarted;
        Quest.Skipped += OnQuestSkipped;

        DamageDealer_Legacy.Spawned += OnDealerSpawned;
        DamageDealer_Legacy.Unspawned += OnDealerUnspawned;
        DamageDealer_Legacy.Killed += OnKilled;
        PlayerDamageDealer_Legacy.InCombatStateChanged += OnInCombatStateChanged;
        PlayerSpawner_Legacy.PlayerSpawned += OnPlayerSpawned;
        Squad_Legacy.AllyHelped += OnAllyHelped;
        Squad_Legacy.BossInjured += OnBossInjured;
        AllySpawner.CompanionLeft += OnCompanionLeft;
        AllySpawner.CompanionTimerExpired += OnCompanionTimerExpired;
        AllySpawner.AllySquadDataUnspawned += OnAllySquadDataUnspawned;
        SquadPatrolState_Legacy.AllyStartedLookingAtPlayer += OnAllyStartedLookingAtPlayer;
        Spell.LevelChanged += OnSpellLevelChanged;
        ChestWindow.ShowedLoot += OnShowedLoot;
        FamilyMemberDemandsController.DemandChanged += OnDemandChanged;
        FamilyMemberDemandsController.DemandSatisfied += OnDemandSatisfied;
    }

    protected override void OnManagerDestroy()
    {
        AchievementManager.AchievementUnlocked -= OnAchievementUnlocked;
        Quest.Started -= OnQuestStarted;
        Quest.Skipped -= OnQuestSkipped;

        DamageDealer_Legacy.Spawned -= OnDealerSpawned;
        DamageDealer_Legacy.Unspawned -= OnDealerUnspawned;
        DamageDealer_Legacy.Killed -= OnKilled;
        PlayerDamageDealer_Legacy.InCombatStateChanged -= OnInCombatStateChanged;
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        Squad_Legacy.AllyHelped -= OnAllyHelped;
        Squad_Legacy.BossInjured -= OnBossInjured;
        AllySpawner.CompanionLeft -= OnCompanionLeft;
        AllySpawner.CompanionTimerExpired -= OnCompanionTimerExpired;
        AllySpawner.AllySquadDataUnspawned -= OnAllySquadDataUnspawned;
        SquadPatrolState_Legacy.AllyStartedLookingAtPlayer -= OnAllyStartedLookingAtPlayer;
        Spell.LevelChanged -= OnSpellLevelChanged;
        ChestWindow.ShowedLoot -= OnShowedLoot;
        FamilyMemberDemandsController.DemandChanged -= OnDemandChanged;
        FamilyMemberDemandsController.DemandSatisfied -= OnDemandSatisfied;
        // The player may already be gone at this point; only one that still exists is let go.
        if (PlayerSpawner_Legacy.Player.OrNull() is { DamageTaker: { } taker }) { taker.changeLifeStateEvent -= OnPlayerLifeStateChanged; }
    }

    protected override void OnUpdate()
    {
        // Greeting timers run on even when no demand is pending, so they have to be ticked before
        // the early return below.
        foreach (var timer in allySquadToGreetCooldownTimer.Values) { timer.Tick(Time.Delta); }
        allyAttackCooldownTimer.Tick(Time.Delta);
        familyAttackCooldownTimer.Tick(Time.Delta);
        // Leaving while the timer is expired makes the check below true only in the frame in which
        // it runs out. The demand then repeats with the same interval, 60 seconds after 60, until
        // PlayDemand finds no demanding child and does not restart it.
        if (puppyDemandCooldownTimer.Expired) { return; }
        puppyDemandCooldownTimer.Tick(Time.Delta);
        if (puppyDemandCooldownTimer.Expired) { PlayDemand(puppyDemandCooldownTimer.Interval); }
    }

    private void OnAchievementUnlocked(object? sender, AchievementManager.AchievementUnlockedArgs args) => achievementSFX?.Play();

    private void OnQuestStarted(Quest quest)
    {
        // A resumed quest was received before and stays silent.
        if (!quest.IsResumed) { questReceiveSFX?.Play(); }
    }

    private void OnQuestSkipped(Quest quest) => questCancelSFX?.Play();

    private void OnDealerSpawned(object? sender, EventArgs args)
    {
        // Only these two kinds can shout in OnAttackStarted, so the player's attacks are not
        // listened to.
        if (sender is NPCDamageDealer_Legacy or FamilyMemberDamageDealer) { ((DamageDealer_Legacy)sender).AttackStarted += OnAttackStarted; }
    }

    private void OnDealerUnspawned(object? sender, EventArgs args)
    {
        // Needs no check of the kind: taking off a handler that was never added does nothing.
        if (sender is DamageDealer_Legacy dealer) { dealer.AttackStarted -= OnAttackStarted; }
    }

    private void OnAttackStarted(DamageDealer_Legacy dealer, DamageTaker_Legacy? target, bool willHit, DamageDealer_Legacy.HitEventArgs? delayedHit)
    {
        // Allies and family have a timer each, so a shout of the one does not hold back the other.
        // An ally has to be in a squad that fights, a family member has to be grown up.
        if (dealer.Find<NPC_Legacy>() is { IsAlly: true, Squad.IsInCombat: true, AttackSfx: { } shout }) { Shout(shout, allyAttackCooldownTimer, allyAttackSFXCooldown); }
        if (dealer.Find<FamilyMember>() is { SaveData.IsAdult: true, AttackSfx: { } growl }) { Shout(growl, familyAttackCooldownTimer, familyAttackSFXCooldown); }
    }

    /// <summary>Whoever could not be heard leaves the turn to the next one.</summary>
    private static void Shout(VFXEffect voice, Timer timer, float cooldown)
    {
        if (!timer.Expired) { return; }
        voice.Play();
        // The cooldown begins only if the voice really sounds after Play; otherwise the next
        // attacker may try at once.
        if (voice.IsPlaying) { timer.Restart(cooldown); }
    }

    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        // Lets only NPCs with an enemy scheme through; the death of anybody else has no victory
        // sound.
        if (target is not NPCDamageTaker_Legacy { Npc: { EnemyScheme: { } scheme } npc }) { return; }
        if (scheme.rank == EnemyRank.Boss) { bossVictorySFX?.Play(); }
        if (scheme.rank == EnemyRank.MiniBoss) { minibossVictorySFX?.Play(); }
        // Simple enemies are celebrated once for the whole squad: with two still alive nothing is
        // heard, with none left the sound plays. One without a squad counts as a squad of its own.
        if (scheme.rank == EnemyRank.Simple && npc.Squad is null or { AliveMembers.Count: 0 }) { fightVictorySFX?.Play(); }
    }

    private void OnInCombatStateChanged(object? sender, PlayerDamageDealer_Legacy.InCombatStateChangedArgs args)
    {
        // Causes not named here change the state without a sound.
        switch (args.cause)
        {
            case PlayerDamageDealer_Legacy.ChangeCombatStateCause.EnteredFight:
                fightEnterSFX?.Play();
                // The siren needs a place to come from; without an enemy squad in combat only the
                // general sound is heard.
                if (FindClosestEnemyInCombat() is { } enemy) { PlayOn(sirenSFX, enemy); }
                break;
            case PlayerDamageDealer_Legacy.ChangeCombatStateCause.EscapedFight:
                fightEscapedSFX?.Play();
                break;
            case PlayerDamageDealer_Legacy.ChangeCombatStateCause.EscapedSkirmish:
                defendLoseSFX?.Play();
                break;
        }
    }

    /// <summary>
    /// Goes through the living members of all enemy squads that are fighting, and keeps the nearest
    /// so far. Null if there is no spawner, no player or no such squad.
    /// </summary>
    private static NPC_Legacy? FindClosestEnemyInCombat()
    {
        if (EnemySpawner_Legacy.Instance is not { } enemies || PlayerSpawner_Legacy.Player.OrNull() is not { } player) { return null; }
        NPC_Legacy? closest = null;
        float least = float.MaxValue;
        foreach (var squad in enemies.SpawnedSquads)
        {
            if (!squad.IsEnemy || !squad.IsInCombat) { continue; }
            foreach (var member in squad.AliveMembers)
            {
                // Squared distances are enough for comparing: 3 and 5 become 9 and 25, in the same
                // order and without a root. At equal distance the first one found stays.
                float distance = Vector3.DistanceSquared(member.Position, player.Transform.Position);
                if (distance < least) { (closest, least) = (member, distance); }
            }
        }
        return closest;
    }

    /// <summary>
    /// An actor without a VFXTarget gets no effect, and the caller is not told.
    /// </summary>
    private static void PlayOn(VFXEffect? effect, Component actor)
    {
        if (actor.Find<VFXTarget>() is { } target) { effect?.Play(sender: null, target, endCallback: null); }
    }

    private void OnPlayerSpawned() => PlayerSpawner_Legacy.Player!.DamageTaker?.changeLifeStateEvent += OnPlayerLifeStateChanged;

    private void OnPlayerLifeStateChanged(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        // Reacts to the beginning of death only, so the later states do not repeat the sound.
        if (newState == DamageTaker_Legacy.LifeState.Dying) { gameOverSFX?.Play(); }
    }

    private void OnAllyHelped(object? sender, Squad_Legacy.AllyHelpedArgs args) => (args.willJoin ? companionJoinSFX : allyHelpedSFX)?.Play();

    private void OnBossInjured(object? sender, EventArgs args) => bossVictorySFX?.Play();

    private void OnCompanionLeft(object? sender, AllySpawner.CompanionLeftEventArgs args) => companionLeaveSFX?.Play();

    /// <summary>It says goodbye.</summary>
    private void OnCompanionTimerExpired(object? sender, AllySpawner.SquadEventArgs args)
    {
        // The first living member speaks for the squad; if nobody is left there is no farewell.
        if (args.squad.AliveMembers is [var friend, ..]) { friend.GreetNPCVoiceSFX?.Play(); }
    }

    /// <summary>
    /// Without this the dictionary would keep growing. A squad whose data comes back later is new
    /// again and greets at once.
    /// </summary>
    private void OnAllySquadDataUnspawned(object? sender, AllySpawner.DataUnspawnedEventArgs args) => allySquadToGreetCooldownTimer.Remove(args.squadSpawnData);

    private void OnAllyStartedLookingAtPlayer(object? sender, EventArgs args)
    {
        if (sender is not SquadPatrolState_Legacy { Squad: { SquadSpawnData: { } record, AliveMembers: [var speaker, ..] } }) { return; }
        // Three cases: a squad met for the first time gets a full timer and greets, one whose
        // timer has run out starts it again and greets, and any other stays silent. With 40
        // seconds, a second look after 10 is ignored and one after 45 is greeted.
        if (!allySquadToGreetCooldownTimer.TryGetValue(record, out var timer)) { allySquadToGreetCooldownTimer.Add(record, new Timer(greetSFXCooldown, Timer.StartState.Full)); }
        else if (timer.Expired) { timer.Restart(); }
        else { return; }
        speaker.GreetNPCVoiceSFX?.Play();
    }

    private void OnSpellLevelChanged(object? sender, Spell.LevelChangedArgs args)
    {
        // Only the fall to level zero counts as the end of a spell; other changes of level are
        // silent.
        if (args.spell.CurLevel == 0) { spellEndSFX?.Play(); }
    }

    private void OnShowedLoot(object? sender, EventArgs args) => chestOpenSFX?.Play();

    /// <summary>
    /// A new demand is heard at once, even while the timer of the last one runs, and sets the
    /// rhythm: with a child's quest active it repeats after 40 seconds instead of 60. The interval
    /// is kept until the next change, even if the quest ends meanwhile.
    /// </summary>
    private void OnDemandChanged(object? sender, EventArgs args) => PlayDemand(HasChildQuest ? puppyDemandByQuestSFXCooldown : puppyDemandSFXCooldown);

    private void OnDemandSatisfied(object? sender, EventArgs args) => puppyDemandCompleteSFX?.Play();

    /// <summary>Again and again, until the child has what it wants.</summary>
    /// <param name="cooldown">Seconds until the next time.</param>
    private void PlayDemand(float cooldown)
    {
        // Also ends the repetition: a change to no demand arrives here too, and without a restart
        // the timer stays expired once it has run out.
        if (DemandingChild is not { } child) { return; }
        PlayOn(puppyDemandSFX, child);
        // Restarted even if the child had no target to play on, so the reminder is tried again
        // later.
        puppyDemandCooldownTimer.Restart(cooldown);
    }
}
