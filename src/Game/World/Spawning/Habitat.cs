/// <summary>A place where one squad lives. It has at least one patrol zone, on its own object or below it.</summary>
/// <param name="countsInactiveZones">Zones that are switched off belong to it, too.</param>
public abstract class Habitat<TOwner, TPoint>(bool countsInactiveZones) : OwnableObject<TOwner, TPoint>
    where TOwner : class
    where TPoint : Habitat<TOwner, TPoint>
{
    private List<NPCPatrolZone>? _patrolZones;

    public List<NPCPatrolZone> PatrolZones => _patrolZones ??= SceneObject.FindAllInChildren<NPCPatrolZone>(inactive: countsInactiveZones);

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
