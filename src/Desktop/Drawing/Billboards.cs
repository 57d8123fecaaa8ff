using System.Runtime.InteropServices;
using Raylib_cs;
using Shoalkin.Engine.Graphics;
using Color = Shoalkin.Engine.Color;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Flat shapes that turn to the eye, made anew in every frame: particles, trails and lines.</summary>
internal sealed unsafe class Billboards : IDisposable
{
    /// <summary>A particle fades from so many times its own width on, and from so many metres at most: sparks before the eye would hide the player.</summary>
    private const float ClearWidths = 4, ClearDistance = 3.5f;

    private readonly StreamBuffer<Vertex> corners = new();
    private readonly uint array = DynamicVertexArray.Load();

    /// <summary>Changes nothing, for they stand in the world already. Meshes have one, too, so that both can share their shaders.</summary>
    private readonly uint placement = LoadPlacement();

    public int Count => corners.Items.Count;

    public void Clear()
    {
        corners.Items.Clear();
        // A triangle without a size.
        var nothing = new Vertex { Weights = new FourBytes(255, 0, 0, 0) };
        corners.Items.AddRange([nothing, nothing, nothing]);
    }

    public void Add(ParticleSystem system, in ViewFrustum eye)
    {
        var right = system.IsLevel ? Vector3.UnitX : Vector3.Normalize(eye.ToRight);
        var up = system.IsLevel ? Vector3.UnitZ : Vector3.Normalize(eye.ToTop);
        var toWorld = system.IsInWorld ? Matrix4x4.Identity : system.Matrix;
        float scale = system.IsInWorld ? 1 : system.Transform.Scale.X;
        foreach (ref readonly var particle in system.Particles)
        {
            var (size, color) = system.LookOf(particle);
            var middle = Vector3.Transform(particle.Position, toWorld);
            size *= scale / 2;
            float clear = MathF.Min(size * 2 * ClearWidths, ClearDistance);
            if (!system.IsLevel) { color = color.WithAlpha(color.A * Math.Clamp((Vector3.Distance(middle, eye.Position) / clear * 1.5f) - 0.5f, 0, 1)); }
            var (sin, cos) = MathF.SinCos(particle.Rotation * Angles.ToRadians);
            var side = ((right * cos) + (up * sin)) * size;
            var top = ((up * cos) - (right * sin)) * size;
            if (system.Stretch > 0)
            {
                var motion = Vector3.TransformNormal(particle.Velocity, toWorld) * (system.Stretch / 2);
                var across = Vector3.Cross(motion, middle - eye.Position);
                if (across.LengthSquared() > 1e-12f)
                {
                    side = Vector3.Normalize(across) * size;
                    top = motion + (Vector3.Normalize(motion) * size);
                }
            }
            AddQuad(middle - side - top, middle - side + top, middle + side + top, middle + side - top, 0, 1, color, color);
        }
    }

    public void Add(RibbonRenderer ribbon, in ViewFrustum eye)
    {
        int points = ribbon.PointCount;
        if (points < 2) { return; }
        var lastLeft = Vector3.Zero;
        var lastRight = Vector3.Zero;
        var lastColor = default(FourBytes);
        for (int i = 0; i < points; i++)
        {
            var point = ribbon.WorldPoint(i);
            var along = ribbon.WorldPoint(Math.Min(i + 1, points - 1)) - ribbon.WorldPoint(Math.Max(i - 1, 0));
            var across = Vector3.Cross(along, point - eye.Position);
            float share = i / (float)(points - 1);
            float width = (ribbon.StartWidth + ((ribbon.EndWidth - ribbon.StartWidth) * share)) * ribbon.WidthMultiplier / 2;
            var side = across.LengthSquared() > 1e-12f ? Vector3.Normalize(across) * width : Vector3.Zero;
            var color = (FourBytes)Color.Lerp(ribbon.StartColor, ribbon.EndColor, share);
            if (i > 0)
            {
                AddQuad(lastLeft, point - side, point + side, lastRight, (i - 1) / (float)(points - 1), share, lastColor, color);
            }
            (lastLeft, lastRight, lastColor) = (point - side, point + side, color);
        }
    }

    public void Upload()
    {
        corners.Upload();
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(corners.Id);
        GpuMesh.DescribeVertex();
        GpuMesh.UsePlacements(placement, 0);
    }

    public void Draw(int first, int count)
    {
        Rlgl.EnableVertexArray(array);
        // Not the drawing of copies, though there is a placement: Raylib leaves out its first number and always begins with the first corner.
        Rlgl.DrawVertexArray(first, count);
    }

    /// <summary>Lets the card make ready for whatever will be drawn in the same way.</summary>
    public void DrawNothing() => Draw(0, 3);

    public void Dispose()
    {
        corners.Dispose();
        Rlgl.UnloadVertexBuffer(placement);
        Rlgl.UnloadVertexArray(array);
    }

    private static uint LoadPlacement()
    {
        var placement = new Placement(Matrix4x4.Identity);
        return Rlgl.LoadVertexBuffer(&placement, sizeof(Placement), false);
    }

    /// <summary>Corners go round clockwise; <paramref name="from"/> and <paramref name="to"/> are the picture's places along the way from the first to the second.</summary>
    private void AddQuad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float from, float to, FourBytes fromColor, FourBytes toColor)
    {
        int first = corners.Items.Count;
        CollectionsMarshal.SetCount(corners.Items, first + 6);
        var quad = CollectionsMarshal.AsSpan(corners.Items)[first..];
        quad[0] = quad[3] = Corner(a, new Vector2(0, from), fromColor);
        quad[1] = Corner(b, new Vector2(0, to), toColor);
        quad[2] = quad[4] = Corner(c, new Vector2(1, to), toColor);
        quad[5] = Corner(d, new Vector2(1, from), fromColor);
    }

    private static Vertex Corner(Vector3 place, Vector2 picture, FourBytes color) =>
        new() { Position = place, TextureCoordinate = picture, Normal = Vector3.UnitY, Color = color };
}
