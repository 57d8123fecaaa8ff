/// <summary>Tells the fighters of the older generation whom to fight.</summary>
public sealed class TargetDistributor_Legacy : Singleton<TargetDistributor_Legacy>
{
    // How much attention each sort of fighter stands for.
    public float playerWeight = 2;
    /// <summary>
    /// A weight is copied into a fighter's record when Add makes it, so a change made here reaches
    /// only those who spawn later.
    /// </summary>
    public float spouseWeight = 1;
    public float childWeight = 1;
    public float simpleWeight = 1;
    public float miniBossWeight = 2;
    public float bossWeight = 3;

    /// <summary>How angry a fighter is at whom it is told to fight, in hits.</summary>
    public int motive = 2;

    /// <summary>How angry a boss is at the player when a fight begins, in hits.</summary>
    public int bossStartAggro = 5;

    // What a hit of the player counts for.
    public float playerToSimpleAggroMult = 1;
    /// <summary>
    /// Two hits of the player on a mini boss count 2 × 3 = 6 by default, while a hit of anybody
    /// else counts 1.
    /// </summary>
    public float playerToMiniBossAggroMult = 3;
    public float playerToBossAggroMult = 3;

    /// <summary>Meanwhile others cannot draw the boss away.</summary>
    public bool pauseBossAggroInPlayerStun = true;

    /// <summary>The convoy leaves the player to the boss.</summary>
    public bool convoyAvoidPlayer = true;

    /// <summary>How angry an enemy is at a companion that has drawn it away, in hits. By default nobody else will do any more.</summary>
    public float distractAggro = float.MaxValue;

    /// <summary>
    /// The same records are found by who strikes and by who is struck. Add and Remove must keep
    /// both dictionaries and the table's list of fighters in step.
    /// </summary>
    private readonly Dictionary<DamageDealer_Legacy, Aggressor_Legacy> dealerToAggressor = [];
    private readonly Dictionary<DamageTaker_Legacy, Aggressor_Legacy> takerToAggressor = [];
    /// <summary>
    /// Filled anew each time companions distract, and kept only to spare a new list.
    /// </summary>
    private readonly List<Aggressor_Legacy> distractTargets = [];

    /// <summary>Companions that have drawn all enemies away from the player in this fight, and do so no more.</summary>
    private readonly HashSet<Squad_Legacy> doneDistracting = [];

    /// <summary>
    /// None until a player has spawned, and without it no targets are handed out.
    /// </summary>
    private Aggressor_Legacy? playerAggressor;
    /// <summary>
    /// What CurCombatState was at the last distribution. Comparing the two shows the moment a fight
    /// begins or ends.
    /// </summary>
    private bool prevCombatState;
    /// <summary>
    /// Worked out from all fighters in each distribution, and read by the table when it asks who
    /// may be whose target.
    /// </summary>
    private bool isPlayerInDanger;

    /// <summary>Who takes on the player when a fight begins.</summary>
    public enum PlayerOpponent
    {
        Strongest = 0,
        Closest = 1,
        Random = 2,
        /// <summary>
        /// Whom the player itself has picked. If it has picked nobody, or that one can have no
        /// target, the closest is taken.
        /// </summary>
        AttackPriority = 3,
    }

    /// <summary>Enemies fight, and the player's side fights back.</summary>
    public bool CurCombatState => Squad_Legacy.IsAnyEnemySquadInCombat && (IsPlayerFighting || IsFamilyFighting || AreAlliesFighting);

    /// <summary>
    /// Made at first use, because its two functions need this object. They read the danger and the
    /// motive at each call, so changed values count at once.
    /// </summary>
    private TargetTable<Aggressor_Legacy> Table => field ??= new((target, attacker) => target.CanBeTargetOf(attacker, isPlayerInDanger), () => motive);

    private static Player_Legacy? Player => PlayerSpawner_Legacy.Player.OrNull();

    private static bool IsPlayerFighting =>
        Player is { DamageDealer.IsInCombat: true, DamageTaker.IsAlive: true };

    private static bool IsFamilyFighting
    {
        get
        {
            if (FamilySpawner_Legacy.Instance is not { } family) { return false; }
            foreach (var member in family.SaveDataToFamilyMember.Values)
            {
                // An injured member does not count, even if its damage dealer still says it is
                // fighting.
                if (!member.DamageTaker.IsInjured && member.Find<FamilyMemberDamageDealer>() is { IsInCombat: true }) { return true; }
            }
            return false;
        }
    }

