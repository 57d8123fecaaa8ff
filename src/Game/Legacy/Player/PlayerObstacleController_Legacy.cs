/// <summary>Makes creatures walk around the older generation's player.</summary>
public sealed class PlayerObstacleController_Legacy : Component, IInitializable
{
    public NavObstacle NavMeshObstacle => field ??= SceneObject.Get<NavObstacle>();

    public float ScaledNavObstacleRadius =>
        NavMeshObstacle.Radius * MathF.Max(Transform.Scale.X, MathF.Max(Transform.Scale.Y, Transform.Scale.Z));

    public void Initialize() => throw new NotImplementedException();
}
