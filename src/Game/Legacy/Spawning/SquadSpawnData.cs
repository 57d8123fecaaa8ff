using Shoalkin.Engine.Graphics;

/// <summary>What is known of a squad of the older generation, also while nobody is near enough to see it.</summary>
public sealed class SquadSpawnData : SpawnObjectData<Squad_Legacy>, IMapObject
{
    /// <summary>None for those who live nowhere.</summary>
    public HabitatArea_Legacy? habitat;

    public List<NPCSpawnData> squadMembersData = [];

    /// <summary>How the squad was made up: schemes and how often each member is reinforced. None for allies.</summary>
    public List<(EnemyScheme scheme, int reinforce)>? combination;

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

    public float Might => isAlly ? EnemySpawner_Legacy.GetMight(allyScheme!.Archetype, 0) : EnemySpawner_Legacy.Instance.GetMight(combination!);

    public bool IsBossSquad => Has(EnemyRank.Boss);

    public bool IsConvoySquad => Has(EnemyRank.Convoy) && !IsBossSquad;

    public bool IsMinibossSquad => Has(EnemyRank.MiniBoss);

    public bool IsBossAlive => IsBossSquad && squadMembersData.Exists(static member => member.enemyScheme?.rank == EnemyRank.Boss);

    /// <summary>Its first member of a rank, or its first member; none if all have died.</summary>
    public Vector3? FindPlace(EnemyRank? rank = null)
    {
        if (!spawnedObject.Exists())
        {
            int index = squadMembersData.FindIndex(member => rank is null || member.enemyScheme?.rank == rank);
            return index < 0 ? null : squadMembersData[index].position;
        }
        return spawnedObject.AliveMembers.Find(member => rank is null || member.Rank == rank)?.Transform.Position;
    }

    public override bool CheckVisibility() => throw new NotImplementedException();

    public override void FillPositions(List<Vector3> positions) => throw new NotImplementedException();

    public Vector3 GetWorldPosition() => throw new NotImplementedException();

    private bool Has(EnemyRank rank) => !isAlly && combination is not null && combination.Exists(member => member.scheme.rank == rank);

    /// <summary>What is known of one member.</summary>
    public record struct NPCSpawnData(EnemyScheme? enemyScheme, Vector3 position)
    {
        public Guid guid;
        public AllyScheme? allyScheme;
        public int reinforce;
        public Quaternion rotation = Quaternion.Identity;

        /// <summary>Where it was going.</summary>
        public Vector3 pathEndPosition = position;

        public float curHealth;

        /// <summary>None where its kind's will do.</summary>
        public Material? material;

        public readonly float MaxHealth => enemyScheme?.GetMaxHealth(reinforce) ?? allyScheme!.MaxHealth;
    }
}