    private static bool AreAlliesFighting
    {
        get
        {
            if (AllySpawner.Instance is not { } allies) { return false; }
            foreach (var squad in allies.AllySquads)
            {
                if (squad.IsInCombat) { return true; }
            }
            return false;
        }
    }

    /// <summary>
    /// None if there is no player, if it has picked nobody, or if its pick has no record here.
    /// </summary>
    private Aggressor_Legacy? PlayerPriority =>
        Player?.DamageDealer.PriorityTarget is { } priority ? takerToAggressor.GetValueOrDefault(priority) : null;

    /// <summary>Whoever has just begun to fight, or to stop, is dealt with at once.</summary>
    public DamageTaker_Legacy? GetTarget(DamageDealer_Legacy dealer)
    {
        if (!dealerToAggressor.TryGetValue(dealer, out var aggressor)) { return null; }
        // The record still holds the old answer when a fighter has just started or stopped. The
        // distribution then runs before the frame's own, so this question can change the targets
        // of others too.
        if (aggressor.IsInCombat != dealer.IsInCombat) { DistributeTargets(); }
        return aggressor.Target?.DamageTaker;
    }

    /// <summary>
    /// Unlike GetTarget it never distributes anew, and a fighter without a record has no target.
    /// </summary>
    public bool HasTarget(DamageDealer_Legacy dealer) => dealerToAggressor.GetValueOrDefault(dealer) is { Target: not null };

    /// <summary>Only looks, and may be asked in any frame.</summary>
    public bool IsAfterPlayer(DamageDealer_Legacy dealer) => dealerToAggressor.GetValueOrDefault(dealer) is { IsFriendly: false, Target.IsPlayer: true };

    public void GetPlayerAttackers(List<DamageDealer_Legacy> attackers)
    {
        // The caller's list is emptied and filled again, so one list can serve frame after frame.
        attackers.Clear();
        foreach (var aggressor in Table.Fighters)
        {
            // Whoever has gone home still remembers whom it fought.
            if (aggressor is { IsFriendly: false, IsInCombat: true, Target.IsPlayer: true }) { attackers.Add(aggressor.DamageDealer); }
        }
    }

    protected override void OnSingletonInitialize()
    {
        // Whoever was in the world before this object is taken in by hand, and the events below
        // bring only those who come later. Subscribing afterwards keeps anybody from being added
        // twice.
        if (FamilySpawner_Legacy.Instance is { } family)
        {
            foreach (var member in family.SaveDataToFamilyMember.Values) { OnFamilyMemberSpawned(member); }
        }
        if (EnemySpawner_Legacy.Instance is { } enemies)
        {
            foreach (var npc in enemies.SpawnedNPCs) { OnNpcSpawned(npc); }
        }
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { OnPlayerSpawned(); }
        PlayerSpawner_Legacy.PlayerSpawned += OnPlayerSpawned;
        FamilySpawner_Legacy.spawnEvent += OnFamilyMemberSpawned;
        FamilySpawner_Legacy.unspawnEvent += OnFamilyMemberUnspawned;
        EnemySpawner_Legacy.NpcSpawned += OnNpcSpawned;
        EnemySpawner_Legacy.NpcUnspawned += OnNpcUnspawned;
        PlayerDamageDealer_Legacy.PriorityTargetChanged += OnPriorityTargetChanged;
        AllySpawner.CompanionLeft += OnCompanionLeft;
    }

    protected override void OnSingletonDestroy()
    {
        // The events belong to types and outlive this object, so each one subscribed to at the
        // start is given back here.
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        FamilySpawner_Legacy.spawnEvent -= OnFamilyMemberSpawned;
        FamilySpawner_Legacy.unspawnEvent -= OnFamilyMemberUnspawned;
        EnemySpawner_Legacy.NpcSpawned -= OnNpcSpawned;
        EnemySpawner_Legacy.NpcUnspawned -= OnNpcUnspawned;
        PlayerDamageDealer_Legacy.PriorityTargetChanged -= OnPriorityTargetChanged;
        AllySpawner.CompanionLeft -= OnCompanionLeft;
    }

    protected override void OnUpdate()
    {
        if (Time.Delta > 0) { DistributeTargets(); }
    }

