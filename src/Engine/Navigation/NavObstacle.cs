namespace Shoalkin.Engine;

public enum NavObstacleShape
{
    Capsule,
    Box,
}

/// <summary>
/// A thing that may move and is in the way of agents. They steer around it; where it carves, it also takes the ground
/// below itself out of the navigation mesh, and paths lead around it.
/// </summary>
public sealed class NavObstacle : Component
{
    private const float FastestToSteerBy = 50;

    private Vector2 position;

    public NavObstacleShape Shape { get; set; }

    /// <summary>The middle, in the object's own space.</summary>
    public Vector3 Center { get; set; }

    /// <summary>Of the upright capsule, to be multiplied by the object's scale.</summary>
    public float Radius { get; set; } = 0.5f;

    /// <summary>Of the capsule from end to end, to be multiplied by the object's scale.</summary>
    public float Height { get; set; } = 2;

    /// <summary>Of the box, in the object's own space.</summary>
    public Vector3 Size { get; set; } = Vector3.One;

    public bool Carves { get; set; }

    protected override void OnEnable()
    {
        position = Level(Transform.ToWorld(Center));
        Navigation.Crowd.Add(this);
    }

    protected override void OnDisable() => Navigation.Crowd.Remove(this);

    /// <summary>What agents see of the obstacle, which moved there in the time since the last call. False if nothing is in their way.</summary>
    internal bool Follow(NavMesh mesh, float seconds, out NavBody body)
    {
        var scale = Vector3.Abs(Transform.Scale);
        var middle = Transform.ToWorld(Center);
        var now = Level(middle);
        var velocity = (now - position) / seconds;
        bool isBox = Shape == NavObstacleShape.Box;
        body = new NavBody
        {
            Position = mesh.ToGrid(middle) * mesh.CellSize,
            // What is put somewhere else does not fly there.
            Velocity = velocity.Length() < FastestToSteerBy ? velocity : default,
            Radius = isBox ? MathF.Max(Size.X * scale.X, Size.Z * scale.Z) / 2 : Radius * MathF.Max(scale.X, scale.Z),
            IsObstacle = true,
        };
        position = now;

        float ground = mesh.ToWorld(mesh.ToGrid(middle)).Y;
        float reach = (isBox ? Size.Y : Height) * scale.Y / 2;
        bool isInTheWay = middle.Y - reach < ground + mesh.Settings.AgentHeight && middle.Y + reach > ground;
        mesh.Carve(this, isInTheWay && Carves ? Hole(mesh, middle, scale) : null);
        return isInTheWay && !Carves;
    }

    private NavHole Hole(NavMesh mesh, Vector3 middle, Vector3 scale)
    {
        float margin = mesh.Settings.AgentRadius;
        if (Shape == NavObstacleShape.Capsule)
        {
            return new NavHole(mesh.ToGrid(middle), Vector2.UnitX, Vector2.Zero, ((Radius * MathF.Max(scale.X, scale.Z)) + margin) / mesh.CellSize);
        }
        var right = Transform.Right;
        var along = new Vector2(right.X, right.Z);
        along = along == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(along);
        return new NavHole(mesh.ToGrid(middle), along, new Vector2(Size.X * scale.X, Size.Z * scale.Z) / 2 / mesh.CellSize, margin / mesh.CellSize);
    }

    private static Vector2 Level(Vector3 point) => new(point.X, point.Z);
}
