/// <summary>
/// Decides who fights whom while the player is in a fight. Only those near the player can be targets, and whoever is at
/// somebody near the player, which holds the fight together.
/// </summary>
public sealed class TargetDistributor(
    NpcSystemModel npcSystemModel,
    PlayerModel playerModel,
    TargetDistributionConfig targetDistributionConfig,
    NpcTargetDetectionConfig npcTargetDetectionConfig,
    MightManager mightManager) : IInitializedService, ITickedService, IDisposable
{
    /// <summary>Within this distance of its target somebody can bite it, in metres.</summary>
    private const float strikingDistance = 4;

    /// <summary>
    /// Two ways to the same aggressors, since events name either the one who is hit or the one who
    /// hits. AddAggressor and RemoveAggressor keep both in step with the fighters in the table.
    /// </summary>
    private readonly Dictionary<DamageTakerModel, Aggressor> damageTakerToAggressor = [];
    private readonly Dictionary<DamageDealerModel, Aggressor> damageDealerToAggressor = [];

    /// <summary>
    /// Null before Initialize and after Dispose; no targets are distributed then.
    /// </summary>
    private Aggressor? playerAggressor;

    /// <summary>Whether the last frame was part of a fight.</summary>
    private bool prevCombatState;

    /// <summary>
    /// Made at first use, as a field initializer could not refer to CanBeTarget. The motive is
    /// passed as a function, so that the table can read the setting anew.
    /// </summary>
    private TargetTable<Aggressor> Table => field ??= new(CanBeTarget, () => targetDistributionConfig.motive);

    public enum StartPlayerOpponent
    {
        /// <summary>
        /// By might, reckoned from the greatest health and the attack power: wounds do not count.
        /// </summary>
        Strongest = 0,
        Closest = 1,
        Random = 2,

        /// <summary>Whom the player would attack first, else the closest.</summary>
        AttackPriority = 3,
    }

    public bool IsAnySquadInCombat
    {
        get
        {
            foreach (var squad in npcSystemModel.SpawnedSquads)
            {
                if (squad.IsInCombat) { return true; }
            }
            return false;
        }
    }

    /// <summary>
    /// As soon as either side leaves the fight, distribution stops, and the next frame in which
    /// both are in it counts as the start of a new one.
    /// </summary>
    public bool NeedToDistributeTargets => playerModel.combat.IsInCombat && IsAnySquadInCombat;

    public Vector3 PlayerPosition => playerModel.movement.Position;

    /// <summary>Not beyond hearing: a squad that no longer hears the player leaves the fight.</summary>
    public float TargetDistributionRadius
    {
        get
        {
            // The hearing depends on the player's level. With 50 in the settings and a hearing of
            // 30 the radius is 30; it does not fall below 1, whatever the settings say.
            float hearing = npcTargetDetectionConfig.hearingMaximum.GetValue(playerModel.progress.level);
            return Math.Max(Math.Min(targetDistributionConfig.targetDistributionRadius, hearing), 1);
        }
    }

    /// <summary>
    /// Has to run before NPCs spawn: only those who spawn after the subscription become aggressors.
    /// </summary>
    public void Initialize()
    {
        var combat = playerModel.combat;
        playerAggressor = new Aggressor
        {
            DamageDealer = combat.damageDealer,
            DamageTaker = combat.damageTaker,
            Incapacitation = combat.incapacitation,
            Movement = playerModel.movement,
            CombatState = combat,
            Weight = targetDistributionConfig.playerWeight,
        };
        AddAggressor(playerAggressor);
        npcSystemModel.NpcSpawned += OnNpcSpawned;
        npcSystemModel.NpcDespawned += OnNpcDespawned;
    }

    public void Tick() => DistributeTargets();

    public void Dispose()
    {
        npcSystemModel.NpcSpawned -= OnNpcSpawned;
        npcSystemModel.NpcDespawned -= OnNpcDespawned;
        // Spawning is unsubscribed first, so nobody joins while the table is emptied. Each pass
        // relies on RemoveAggressor taking the last one out of the list; from the end, no index
        // shifts.
        while (Table.Fighters is [.., var last])
        {
            RemoveAggressor(last);
        }
        playerAggressor = null;
    }

    /// <summary>
    /// To be called once for each combatant: a second call would subscribe the handlers again, and
    /// each hit would count twice.
    /// </summary>
    public void AddAggressor(Aggressor aggressor)
    {
        Table.Fighters.Add(aggressor);
        damageTakerToAggressor[aggressor.DamageTaker] = aggressor;
        damageDealerToAggressor[aggressor.DamageDealer] = aggressor;
        aggressor.DamageDealer.AttackStarted += OnAttackStarted;
        aggressor.DamageTaker.DamageTaken += OnDamageTaken;
        aggressor.DamageTaker.LifeStateChanged += OnLifeStateChanged;
    }

    public void RemoveAggressor(Aggressor aggressor)
    {
        // Undoes each step of AddAggressor. A handler left behind would keep this service
        // reachable from the combatant's models.
        Table.Remove(aggressor);
        damageTakerToAggressor.Remove(aggressor.DamageTaker);
        damageDealerToAggressor.Remove(aggressor.DamageDealer);
        aggressor.DamageDealer.AttackStarted -= OnAttackStarted;
        aggressor.DamageTaker.DamageTaken -= OnDamageTaken;
        aggressor.DamageTaker.LifeStateChanged -= OnLifeStateChanged;
    }

    private void DistributeTargets()
    {
        if (playerAggressor is not { } player) { return; }
        // Read before the field is overwritten: it still tells of the frame before.
        bool isFightStarting = !prevCombatState;
        prevCombatState = NeedToDistributeTargets;
        if (!prevCombatState) { return; }

        if (isFightStarting)
        {
            AssingPlayerOpponent(player);
            Table.RecordNewcomers();
        }
        // One table passes through all these steps. The player's own target comes last, so that
        // its priority is applied to the result of the distribution.
        Table.ClearUnsuitableTargets(player, playerModel.combat.HasPriorityTarget);
        Table.PlaceNewcomers(player);
        Table.DistributeFor(friends: false, player);
        Table.DistributeFor(friends: true, player);
        UpdatePlayerTarget(player);
    }

    /// <summary>Somebody runs at the player: who was provoked most before the fight, else whom the settings say.</summary>
    private void AssingPlayerOpponent(Aggressor player)
    {
        // The settings are asked only if the provocation yields nobody. A priority that is missing
        // or cannot have a target falls through to the closest. That rating is 1 at no distance
        // and 0.1 at 3 metres; the 1 in the divisor keeps it from dividing by zero.
        var opponent = FindOpponent(player, one => one.AggroToward(player)) ?? targetDistributionConfig.startPlayerOpponent switch
        {
            StartPlayerOpponent.Strongest => FindOpponent(player, one => mightManager.CalculateMight(one.DamageTaker.MaxHealth, one.DamageDealer.attackPower)),
            StartPlayerOpponent.Random => FindOpponent(player, static _ => Dice.Float(1, 2)),
            StartPlayerOpponent.AttackPriority when PlayerPriority is { CanHaveTarget: true } priority => priority,
            _ => FindOpponent(player, one => 1 / (1 + Vector3.DistanceSquared(one.Position, player.Position))),
        };
        Table.SetTarget(opponent, player);
        UpdatePlayerTarget(player);
    }

    /// <summary>
    /// If the player itself cannot be a target now, nobody is sent at it, and the result is null.
    /// </summary>
    private Aggressor? FindOpponent(Aggressor player, Func<Aggressor, float> rate) => CanBeTarget(player, null) ? Table.FindEnemy(rate) : null;

    /// <summary>A priority that nobody knows changes nothing.</summary>
    private void UpdatePlayerTarget(Aggressor player) =>
        Table.UpdatePlayerTarget(player, playerModel.combat.HasPriorityTarget ? PlayerPriority ?? player.Target : null);

    private Aggressor? PlayerPriority =>
        playerModel.combat.priorityTarget is { } priority ? damageTakerToAggressor.GetValueOrDefault(priority) : null;

    /// <summary>
    /// Whoever belongs to no family passes the second check. With a radius of 30 metres, one at 32
    /// still counts if its victim is at 29 and less than 4 metres from it.
    /// </summary>
    private bool CanBeTarget(Aggressor aggressor, Aggressor? attacker) =>
        aggressor.CanHaveTarget
        && aggressor.FamilyMember is not { CanBeAttacked: false }
        && (IsNearPlayer(aggressor) || IsAttackingNearPlayer(aggressor));

    private bool IsNearPlayer(Aggressor aggressor) => !(aggressor.Position - PlayerPosition).IsLonger(TargetDistributionRadius);

    /// <summary>Nobody looks on while one of the family is bitten from just outside.</summary>
    private bool IsAttackingNearPlayer(Aggressor aggressor) =>
        aggressor.Target is { } victim && IsNearPlayer(victim) && (aggressor.Position - victim.Position).IsShorter(strikingDistance);

    private void OnNpcSpawned(object? sender, NpcSystemModel.NpcSpawnedArgs args)
    {
        var combat = args.npc.combat;
        // The squad stands for the combat state, so its members share one. The family is looked up
        // only here, so a member has to be entered there before it spawns.
        AddAggressor(new Aggressor
        {
            Npc = args.npc,
            FamilyMember = playerModel.family.npcToFamilyMemberModel.GetValueOrDefault(args.npc),
            Relation = npcSystemModel.ArchetypeIdToRelation.GetValueOrDefault(args.npc.ArchetypeId),
            DamageDealer = combat.damageDealer,
            DamageTaker = combat.damageTaker,
            Incapacitation = combat.incapacitation,
            Movement = args.npc.movement,
            CombatState = args.squad,
            Weight = targetDistributionConfig.simpleWeight,
        });
    }

    private void OnNpcDespawned(object? sender, NpcSystemModel.NpcDespawnedArgs args)
    {
        if (damageTakerToAggressor.TryGetValue(args.npc.combat.damageTaker, out var aggressor)) { RemoveAggressor(aggressor); }
    }

    private void OnAttackStarted(object? sender, DamageDealerModel.AttackStartArgs args)
    {
        // Whoever is to bite unnoticed may want to swim off and come again: until it bites or is badly hurt, its family waits.
        bool isWaiting = SkillQuest.IsAmbushWanted && sender != playerModel.combat.damageDealer && playerModel.combat.damageTaker.CurHealthPerc >= SkillQuest.Wellness;
        // This hears the attacks of all aggressors, so a bite between two others renews the time
        // as well. A blow at nobody does not.
        if (args.damageInfo.damageTaker is not null && !isWaiting) { playerModel.combat.lastBlowTime = Time.Now; }
    }

    private void OnDamageTaken(object? sender, DamageTakerModel.DamageTakenArgs args)
    {
        // Damage without a dealer, or from one who is not in the table, provokes nobody.
        if (args.damageInfo.damageDealer is not { } dealer || !damageDealerToAggressor.TryGetValue(dealer, out var producer)) { return; }
        if (!damageTakerToAggressor.TryGetValue((DamageTakerModel)sender!, out var accumulator)) { return; }
        // A hit by anybody but the player adds 1, however much damage it does. One by the player
        // either draws the victim away from its target or adds the amount in the settings.
        if (!producer.IsPlayer) { accumulator.AddAggro(producer, 1); }
        else if (CanPlayerDistract(accumulator)) { accumulator.BeDrawnAwayBy(producer); }
        else { accumulator.AddAggro(producer, targetDistributionConfig.playerToSimpleAggroMult); }
    }

    /// <summary>Only a strong one does, away from weaker victims.</summary>
    private bool CanPlayerDistract(Aggressor aggressor)
    {
        var health = playerModel.combat.damageTaker;
        // The table is asked first, since the last condition reads the target and needs one to be
        // there. Health is compared in points, not shares: a player with 80 draws somebody away
        // from a victim with 60, but not from one with 90.
        return Table.CanPlayerDistract(aggressor)
            && health.CurHealthPerc > targetDistributionConfig.playerHpToDistract
            && health.CurHealth > aggressor.Target!.DamageTaker.CurHealth;
    }

    private void OnLifeStateChanged(object? sender, DamageTakerModel.LifeStateChangedArgs args)
    {
        // Other changes of state leave the table as it is. Even the destroyed stay registered
        // until they despawn.
        if (args.newState != EntityLifeState.Destroyed) { return; }
        if (damageTakerToAggressor.TryGetValue((DamageTakerModel)sender!, out var destroyed)) { Table.Forgive(destroyed); }
    }
}
