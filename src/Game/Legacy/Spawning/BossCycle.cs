using static EnemySpawner_Legacy;

/// <summary>
/// The bosses of the older generation, one after another. Each but the last escapes when it has had enough, and the next one
/// comes by the clock on the player's wall, also while the game is closed. Meanwhile its convoy is made up to strength.
/// </summary>
public sealed class BossCycle(EnemySpawner_Legacy spawner, SquadRecords records, SquadComposer_Legacy composer)
{
    private readonly Timer convoyRespawnTimer = new(spawner.convoyRespawnCooldown, Timer.StartState.Full);

    /// <summary>Whom the present boss came with, also after they have fallen.</summary>
    private List<(EnemyScheme scheme, int reinforce)> convoyCombination = [];

    public event Action? PhaseChanged;

    /// <summary>The last of them is dead.</summary>
    public event Action? Died;

    public BossPhase Phase { get; private set; }

    private static EnemyManager_Legacy Saved => EnemyManager_Legacy.Required;

    private bool CanSpawn =>
        !spawner.IsBossDefeated
        && !spawner.IsBossSpawned
        && DateTime.Now > Saved.bossRespawnTime
        && spawner.ConvoySquadSpawnData is not { IsObjectSpawned: true }
        && HasPlaceForBoss;

    private bool NeedsConvoyMember => spawner.IsBossSpawned && (spawner.ConvoySquadSpawnData?.squadMembersData.Count ?? 0) < convoyCombination.Count;

    private static bool HasPlaceForBoss => BossSpawnPoint.Instances.Count > 0 && FindScheme(EnemyRank.Boss) is not null;

    /// <summary>Nobody may see where a boss comes from.</summary>
    private static bool IsSpawnPointVisible
    {
        get
        {
            if (CameraUtils.MainCamera is not { } camera) { return false; }
            // However far one sees, creatures are only shown near by.
            float range = Math.Min(camera.Find<PlayerCamera>()?.ViewDistance ?? float.MaxValue, NPCManager_Legacy.Required.GraphicRange);
            return ((BossSpawnPoint.Instances[0].Position - camera.Transform.Position) with { Y = 0 }).IsShorter(range);
        }
    }

    private static EnemyScheme? FindScheme(EnemyRank rank) => EnemyManager_Legacy.Required.Schemes.Find(scheme => scheme.rank == rank);

    public void UpdatePhase()
    {
        var phase = FindPhase();
        if (phase == Phase) { return; }
        Phase = phase;
        PhaseChanged?.Invoke();
    }

    /// <summary>To be called every frame.</summary>
    public void Update(float deltaTime)
    {
        ShortenWait();
        if (CanSpawn && !IsSpawnPointVisible) { SpawnBoss(); }
        if (NeedsConvoyMember)
        {
            if (!PlayerSpawner_Legacy.Player!.DamageDealer.IsInCombat) { convoyRespawnTimer.Tick(deltaTime); }
            bool isSeen = spawner.BossSquad is not null || spawner.ConvoySquadSpawnData is { IsObjectSpawned: true };
            if (convoyRespawnTimer.Expired && !isSeen) { RespawnConvoyMember(); }
        }
        // The game may have been closed while it died.
        if (!Saved.bossDeathRegistered && spawner.IsBossDefeated && !spawner.IsBossSpawned) { RegisterDeath(); }
    }

    public void SpawnBossIfDue()
    {
        if (CanSpawn) { SpawnBoss(); }
    }

    public void OnBossInjured() => Saved.bossInjureRegistered = false;

    /// <summary>To be called when a boss may have left.</summary>
    public void RegisterInjury()
    {
        if (Saved.bossInjureRegistered || spawner.IsBossSpawned) { return; }
        spawner.CurBossNumber++;
        Saved.bossRespawnTime = DateTime.Now.AddMinutes(spawner.BossCooldown);
        Saved.bossInjureRegistered = true;
    }

    public void RegisterDeath()
    {
        Saved.bossDeathRegistered = true;
        Saved.curMinibossLimit += spawner.minibossExtraEndGame;
        UpdatePhase();
        Died?.Invoke();
    }

    public void OnPlayerLevelChanged()
    {
        ShortenWait();
        UpdatePhase();
    }

    /// <summary>For trying things out: another boss takes the place of the present one, or the remains of the last.</summary>
    public void GoTo(int number)
    {
        int before = spawner.CurBossNumber;
        if (spawner.BossSquadSpawnData is { } boss) { spawner.Destroy(boss); }
        spawner.CurBossNumber = Math.Max(number, 1);
        if (spawner.IsBossDefeated)
        {
            if (spawner.ConvoySquadSpawnData is { } convoy) { spawner.Destroy(convoy); }
            UpdatePhase();
            if (number > before && before <= spawner.bossCount) { LeaveBody(null); }
            return;
        }
        Saved.bossRespawnTime = DateTime.Now;
        UpdatePhase();
        if (!HasPlaceForBoss) { return; }
        SpawnBoss();
        spawner.SpawnObjectIfVisible(spawner.BossSquadSpawnData!);
        if (spawner.ConvoySquadSpawnData is { } newConvoy) { spawner.SpawnObjectIfVisible(newConvoy); }
    }

