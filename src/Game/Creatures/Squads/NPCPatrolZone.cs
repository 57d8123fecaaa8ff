/// <summary>A box in which a squad roams: where its object stands, turned and scaled as that is.</summary>
public sealed class NPCPatrolZone : Component
{
    /// <summary>Before it is turned.</summary>
    public Bounds Box => new(Transform.Position, Transform.Scale);

    public Vector3 GetRandomPoint() => BoundsUtils.RandomPoint(Box, Transform.Rotation);
}
