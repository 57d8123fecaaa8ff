/// <summary>How much room a body takes.</summary>
public sealed class NavigationModel
{
    /// <summary>The distance that path-following agents keep from it.</summary>
    public float avoidanceRadius = 1;

    public float colliderRadius = 1;

    public float NavObstacleRadius => Math.Max(avoidanceRadius, colliderRadius);
}