    private void DistributeTargets()
    {
        // Both are needed: the living object to observe by, and its record to hand out as a
        // target.
        if (Player is not { } person || playerAggressor is not { } player) { return; }
        bool wasFighting = prevCombatState;
        prevCombatState = CurCombatState;
        // The fight has just ended, so the table forgets it before the next one begins.
        if (wasFighting && !prevCombatState) { Table.Forget(); }
        if (!Squad_Legacy.IsAnyEnemySquadInCombat) { return; }
        // All are observed before anybody gets a target, since one fighter that means danger
        // changes who may be chosen by all the others.
        isPlayerInDanger = false;
        foreach (var aggressor in Table.Fighters)
        {
            aggressor.Observe(person);
            isPlayerInDanger |= aggressor.IsDanger;
        }
        // Enemies are in combat but nobody fights back yet: they have been observed, and targets
        // wait until somebody does.
        if (!prevCombatState) { return; }

        // Only on the first pass of a fight. The boss is provoked first, so that its anger already
        // counts when the player's opponent is sought.
        if (!wasFighting)
        {
            ProvokeBoss(player);
            AssingPlayerOpponent(player);
            Table.RecordNewcomers();
            doneDistracting.Clear();
        }
        // Bad targets go first, so that whoever loses one gets another in this same pass.
        // Distraction needs to know who goes for the player, and so follows both distributions.
        // The player's own target comes last, when the rest is settled.
        Table.ClearUnsuitableTargets(player, PlayerPriority is not null);
        Table.PlaceNewcomers(player);
        Table.DistributeFor(friends: false, player);
        Table.DistributeFor(friends: true, player);
        DistractByCompanions(player);
        Table.UpdatePlayerTarget(player, PlayerPriority);
    }

    private void ProvokeBoss(Aggressor_Legacy player)
    {
        // Without an enemy boss that can have a target nothing happens. By default the boss starts
        // with an anger of 5, as much as five hits by an ally would bring.
        if (Table.Fighters.Find(static one => one is { IsBoss: true, IsEnemy: true, CanHaveTarget: true }) is not { } boss) { return; }
        boss.AddAggro(player, bossStartAggro);
        Table.SetTarget(boss, player);
    }

    /// <summary>Somebody runs at the player: who was provoked most before the fight, the boss, or whom the settings say.</summary>
    private void AssingPlayerOpponent(Aggressor_Legacy player)
    {
        // The settings are asked only if the first two searches find nobody. For the closest, the
        // score is 1 / (1 + distance squared): 1 at no distance, 0.1 at a distance of 3. Nearer
        // means higher, and nothing is divided by zero.
        var opponent = Table.FindEnemy(one => one.AggroToward(player)) ?? FindBossForPlayer() ?? NPCManager_Legacy.Required.PlayerOpponent switch
        {
            PlayerOpponent.Strongest => Table.FindEnemy(static one => one.Npc!.Might),
            PlayerOpponent.Random => Table.FindEnemy(static _ => Dice.Float(1, 2)),
            PlayerOpponent.AttackPriority when PlayerPriority is { CanHaveTarget: true } priority => priority,
            PlayerOpponent.AttackPriority or PlayerOpponent.Closest => Table.FindEnemy(one => 1 / (1 + Vector3.DistanceSquared(one.Position, player.Position))),
            _ => null,
        };
        // Nobody may have been found, and then the opponent passed on is none.
        Table.SetTarget(opponent, player);
        Table.UpdatePlayerTarget(player, PlayerPriority);
    }

    /// <summary>
    /// With the setting off, outside a boss fight, or for a boss without a record, this gives none
    /// and the settings decide.
    /// </summary>
    private Aggressor_Legacy? FindBossForPlayer() =>
        convoyAvoidPlayer && Player!.DamageDealer.IsBossFight() && EnemySpawner_Legacy.Required.Boss is { } boss
            ? dealerToAggressor.GetValueOrDefault(boss.DamageDealer)
            : null;

