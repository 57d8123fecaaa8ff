/// <summary>What is known of a squad of the older generation, also while nobody is near enough to see it.</summary>
public sealed class SquadSpawnData
{
    /// <summary>The squad, while it is in the world.</summary>
    public Squad_Legacy? spawnedObject;

    public List<Member> squadMembersData = [];

    /// <summary>What kind of allies they are, if they are.</summary>
    public AllyScheme? allyScheme;

    /// <summary>It waits for the player's help in a fight.</summary>
    public bool isSpawnedForSkirmish;

    /// <summary>The fight has begun.</summary>
    public bool isSkirmish;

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

    public readonly record struct Member(EnemyScheme? enemyScheme, Vector3 position);
}
