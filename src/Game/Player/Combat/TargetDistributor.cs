/// <summary>
/// Decides who fights whom while the player is in a fight. Everybody goes for the one it is most angry with, else for the
/// nearest opponent that nobody has taken. Only those near the player can be targets, which holds the fight together.
/// </summary>
public sealed class TargetDistributor(
    NpcSystemModel npcSystemModel,
    PlayerModel playerModel,
    TargetDistributionConfig targetDistributionConfig,
    NpcTargetDetectionConfig npcTargetDetectionConfig,
    MightManager mightManager) : IInitializedService, ITickedService, IDisposable
{
    private readonly List<Aggressor> aggressors = [];
    private readonly Dictionary<DamageTakerModel, Aggressor> damageTakerToAggressor = [];
    private readonly Dictionary<DamageDealerModel, Aggressor> damageDealerToAggressor = [];

    /// <summary>Were too far away when the fight began, and get an opponent when they arrive.</summary>
    private readonly List<Aggressor> potentialNewcomers = [];

    private readonly List<Aggressor> potentialOpponents = [];
    private Aggressor? playerAggressor;

    /// <summary>Whether the last frame was part of a fight.</summary>
    private bool prevCombatState;

    public enum StartPlayerOpponent
    {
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

    public bool NeedToDistributeTargets => playerModel.combat.IsInCombat && IsAnySquadInCombat;

    public Vector3 PlayerPosition => playerModel.movement.Position;

    /// <summary>Not beyond hearing: a squad that no longer hears the player leaves the fight.</summary>
    public float TargetDistributionRadius
    {
        get
        {
            float hearing = npcTargetDetectionConfig.hearingMaximum.GetValue(playerModel.progress.level);
            return Math.Max(Math.Min(targetDistributionConfig.targetDistributionRadius, hearing), 1);
        }
    }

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
        while (aggressors.Count > 0)
        {
            RemoveAggressor(aggressors[^1]);
        }
        playerAggressor = null;
    }

    public void AddAggressor(Aggressor aggressor)
    {
        aggressors.Add(aggressor);
        damageTakerToAggressor[aggressor.DamageTaker] = aggressor;
        damageDealerToAggressor[aggressor.DamageDealer] = aggressor;
        aggressor.DamageTaker.DamageTaken += OnDamageTaken;
        aggressor.DamageTaker.LifeStateChanged += OnLifeStateChanged;
    }

    public void RemoveAggressor(Aggressor aggressor)
    {
        ClearAggro(aggressor);
        aggressors.Remove(aggressor);
        potentialNewcomers.Remove(aggressor);
        damageTakerToAggressor.Remove(aggressor.DamageTaker);
        damageDealerToAggressor.Remove(aggressor.DamageDealer);
        aggressor.DamageTaker.DamageTaken -= OnDamageTaken;
        aggressor.DamageTaker.LifeStateChanged -= OnLifeStateChanged;
    }

    private void DistributeTargets()
    {
        if (playerAggressor is not { } player) { return; }
        bool isFightStarting = !prevCombatState;
        prevCombatState = NeedToDistributeTargets;
        if (!prevCombatState) { return; }

        if (isFightStarting)
        {
            AssingPlayerOpponent(player);
            RecordPotentialNewcomers();
        }
        ClearUnsuitableTargets(player);
        DistributeNewcomers(player);
        DistributeFor(friends: false);
        DistributeFor(friends: true);
        UpdatePlayerTarget(player);
    }

    /// <summary>Somebody runs at the player: who was provoked most before the fight, else whom the settings say.</summary>
    private void AssingPlayerOpponent(Aggressor player)
    {
        var opponent = FindOpponent(player, one => one.AggroToward(player)) ?? targetDistributionConfig.startPlayerOpponent switch
        {
            StartPlayerOpponent.Strongest => FindOpponent(player, one => mightManager.CalculateMight(one.DamageTaker.MaxHealth, one.DamageDealer.attackPower)),
            StartPlayerOpponent.Random => FindOpponent(player, static _ => Dice.Float(1, 2)),
            StartPlayerOpponent.AttackPriority when PlayerPriority is { CanHaveTarget: true } priority => priority,
            _ => FindOpponent(player, one => 1 / (1 + Vector3.DistanceSquared(one.Position, player.Position))),
        };
        SetTarget(opponent, player);
        UpdatePlayerTarget(player);
    }

    /// <summary>Who has the highest rating of those that can fight the player. A rating of 0 rules out.</summary>
    private Aggressor? FindOpponent(Aggressor player, Func<Aggressor, float> rate)
    {
        Aggressor? best = null;
        float highest = 0;
        if (!CanBeTarget(player)) { return null; }
        foreach (var aggressor in aggressors)
        {
            if (aggressor.IsFriendly || !aggressor.CanHaveTarget || rate(aggressor) is var rating && rating <= highest) { continue; }
            (best, highest) = (aggressor, rating);
        }
        return best;
    }

    private void RecordPotentialNewcomers()
    {
        potentialNewcomers.Clear();
        foreach (var aggressor in aggressors)
        {
            if (aggressor.CanHaveTarget && !CanBeTarget(aggressor)) { potentialNewcomers.Add(aggressor); }
        }
    }

    private void ClearUnsuitableTargets(Aggressor player)
    {
        foreach (var aggressor in aggressors)
        {
            foreach (var (other, _) in aggressor.Aggro)
            {
                if (!CanBeTarget(other)) { aggressor.Aggro.Remove(other); }
            }
        }
        if (player.Target is { } target && !(playerModel.combat.HasPriorityTarget && CanBeTarget(target))) { player.Target = null; }
    }

    /// <summary>Whoever arrives is welcomed by anybody of the other side who is not in a fight of two.</summary>
    private void DistributeNewcomers(Aggressor player)
    {
        for (int i = 0; i < potentialNewcomers.Count; i++)
        {
            var newcomer = potentialNewcomers[i];
            if (!CanBeTarget(newcomer)) { continue; }
            potentialOpponents.Clear();
            foreach (var aggressor in aggressors)
            {
                if (aggressor.IsFriendly != newcomer.IsFriendly && aggressor.Opponent is null && CanBeTarget(aggressor)) { potentialOpponents.Add(aggressor); }
            }
            // The last free enemy is left to the player, unless it has one of its own.
            if (newcomer.IsFriendly && potentialOpponents is [var last] && (player.Opponent is null || player.Opponent == last)) { continue; }
            if (potentialOpponents.Random() is not { } attacker) { continue; }
            ClearAggro(attacker);
            ClearAggro(newcomer);
            SetTarget(attacker, newcomer);
            potentialNewcomers.RemoveAt(i--);
        }
    }

    private void DistributeFor(bool friends)
    {
        foreach (var aggressor in aggressors)
        {
            if (!aggressor.IsInCombat || aggressor.IsPlayer || !(friends ? aggressor.IsFriendly : aggressor.IsEnemy)) { continue; }
            SetTarget(aggressor, aggressor.CanHaveTarget ? aggressor.Angriest ?? FindFreeTarget(aggressor) : null);
        }
    }

    /// <summary>The nearest of those whom nobody goes for; where everybody is taken, of those who are least so.</summary>
    private Aggressor? FindFreeTarget(Aggressor attacker)
    {
        Aggressor? best = null;
        float least = float.MaxValue, nearest = float.MaxValue;
        bool isFriendly = attacker.IsFriendly;
        foreach (var target in aggressors)
        {
            if (!CanBeTarget(target) || target.IsFriendly == isFriendly) { continue; }
            float load = target.WeightTaken.NearlyEqual(0) ? float.MinValue : target.WeightTaken - target.Weight;
            float distance = Vector3.DistanceSquared(target.Position, attacker.Position);
            bool isEqual = load.NearlyEqual(least);
            if (best is not null && (isEqual ? distance >= nearest : load > least)) { continue; }
            (best, least, nearest) = (target, load, distance);
        }
        return best;
    }

    private void UpdatePlayerTarget(Aggressor player)
    {
        if (!playerModel.combat.HasPriorityTarget) { player.Target = null; }
        else if (PlayerPriority is { } priority && CanBeTarget(priority)) { player.Target = priority; }
    }

    private Aggressor? PlayerPriority =>
        playerModel.combat.priorityTarget is { } priority ? damageTakerToAggressor.GetValueOrDefault(priority) : null;

    private bool CanBeTarget(Aggressor aggressor) =>
        aggressor.CanHaveTarget
        && aggressor.FamilyMember is not { CanBeAttacked: false }
        && !(aggressor.Position - PlayerPosition).IsLonger(TargetDistributionRadius);

    private void SetTarget(Aggressor? attacker, Aggressor? target)
    {
        if (attacker is null || attacker.Target == target) { return; }
        if (!attacker.IsPlayer) { Aim(attacker, target); }
        if (target is null) { return; }
        attacker.AddAggro(target, targetDistributionConfig.motive);
        if (attacker.IsPlayer || target.IsPlayer || target.Target is not null) { return; }
        Aim(target, attacker);
        target.AddAggro(attacker, targetDistributionConfig.motive);
    }

    /// <summary>The player has a target without taking anything up: it fights whomever it meets.</summary>
    private static void Aim(Aggressor aggressor, Aggressor? target)
    {
        if (!aggressor.IsPlayer)
        {
            if (aggressor.Target is { } oldTarget) { oldTarget.WeightTaken -= aggressor.Weight; }
            if (target is not null) { target.WeightTaken += aggressor.Weight; }
        }
        aggressor.Target = target;
    }

    /// <summary>Takes somebody out of all quarrels, its own and those of others with it.</summary>
    private void ClearAggro(Aggressor aggressor)
    {
        foreach (var other in aggressors)
        {
            other.Aggro.Remove(aggressor);
            if (other.Target == aggressor) { Aim(other, null); }
        }
        aggressor.Aggro.Clear();
        Aim(aggressor, null);
    }

    private void OnNpcSpawned(object? sender, NpcSystemModel.NpcSpawnedArgs args)
    {
        var combat = args.npc.combat;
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

    private void OnDamageTaken(object? sender, DamageTakerModel.DamageTakenArgs args)
    {
        if (args.damageInfo.damageDealer is not { } dealer || !damageDealerToAggressor.TryGetValue(dealer, out var producer)) { return; }
        if (!damageTakerToAggressor.TryGetValue((DamageTakerModel)sender!, out var accumulator)) { return; }
        if (!producer.IsPlayer) { accumulator.AddAggro(producer, 1); }
        else if (CanPlayerDistract(accumulator))
        {
            float most = accumulator.Angriest is { } angriest ? accumulator.AggroToward(angriest) : 0;
            accumulator.Aggro.Remove(producer);
            accumulator.AddAggro(producer, most + 2);
        }
        else { accumulator.AddAggro(producer, targetDistributionConfig.playerToSimpleAggroMult); }
    }

    /// <summary>A strong player whom no enemy goes for draws them away from weaker victims.</summary>
    private bool CanPlayerDistract(Aggressor aggressor)
    {
        if (aggressor.Target is not { IsPlayer: false } victim || aggressor.IsDistracted) { return false; }
        foreach (var other in aggressors)
        {
            if (other.Target is { IsPlayer: true } && other.IsEnemy) { return false; }
        }
        var health = playerModel.combat.damageTaker;
        return health.CurHealthPerc > targetDistributionConfig.playerHpToDistract && health.CurHealth > victim.DamageTaker.CurHealth;
    }

    private void OnLifeStateChanged(object? sender, DamageTakerModel.LifeStateChangedArgs args)
    {
        if (args.newState != EntityLifeState.Destroyed || !damageTakerToAggressor.TryGetValue((DamageTakerModel)sender!, out var destroyed)) { return; }
        foreach (var aggressor in aggressors)
        {
            aggressor.Aggro.Remove(destroyed);
        }
    }
}
