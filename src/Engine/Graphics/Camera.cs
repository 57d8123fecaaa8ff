namespace Shoalkin.Engine.Graphics;

/// <summary>An eye in the world, looking along its object's forward axis.</summary>
public sealed class Camera : Component
{
    private static readonly ActiveList<Camera> active = new();

    /// <summary>The one whose picture is shown: enabled, active, and in the active scene if that has one. Null when all are off.</summary>
    public static Camera? Main => active.Current;

    /// <summary>From the lower to the upper edge of the picture, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>Half the height of the picture at distance 1.</summary>
    public float HalfHeight => MathF.Tan(FieldOfView / 2 * Angles.ToRadians);

    /// <summary>Metres that are hardly seen at distance 1: a dot in a small window.</summary>
    public float Blur => HalfHeight * 2 / 720;

    /// <summary>What is nearer than this is not drawn.</summary>
    public float Near { get; set; } = 0.2f;

    public float Far { get; set; } = 300;

    /// <summary>The place that must stay in sight: plants before it fade.</summary>
    public Vector3? Subject { get; set; }

    /// <summary>How far the subject reaches to either side in the picture, metres.</summary>
    public float SubjectReach { get; set; } = 0.4f;

    /// <summary>Whoever the subject fights must stay in sight, too.</summary>
    public Vector3? Opponent { get; set; }

    /// <summary>Rock nearer than this gives way where it hides the subject or its opponent. Metres along the line of sight.</summary>
    public float CutAway { get; set; }

    /// <summary>How much the eye is within rock, which covers all but the way out, 0..1.</summary>
    public float InRock { get; set; }

    /// <summary>That rock is a column or a boulder: one sees past it, and nothing of it.</summary>
    public bool IsRockThin { get; set; }

    /// <summary>From the world into the camera's own space: x right, y up, z forward.</summary>
    public Matrix4x4 View
    {
        get
        {
            var toCamera = Quaternion.Inverse(Transform.Rotation);
            return Matrix4x4.CreateTranslation(-Transform.Position) * Matrix4x4.CreateFromQuaternion(toCamera);
        }
    }

    /// <summary>
    /// The place of a point on the screen in pixels from the lower left, with its distance along the line of sight as z.
    /// A point behind the camera has a negative distance and comes out mirrored through the middle of the screen.
    /// </summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var seen = Vector3.Transform(point - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        float depth = MathF.Abs(seen.Z) < 1e-6f ? MathF.CopySign(1e-6f, seen.Z) : seen.Z;
        float pixels = Screen.Height / (2 * HalfHeight) / depth;
        return new Vector3((Screen.Width / 2f) + (seen.X * pixels), (Screen.Height / 2f) + (seen.Y * pixels), seen.Z);
    }

    /// <summary>The line of sight through a pixel, as a starting point and a direction of length 1.</summary>
    public (Vector3 Origin, Vector3 Direction) ScreenToRay(Vector2 pixel)
    {
        float scale = 2 * HalfHeight / Screen.Height;
        var direction = new Vector3((pixel.X - (Screen.Width / 2f)) * scale, (pixel.Y - (Screen.Height / 2f)) * scale, 1);
        return (Transform.Position, Vector3.Normalize(Vector3.Transform(direction, Transform.Rotation)));
    }

    protected override void OnEnable() => active.Add(this);

    protected override void OnDisable() => active.Remove(this);
}
