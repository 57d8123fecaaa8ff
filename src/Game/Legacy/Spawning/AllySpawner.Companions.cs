/// <content>Those who go with the player for a while.</content>
public sealed partial class AllySpawner
{
    private readonly List<Squad_Legacy> expired = [];

    /// <summary>A squad goes with the player from now on.</summary>
    public static event EventHandler<SquadEventArgs>? CompanionJoined;

    public static event EventHandler<CompanionLeftEventArgs>? CompanionLeft;

    /// <summary>A squad has been with the player for as long as it wanted.</summary>
    public static event EventHandler<SquadEventArgs>? CompanionTimerExpired;

    public static event EventHandler<SquadEventArgs>? CompanionUnspawned;

    /// <summary>How long each squad of companions will stay.</summary>
    public Dictionary<Squad_Legacy, Timer> CompanionSquadTimers { get; } = [];

    public bool PlayerHasCompanions => CompanionSquadTimers.Count > 0;

    /// <summary>Those who were there when the game was saved are back.</summary>
    public bool AreCompanionsLoaded { get; private set; }

    public bool CanAddCompanion(Squad_Legacy squad)
    {
        if (!AllySquads.Contains(squad) || CompanionSquadTimers.Count >= (int)AllyManager.Required.companionsMaximum.CurValue) { return false; }
        if (squad.IsSpawnedForSkirmish && !AllyManager.Required.SkirmishCompanion) { return false; }
        foreach (var companion in CompanionSquadTimers.Keys)
        {
            if (companion.AllyScheme == squad.AllyScheme) { return false; }
        }
        return squad.AllyScheme is not null;
    }

    /// <summary>Does nothing unless <see cref="CanAddCompanion"/>.</summary>
    public void AddCompanion(Squad_Legacy allySquad)
    {
        if (!CanAddCompanion(allySquad)) { return; }
        var scheme = allySquad.AllyScheme!;
        var record = allySquad.SquadSpawnData;
        AllySquads.Remove(allySquad);
        HungryAllySquads.Remove(allySquad);
        SkirmishAllySquads.Remove(allySquad);
        if (HungryAllySpawnDatas.Remove(record)) { schemeToHungrySpawned[scheme]--; }
        if (SkirmishAllySpawnDatas.Remove(record)) { schemeToSkirmishSpawned[scheme]--; }
        (record.isSkirmish, record.isCompanion) = (false, true);
        CompanionSquadTimers[allySquad] = new Timer(AllyManager.Required.companionTime, Timer.StartState.Full);
        allySquad.SceneObject.Name = $"Companion {scheme.Id}";
        CompanionJoined?.Invoke(this, new SquadEventArgs(allySquad));
        AllySquadUnspawned?.Invoke(this, new SquadEventArgs(allySquad));
        var counts = AllyManager.Required.allyIdToJoinCount;
        counts[scheme.Id] = counts.GetValueOrDefault(scheme.Id) + 1;
        allySquad.changeStateEvent += OnCompanionChangeState;
    }

    /// <summary>Lets a squad go before its time.</summary>
    public void ReleaseCompanion(Squad_Legacy squad)
    {
        if (!CompanionSquadTimers.TryGetValue(squad, out var timer) || timer.Expired) { return; }
        timer.SetToZero();
        CompanionTimerExpired?.Invoke(this, new SquadEventArgs(squad));
    }

    /// <summary>Brings back those who were there when the game was saved.</summary>
    public void LoadCompanions()
    {
        float wholeTime = AllyManager.Required.companionTime;
        foreach (var (id, timeLeft) in AllyManager.Required.SavedCompanions)
        {
            if (!AllyManager.Required.IdToScheme.TryGetValue(id, out var scheme) || CreateCompanion(scheme) is not { } companion) { continue; }
            if (CompanionSquadTimers.TryGetValue(companion, out var timer)) { timer.Restart(wholeTime, wholeTime - timeLeft); }
        }
        AreCompanionsLoaded = true;
    }

    /// <summary>None if there is no room for it near the player.</summary>
    private Squad_Legacy? CreateCompanion(AllyScheme scheme)
    {
        var habitat = EnemySpawner_Legacy.Required.HabitatAreas.FindAll(static habitat => habitat.IsFree).Random();
        var record = EnemySpawner_Legacy.Required.SpawnSquad(scheme, habitat, forSkirmish: false);
        AllySpawnDatas.Add(record);
        var direction = Angles.FromEuler(0, Dice.Float(0, 360));
        var place = FollowedPlayer.Position + Vector3.Transform(new Vector3(0, 0, Dice.Float(0, 3)), direction);
        record.squadMembersData[0] = record.squadMembersData[0] with { position = place };
        if (!EnemySpawner_Legacy.Required.SpawnObjectIfVisible(record)) { return null; }
        // It comes as a hungry ally.
        AddCompanion(record.spawnedObject!);
        return record.spawnedObject;
    }

    private void UpdateCompanionTimers()
    {
        expired.Clear();
        foreach (var (companion, timer) in CompanionSquadTimers)
        {
            if (timer.Expired) { continue; }
            // Who learns to keep friends for longer keeps those whom it has.
            if (timer.Interval < AllyManager.Required.companionTime) { timer.Restart(AllyManager.Required.companionTime, timer.TimePassed); }
            timer.Tick(Time.Delta);
            if (timer.Expired) { expired.Add(companion); }
        }
        foreach (var companion in expired)
        {
            CompanionTimerExpired?.Invoke(this, new SquadEventArgs(companion));
        }
    }

    private void OnCompanionChangeState(Squad_Legacy squad, SquadState_Legacy.Id prevState, SquadState_Legacy.Id newState)
    {
        if (newState is not (SquadState_Legacy.Id.Disappear or SquadState_Legacy.Id.Unspawned)) { return; }
        squad.changeStateEvent -= OnCompanionChangeState;
        if (!CompanionSquadTimers.Remove(squad, out var timer)) { return; }
        AllySquads.Remove(squad);
        squad.SquadSpawnData.isCompanion = false;
        CompanionLeft?.Invoke(this, new CompanionLeftEventArgs(squad, timer));
    }

    /// <param name="squad">Who has left.</param>
    /// <param name="timer">How long it would have stayed.</param>
    public readonly record struct CompanionLeftEventArgs(Squad_Legacy squad, Timer timer);
}
