/// <summary>A place where one squad of the older generation lives. It has at least one patrol zone, on its own object or below it.</summary>
public sealed class HabitatArea_Legacy : OwnableObject<SquadSpawnData, HabitatArea_Legacy>
{
    private List<NPCPatrolZone>? _patrolZones;

    public List<NPCPatrolZone> PatrolZones => _patrolZones ??= SceneObject.FindAllInChildren<NPCPatrolZone>();

    /// <summary>The middle of all zones.</summary>
    public Vector3 Center
    {
        get
        {
            var sum = Vector3.Zero;
            foreach (var zone in PatrolZones)
            {
                sum += zone.Transform.Position;
            }
            return sum / PatrolZones.Count;
        }
    }

    public override Vector3 Position => Center;

    public Vector3 GetRandomPoint() => PatrolZones.Random()!.GetRandomPoint();
}
