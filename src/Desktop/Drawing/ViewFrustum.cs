using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>What a camera sees in this frame, and what is to be culled.</summary>
internal readonly struct ViewFrustum
{
    private readonly Vector4 left, right, bottom, top;

    private readonly Ground? ground;

    /// <param name="ground">What it cannot look through, if there is any.</param>
    public ViewFrustum(Camera camera, float aspect, float farthest, Ground? ground = null)
    {
        this.ground = ground;
        Position = camera.Transform.Position;
        Forward = camera.Transform.Forward;
        Subject = camera.Subject;
        SubjectReach = camera.SubjectReach;
        Opponent = camera.Opponent;
        (CutAway, InRock, IsRockThin) = (camera.CutAway, camera.InRock, camera.IsRockThin);
        Blur = camera.Blur;
        float up = camera.HalfHeight;
        float side = up * aspect;
        ToTop = camera.Transform.Up * up;
        ToRight = camera.Transform.Right * side;
        Far = MathF.Min(camera.Far, farthest);

        // The world's z goes forward and the card's clip space wants w = z, so nothing is mirrored: outer faces stay clockwise.
        var projection = new Matrix4x4
        {
            M11 = 1 / side,
            M22 = 1 / up,
            M33 = (Far + camera.Near) / (Far - camera.Near),
            M34 = 1,
            M43 = -2 * Far * camera.Near / (Far - camera.Near),
        };
        ViewProjection = camera.View * projection;

        left = Plane(Forward * side + camera.Transform.Right);
        right = Plane(Forward * side - camera.Transform.Right);
        bottom = Plane(Forward * up + camera.Transform.Up);
        top = Plane(Forward * up - camera.Transform.Up);
    }

    public Vector3 Position { get; }

    public Vector3 Forward { get; }

    /// <inheritdoc cref="Camera.Subject"/>
    public Vector3? Subject { get; }

    /// <inheritdoc cref="Camera.SubjectReach"/>
    public float SubjectReach { get; }

    /// <inheritdoc cref="Camera.Opponent"/>
    public Vector3? Opponent { get; }

    /// <inheritdoc cref="Camera.CutAway"/>
    public float CutAway { get; }

    /// <inheritdoc cref="Camera.InRock"/>
    public float InRock { get; }

    /// <inheritdoc cref="Camera.IsRockThin"/>
    public bool IsRockThin { get; }

    /// <summary>From the middle of the picture to its right edge, at distance 1.</summary>
    public Vector3 ToRight { get; }

    public Vector3 ToTop { get; }

    public float Far { get; }

    /// <inheritdoc cref="Camera.Blur"/>
    public float Blur { get; }

    public Matrix4x4 ViewProjection { get; }

    public bool Sees(in Bounds bounds)
    {
        var center = bounds.Center;
        var extents = bounds.Extents;
        float forward = Vector3.Dot(center - Position, Forward);
        float reach = Vector3.Dot(extents, Vector3.Abs(Forward));
        // What is farther away has dissolved in the distance, also at the sides, where it is not as far ahead.
        return forward + reach > 0 && DistanceTo(bounds) < Far
            && IsInside(left, center, extents) && IsInside(right, center, extents)
            && IsInside(bottom, center, extents) && IsInside(top, center, extents)
            && ground?.Hides(Position, bounds) != true;
    }

    /// <summary>How far the nearest point of a box is.</summary>
    public float DistanceTo(in Bounds bounds) => Vector3.Distance(Vector3.Clamp(Position, bounds.Min, bounds.Max), Position);

    /// <summary>How far ahead the line of sight passes what stands upright: its foot may be far below, and farther away.</summary>
    public float DepthOfUpright(Vector3 foot) => Vector3.Dot((foot - Position) with { Y = 0 }, Forward) / MathF.Max(1 - (Forward.Y * Forward.Y), 0.1f);

    /// <summary>Whether a mesh may be seen at its placement, wherever it sways to.</summary>
    public bool Sees(in Placement copy, in Bounds mesh, float swing)
    {
        var center = new Vector4(mesh.Center, 1);
        var extents = mesh.Extents;
        return IsInside(left, copy, center, extents, swing) && IsInside(right, copy, center, extents, swing)
            && IsInside(bottom, copy, center, extents, swing) && IsInside(top, copy, center, extents, swing);
    }

    private Vector4 Plane(Vector3 inwards)
    {
        inwards = Vector3.Normalize(inwards);
        return new Vector4(inwards, -Vector3.Dot(inwards, Position));
    }

    private static bool IsInside(in Vector4 plane, Vector3 center, Vector3 extents)
    {
        var inwards = new Vector3(plane.X, plane.Y, plane.Z);
        return Vector3.Dot(inwards, center) + plane.W + Vector3.Dot(Vector3.Abs(inwards), extents) > 0;
    }

    private static bool IsInside(in Vector4 plane, in Placement copy, Vector4 center, Vector3 extents, float margin)
    {
        // The plane as the mesh sees it.
        var inwards = (copy.X * plane.X) + (copy.Y * plane.Y) + (copy.Z * plane.Z);
        return Vector4.Dot(inwards, center) + plane.W + Vector3.Dot(Vector3.Abs(inwards.AsVector3()), extents) > -margin;
    }
}