    /// <summary>Each companion draws an enemy away from the player, one a frame, until nobody is left who goes for it.</summary>
    private void DistractByCompanions(Aggressor_Legacy player)
    {
        if (AllySpawner.Instance is not { } allies || !allies.PlayerHasCompanions) { return; }
        var companions = allies.CompanionSquadTimers;
        foreach (var squad in companions.Keys)
        {
            // Asked for all companions together: one that is done, or whose scheme does not allow
            // it, ends the matter for the others as well.
            if (doneDistracting.Contains(squad) || !CanDistract(squad)) { return; }
        }

        distractTargets.Clear();
        foreach (var aggressor in Table.Fighters)
        {
            // Only ordinary enemies and mini bosses that go for the player can be drawn away,
            // never a boss.
            if (aggressor is not { IsEnemy: true, IsBoss: false, Target.IsPlayer: true }) { continue; }
            // Whoever is drawn away does not strike at the player, which is to let it miss.
            if (SkillQuest_Legacy.IsLeftToPlayer(aggressor.DamageTaker)) { return; }
            distractTargets.Add(aggressor);
        }
        // Nobody goes for the player and no newcomer is waiting for a target, so the companions
        // are done until the next fight clears the set. While a newcomer waits, they stay ready.
        if (distractTargets.Count == 0 && !Table.HasEnemyNewcomers)
        {
            doneDistracting.UnionWith(companions.Keys);
            return;
        }
        // Each companion takes one enemy in a pass. With three enemies and two companions, two are
        // drawn away now and the third is left for the next pass.
        foreach (var squad in companions.Keys)
        {
            if (distractTargets.Count == 0) { return; }
            if (FindFirstOf(squad) is { CanHaveTarget: true } companion && companion.CanBeTargetOf(null, isPlayerInDanger)) { Distract(companion, player); }
        }
    }

    /// <summary>
    /// Tells only whether distracting is allowed at all. The cast cuts off fractions, so a value
    /// below 1 counts as none.
    /// </summary>
    private static bool CanDistract(Squad_Legacy squad) =>
        squad.AllyScheme is { } scheme && AllyManager.Required.allySchemeToDistractCount.GetValueOrDefault(scheme) is { } limit && (int)limit.CurValue > 0;

    private void Distract(Aggressor_Legacy companion, Aggressor_Legacy player)
    {
        // The player's own opponent is spared while there is another to take. If only that one is
        // left, no index is found and the dice pick from the list. The list must not be empty,
        // which the caller checks.
        int index = distractTargets.FindIndex(enemy => enemy != player.Opponent);
        var distracted = distractTargets[index < 0 ? Dice.Int(0, distractTargets.Count) : index];
        // Taken out at once, so that the next companion in this pass draws somebody else.
        distractTargets.Remove(distracted);
        // The old anger goes first, or it could pull the enemy back to the player. Doing this last
        // would wipe out the new anger as well.
        Table.ClearAggro(distracted);
        Table.SetTarget(distracted, companion);
        // A mighty one turns back to whoever bites it most.
        if (distracted.Npc is not { Rank: EnemyRank.MiniBoss }) { distracted.AddAggro(companion, distractAggro); }
    }

    /// <summary>
    /// The first living member stands for its whole squad. None if nobody lives or it has no
    /// record.
    /// </summary>
    private Aggressor_Legacy? FindFirstOf(Squad_Legacy squad) =>
        squad.AliveMembers is [var first, ..] ? dealerToAggressor.GetValueOrDefault(first.DamageDealer) : null;

    /// <summary>
    /// Does not look for an earlier record, so a fighter must be added only once between its coming
    /// and its going.
    /// </summary>
    private Aggressor_Legacy Add(DamageDealer_Legacy dealer, DamageTaker_Legacy taker, float weight)
    {
        var aggressor = new Aggressor_Legacy(dealer, taker) { Weight = weight };
        Table.Fighters.Add(aggressor);
        dealerToAggressor[dealer] = aggressor;
        takerToAggressor[taker] = aggressor;
        taker.DamageTaken += OnDamageTaken;
        taker.changeLifeStateEvent += OnChangeLifeState;
        // Only family members can give up by being injured. Remove takes this handler off
        // everybody, which does nothing where it was never added.
        if (aggressor.FamilyMember is not null) { taker.Injured += OnInjured; }
        return aggressor;
    }

    private void Remove(DamageTaker_Legacy taker)
    {
        // An unknown taker is passed over. The record found here leads to the dealer, so both
        // dictionaries are cleared from the taker alone.
        if (!takerToAggressor.Remove(taker, out var aggressor)) { return; }
        dealerToAggressor.Remove(aggressor.DamageDealer);
        Table.Remove(aggressor);
        taker.DamageTaken -= OnDamageTaken;
        taker.changeLifeStateEvent -= OnChangeLifeState;
        taker.Injured -= OnInjured;
    }

    private void OnPlayerSpawned()
    {
        var player = PlayerSpawner_Legacy.Player!;
        // A player who comes back with the same damage taker keeps its record, and its handlers
        // are not added a second time.
        if (!takerToAggressor.ContainsKey(player.DamageTaker)) { playerAggressor = Add(player.DamageDealer, player.DamageTaker, playerWeight); }
    }

