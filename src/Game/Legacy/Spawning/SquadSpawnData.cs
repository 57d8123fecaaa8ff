using Shoalkin.Engine.Graphics;

/// <summary>What is known of a squad of the older generation, also while nobody is near enough to see it.</summary>
public sealed class SquadSpawnData : SpawnObjectData<Squad_Legacy>, IMapObject
{
    /// <summary>None for those who live nowhere.</summary>
    public HabitatArea_Legacy? habitat;

    public List<NPCSpawnData> squadMembersData = [];

    /// <summary>How the squad was made up: schemes and how often each member is reinforced. None for allies.</summary>
    public List<(EnemyScheme scheme, int reinforce)>? combination;

    /// <summary>What new squads were worth at least when it came.</summary>
    public float leastMight;

    /// <summary>What kind of allies they are, if they are.</summary>
    public AllyScheme? allyScheme;

    /// <summary>Game time since when nobody has seen it.</summary>
    public float unspawnTime;

    /// <summary>It is not to come back.</summary>
    public bool needDestroy;

    /// <summary>It waits for the player's help in a fight, or fights one who does.</summary>
    public bool isSpawnedForSkirmish;

    /// <summary>The fight has begun.</summary>
    public bool isSkirmish;

    /// <summary>The other side.</summary>
    public SquadSpawnData? skirmishTarget;

    /// <summary>How often it has begun to fight.</summary>
    public int fightsCount;

    public bool isAlly;

    public bool isCompanion;

    public float Might => isAlly ? EnemySpawner_Legacy.GetMight(allyScheme!.Archetype, 0) : EnemySpawner_Legacy.Required.GetMight(combination!);

    public bool IsBossSquad => Has(EnemyRank.Boss);

    public bool IsConvoySquad => Has(EnemyRank.Convoy) && !IsBossSquad;

    public bool IsMinibossSquad => Has(EnemyRank.MiniBoss);

    /// <summary>Enemies among whom nobody is special. Those of a skirmish do not count as such.</summary>
    public bool IsSimple => !isAlly && !isSpawnedForSkirmish && combination is not null && combination.TrueForAll(static member => member.scheme.rank == EnemyRank.Simple);

    /// <summary>None of its members is a match for the player.</summary>
    public bool IsOutgrown => combination is not null && combination.TrueForAll(static member => member.scheme.IsPrey(member.reinforce));

    /// <summary>The player cannot surprise it: it has noticed the player, or fights already.</summary>
    public bool IsOnGuard => isSkirmish || spawnedObject.OrNull() is { IsOnGuard: true };

    /// <summary>It stays when all others are replaced around the player: a friend, or whom the running quest leads to, and whoever fights that.</summary>
    public bool IsKept => isCompanion || Quest_Legacy.IsGoal(this) || (isSkirmish && skirmishTarget is { } other && Quest_Legacy.IsGoal(other));

    /// <summary>How many are left of it.</summary>
    public int Count => spawnedObject.Exists() ? spawnedObject.AliveMembers.Count : squadMembersData.Count;

    /// <summary>What it was before does not matter any more.</summary>
    public void Reset()
    {
        squadMembersData.Clear();
        (habitat, combination, allyScheme, skirmishTarget) = (null, null, null, null);
        (needDestroy, isSpawnedForSkirmish, isSkirmish, isAlly, isCompanion) = (false, false, false, false, false);
        (unspawnTime, fightsCount) = (Time.Now, 0);
    }

    /// <summary>Its first member of a rank, or its first member; none if all have died.</summary>
    public Vector3? FindPlace(EnemyRank? rank = null)
    {
        // Panels ask in every frame, which a search with a condition of its own would pay with memory.
        if (spawnedObject.Exists())
        {
            foreach (var member in spawnedObject.AliveMembers)
            {
                if (rank is null || member.Rank == rank) { return member.Transform.Position; }
            }
            return null;
        }
        foreach (var member in squadMembersData)
        {
            if (rank is null || member.enemyScheme?.rank == rank) { return member.position; }
        }
        return null;
    }

    /// <summary>The kind of an enemy that is left of it, and of whom something is so.</summary>
    public EnemyScheme? FindEnemy(Func<EnemyScheme, int, bool> isMeant)
    {
        if (spawnedObject.Exists())
        {
            foreach (var member in spawnedObject.AliveMembers)
            {
                if (member.EnemyScheme is { } kind && isMeant(kind, member.Reinforce)) { return kind; }
            }
            return null;
        }
        foreach (var member in squadMembersData)
        {
            if (member.enemyScheme is { } kind && isMeant(kind, member.reinforce)) { return kind; }
        }
        return null;
    }

    /// <summary>Whoever is in the world knows itself whether it is seen. Both sides of a skirmish come and go together.</summary>
    public override bool CheckVisibility()
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { return false; }
        if (spawnedObject is { IsCompanion: true }) { return true; }
        if (!isSkirmish || skirmishTarget is null) { return spawnedObject is { } squad ? IsShown(squad) : IsInSight(); }
        bool isFightShown = spawnedObject is { } one && skirmishTarget.spawnedObject is { } other && (IsShown(one) || IsShown(other));
        return isFightShown || IsInSight() || skirmishTarget.IsInSight();

        static bool IsShown(Squad_Legacy squad) => squad.GraphicSwitcher is { CurIsVisible: true } or { TargetIsVisible: true };
    }

    public override void FillPositions(List<Vector3> positions)
    {
        AddPositions(this);
        if (isSkirmish && skirmishTarget is not null) { AddPositions(skirmishTarget); }

        void AddPositions(SquadSpawnData squad)
        {
            foreach (var member in squad.squadMembersData)
            {
                positions.Add(member.position);
            }
        }
    }

    public Vector3 GetWorldPosition() => FindPlace(EnemyRank.MiniBoss) ?? FindPlace(EnemyRank.Boss) ?? FindPlace() ?? default;

    private bool Has(EnemyRank rank)
    {
        if (isAlly || combination is null) { return false; }
        foreach (var (scheme, _) in combination)
        {
            if (scheme.rank == rank) { return true; }
        }
        return false;
    }

    /// <summary>The member nearest to the camera is what the squad will be seen by. That is asked from the player, who stands before the camera.</summary>
    private bool IsInSight()
    {
        var camera = CameraUtils.MainCamera?.Transform.Position ?? default;
        float nearest = float.MaxValue;
        var place = Vector3.Zero;
        foreach (var member in squadMembersData)
        {
            float distance = Vector3.DistanceSquared(member.position, camera);
            if (distance < nearest) { (nearest, place) = (distance, member.position); }
        }
        float range = NPCManager_Legacy.Required.GraphicRange;
        return nearest < range * range && (place - FollowedPlayer.Position).IsShorter(range);
    }

    /// <summary>What is known of one member.</summary>
    public record struct NPCSpawnData(EnemyScheme? enemyScheme, Vector3 position)
    {
        public Guid guid;
        public AllyScheme? allyScheme;
        public int reinforce;
        public Quaternion rotation = Quaternion.Identity;

        public float curHealth;

        /// <summary>None where its kind's will do.</summary>
        public Material? material;

        public readonly float MaxHealth => enemyScheme?.GetMaxHealth(reinforce) ?? allyScheme!.MaxHealth;
    }
}