    /// <summary>What stays of the last boss, until there is a boss again.</summary>
    /// <param name="boss">Without one its remains lie where it should have gone.</param>
    public void LeaveBody(NPC_Legacy? boss)
    {
        var place = boss?.Transform ?? (BossDeathPoint.Instances is [var point, ..] ? point.Transform : null);
        if (spawner.bossDeadBodyTemplate is null || place is null || FindScheme(EnemyRank.Boss) is not { } scheme) { return; }
        spawner.Make(spawner.bossDeadBodyTemplate, place.Position, place.Rotation).Get<BossDeadBody>().Setup(scheme);
    }

    /// <summary>A player who has grown waits less long, and nobody waits for a clock that has been set back.</summary>
    private void ShortenWait()
    {
        if (spawner.BossCooldown < spawner.BossRespawnTimeLeftMins) { Saved.bossRespawnTime = DateTime.Now.AddMinutes(spawner.BossCooldown); }
    }

    private BossPhase FindPhase()
    {
        if (!spawner.IsBossSpawned) { return spawner.IsBossDefeated ? BossPhase.Defeated : BossPhase.WaitRespawn; }
        if (spawner.IsBossBlocked) { return BossPhase.Blocked; }
        bool isDead = spawner.IsBossDefeated && spawner.Boss is not { DamageTaker.CurHealth: > 0 };
        return isDead ? BossPhase.Defeated : BossPhase.Available;
    }

    private void SpawnBoss()
    {
        if (spawner.ConvoySquadSpawnData is { } oldConvoy) { spawner.Destroy(oldConvoy); }
        var combination = Combine();
        var point = BossSpawnPoint.Instances[0];
        var boss = spawner.TakeRecord();
        boss.combination = combination;
        records.AddEnemy(boss, combination[0].scheme, combination[0].reinforce, FindGround(point.Position), Angles.FromEuler(0, point.Transform.Yaw));
        convoyCombination = combination.GetRange(1, combination.Count - 1);
        spawner.OnBossRecordMade(boss);
        SpawnConvoy(convoyCombination.Count);
        UpdatePhase();
    }

    /// <summary>The boss and its convoy, stronger each time.</summary>
    private List<(EnemyScheme scheme, int reinforce)> Combine()
    {
        float progress = spawner.BossProgress;
        float might = float.Lerp(spawner.bossSquadMinMight, spawner.bossSquadMaxMight, progress) + (progress.NearlyEqual(1) ? spawner.bossSquadLastAddMight : 0);
        float low = Math.Max(might - (spawner.bossMightRangeWidth / 2), 0);
        float high = might + (spawner.bossMightRangeWidth / 2);

        var scheme = FindScheme(EnemyRank.Boss)!;
        int limit = composer.GetReinforceLimit(EnemyRank.Boss);
        int reinforce = 0;
        while (reinforce < limit && (spawner.bossForceReinforce || GetMight(scheme.Archetype, reinforce + 1) < high)) { reinforce++; }
        return composer.CombineLed(scheme, reinforce, low, high);
    }

    private void SpawnConvoy(int count)
    {
        if (count == 0) { return; }
        var convoy = spawner.TakeRecord();
        convoy.combination = convoyCombination;
        for (int i = 0; i < count; i++)
        {
            AddToConvoy(convoy, convoyCombination[i]);
        }
        spawner.OnConvoyRecordMade(convoy);
    }

    private void AddToConvoy(SquadSpawnData convoy, (EnemyScheme scheme, int reinforce) member)
    {
        var (position, rotation) = BossSpawnPoint.Instances[0].GetConvoyPoint(convoy.squadMembersData.Count);
        records.AddEnemy(convoy, member.scheme, member.reinforce, FindGround(position), rotation);
    }

    /// <summary>One who has fallen is replaced. It appears when the convoy is next seen.</summary>
    private void RespawnConvoyMember()
    {
        convoyRespawnTimer.Restart();
        if (spawner.ConvoySquadSpawnData is not { } convoy)
        {
            SpawnConvoy(1);
            return;
        }
        var missing = new List<(EnemyScheme scheme, int reinforce)>(convoyCombination);
        foreach (var member in convoy.squadMembersData)
        {
            missing.Remove((member.enemyScheme!, member.reinforce));
        }
        AddToConvoy(convoy, missing.Random());
    }

    private static Vector3 FindGround(Vector3 place) =>
        NavMeshUtils.SamplePositionIterative(place, out var ground, 1, 20, 4, NPCManager_Legacy.Required.GroundNavArea) ? ground.Position : place;
}