    private void OnFamilyMemberSpawned(FamilyMember member) => Add(
        member.SceneObject.Get<FamilyMemberDamageDealer>(),
        member.DamageTaker,
        member.SaveData.Scheme.id == FamilyMemberScheme_Legacy.Id.Spouse ? spouseWeight : childWeight);

    private void OnFamilyMemberUnspawned(FamilyMember member) => Remove(member.DamageTaker);

    /// <summary>
    /// Every rank other than the two bosses gets the simple weight, and allies come through here as
    /// well as enemies.
    /// </summary>
    private void OnNpcSpawned(NPC_Legacy npc) => Add(npc.DamageDealer, npc.DamageTaker, npc.Rank switch
    {
        EnemyRank.Boss => bossWeight,
        EnemyRank.MiniBoss => miniBossWeight,
        _ => simpleWeight,
    });

    private void OnNpcUnspawned(NPC_Legacy npc) => Remove(npc.DamageTaker);

    private void OnPriorityTargetChanged(object? sender, PlayerDamageDealer_Legacy.TargetChangedArgs args)
    {
        // The player's new pick takes effect at once, without waiting for the next frame.
        if (playerAggressor is not null) { Table.UpdatePlayerTarget(playerAggressor, PlayerPriority); }
    }

    private void OnCompanionLeft(object? sender, AllySpawner.CompanionLeftEventArgs args)
    {
        // The squad may have nobody alive or recorded any more, and then there is nothing to
        // clear.
        if (FindFirstOf(args.squad) is { } companion) { Table.ClearAggro(companion); }
        // If it joins again during the same fight, it does not count as done.
        doneDistracting.Remove(args.squad);
    }

    private void OnDamageTaken(object? sender, DamageTaker_Legacy.DamageTakenEventArgs args)
    {
        // Only a blow by a known attacker makes anybody angry, and both sides need a record here.
        if (args.damageCause != DamageTaker_Legacy.DamageCause.AttackedByOther || args.damageDealer is not { } dealer) { return; }
        if (!takerToAggressor.TryGetValue(args.damageTaker, out var holder) || !dealerToAggressor.TryGetValue(dealer, out var source)) { return; }
        // While the player is stunned a boss gathers no anger from anybody, the player included.
        if (holder.IsBoss && pauseBossAggroInPlayerStun && Player is { StunController.IsStunned: true }) { return; }
        // A hit counts as one whatever damage it did. Only the player's hits are multiplied, or
        // may draw the victim away outright.
        if (!source.IsPlayer) { holder.AddAggro(source, 1); }
        else if (CanPlayerDistract(holder)) { holder.BeDrawnAwayBy(source); }
        else
        {
            // A victim that is no NPC has no rank and falls under the simple multiplier.
            holder.AddAggro(source, holder.Npc?.Rank switch
            {
                EnemyRank.Boss => playerToBossAggroMult,
                EnemyRank.MiniBoss => playerToMiniBossAggroMult,
                _ => playerToSimpleAggroMult,
            });
        }
    }

    /// <summary>Only a strong one does, or one behind its shield, away from weaker victims.</summary>
    private bool CanPlayerDistract(Aggressor_Legacy holder)
    {
        // The table is asked first, because the last comparison needs the holder to have a target.
        // The player must have more health than that target: 60 against 40 will do, 40 against 40
        // will not.
        var health = Player!.DamageTaker;
        return Table.CanPlayerDistract(holder)
            && (health.CurHealthPerc > NPCManager_Legacy.Required.PlayerHealthPercToDistract || Player.SpellController is { Shield.IsEnabled: true })
            && health.CurHealth > holder.Target!.DamageTaker.CurHealth;
    }

    private void OnChangeLifeState(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        // Dying is the moment to give up, so nobody goes on striking at a body until it is
        // removed.
        if (newState == DamageTaker_Legacy.LifeState.Dying) { GiveUp(taker); }
    }

    private void OnInjured(DamageTaker_Legacy taker)
    {
        // The event alone is not enough: the victim must be injured at this moment.
        if (taker.IsInjured) { GiveUp(taker); }
    }

    /// <summary>Whoever fought it looks for somebody else.</summary>
    private void GiveUp(DamageTaker_Legacy taker)
    {
        // The taker must have a record, which holds because Remove takes off the handlers that
        // lead here. Targets are then handed out at once, so its attackers need not wait for the
        // next frame.
        Table.Forgive(takerToAggressor[taker]);
        DistributeTargets();
    }
}
