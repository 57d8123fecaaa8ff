using System.Runtime.InteropServices;
using Raylib_cs;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>A soft dark spot on the map under something.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct Blob(Vector2 Middle, Vector2 Side, Vector2 Length, float Darkness);

/// <summary>
/// A map of the ground around the eye with a soft shadow under everything that swims or stands there. One small
/// picture seen from above costs far less than true shadows, and in hazy water nobody misses their edges.
/// </summary>
internal sealed unsafe class BlobShadows(FullScreenPass fullScreen) : IDisposable
{
    private const int Pixels = 256;
    private const float Side = 56;
    private const float PixelSize = Side / Pixels;

    /// <summary>Pixels that the map of what never moves has more on each side: so many the eye can go before it is painted anew.</summary>
    private const int Margin = 32;

    /// <summary>Metres from which one sees whether an animal stands or hovers.</summary>
    private const float FeetSeen = 20;

    private readonly ShaderProgram shader = new("blob.vert", "blob.frag");
    private readonly ShaderProgram partShader = new("screen.vert", "part.frag");
    private readonly DoubleBufferedTarget map = new(Pixels, Pixels, isSmooth: false);
    private readonly RenderTarget stillMap = new(Pixels + (Margin * 2), Pixels + (Margin * 2));
    private readonly StreamBuffer<Blob> blobs = new();
    private readonly uint array = DynamicVertexArray.Load();
    private Vector2 middle = new(float.MaxValue);
    private Vector2 shownMiddle = new(float.MaxValue);
    private Vector2 stillMiddle = new(float.MaxValue);
    private int stillCount;

    public uint Texture => map.Texture;

    /// <summary>From the world's x and z to the middles of the map's pixels: scale, then offset.</summary>
    public Vector3 Frame
    {
        get
        {
            var corner = new Vector2((Pixels - 1) / 2f) - (shownMiddle / PixelSize);
            return new Vector3(1 / PixelSize, corner.X, corner.Y);
        }
    }

    /// <summary>Takes over what was painted.</summary>
    public void Show()
    {
        map.Show();
        shownMiddle = middle;
    }

    /// <summary>Paints the map for the next frame, or for this one, if the eye has jumped to where the last one does not reach.</summary>
    public void Paint(in ViewFrustum eye, Vector3 sunDirection, RenderQueue queue)
    {
        // Whole pixels, so that the spots do not tremble when the eye moves.
        var ahead = Vector3.Normalize(eye.Forward with { Y = 0.001f }) * (Side * 0.4f);
        middle = new Vector2(MathF.Round((eye.Position.X + ahead.X) / PixelSize), MathF.Round((eye.Position.Z + ahead.Z) / PixelSize)) * PixelSize;
        PaintStill(queue);

        blobs.Items.Clear();
        if (Terrain.Active.Current is { } ground)
        {
            foreach (var renderer in Renderer.Active)
            {
                if (renderer is MeshRenderer { Mesh: not null } && HasShadow(renderer)) { Add(renderer, ground, sunDirection); }
            }
            foreach (var body in queue.Bodies)
            {
                if (HasShadow(body.Renderer) && Vector3.DistanceSquared(body.Renderer.WorldBounds.Center, eye.Position) < FeetSeen * FeetSeen) { AddFeet(body.Renderer, ground, sunDirection); }
            }
        }
        map.Begin();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        partShader.Use();
        partShader.Set("source", 0, stillMap.Texture);
        partShader.Set("corner", ((middle - stillMiddle) / PixelSize) + new Vector2(Margin));
        fullScreen.Draw();
        DrawBlobs(FrameOf(Side, middle));
        if (Vector2.Distance(middle, shownMiddle) > Side / 4) { Show(); }
    }

    public void Dispose()
    {
        shader.Dispose();
        partShader.Dispose();
        map.Dispose();
        stillMap.Dispose();
        blobs.Dispose();
        Rlgl.UnloadVertexArray(array);
    }

    private static Vector4 FrameOf(float side, Vector2 middle) => new(1 / side, 0.5f - (middle.X / side), 0.5f - (middle.Y / side), PixelSize * 1.5f);

    private static bool HasShadow(Renderer renderer) => renderer is { HasShadow: true, Material: { Shading: Shading.Lit, IsTransparent: false } };

    /// <summary>Plants are many and stay where they are: theirs is a map of its own, which is good for some metres.</summary>
    private void PaintStill(RenderQueue queue)
    {
        int count = 0;
        foreach (var renderer in Renderer.Active)
        {
            if (renderer is ScatterRenderer scatter && HasShadow(scatter)) { count += scatter.Places.Length; }
        }
        var way = Vector2.Abs(middle - stillMiddle);
        if (MathF.Max(way.X, way.Y) <= Margin * PixelSize && count == stillCount) { return; }
        (stillMiddle, stillCount) = (middle, count);

        blobs.Items.Clear();
        foreach (var renderer in Renderer.Active)
        {
            if (renderer is ScatterRenderer scatter && HasShadow(scatter)) { queue.GridOf(scatter).AddShadows(middle, (Side / 2) + (Margin * PixelSize), blobs.Items); }
        }
        stillMap.Begin();
        Rlgl.ClearColor(255, 255, 255, 255);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        DrawBlobs(FrameOf(Side + (Margin * 2 * PixelSize), middle));
    }

    private void DrawBlobs(Vector4 frame)
    {
        if (blobs.Items.Count > 0)
        {
            blobs.Upload();
            Blending.Begin(Rlgl.ZERO, Rlgl.ONE_MINUS_SRC_COLOR);
            shader.Use();
            shader.Set("frame", frame);
            Rlgl.EnableVertexArray(array);
            Rlgl.EnableVertexBuffer(blobs.Id);
            Attribute(0, 4, 0);
            Attribute(1, 3, sizeof(Vector4));
            Rlgl.DrawVertexArrayInstanced(0, 6, blobs.Items.Count);
            Rlgl.DisableColorBlend();
        }
        Rlgl.EnableDepthTest();
    }

    private void Add(Renderer renderer, Terrain ground, Vector3 sunDirection)
    {
        var bounds = renderer.WorldBounds;
        var center = bounds.Center;
        if (MathF.Max(MathF.Abs(center.X - middle.X), MathF.Abs(center.Z - middle.Y)) > Side / 2) { return; }

        float height = MathF.Max(center.Y - ground.HeightAt(center), 0);
        float darkness = 0.85f * (1 - (height / 14));
        if (darkness <= 0) { return; }
        var toWorld = renderer.Matrix;
        var extents = renderer.LocalBounds.Extents;
        var side = new Vector2(toWorld.M11, toWorld.M13) * extents.X;
        var length = new Vector2(toWorld.M31, toWorld.M33) * extents.Z;
        float blur = 1.15f + (height * 0.08f);
        var shift = new Vector2(sunDirection.X, sunDirection.Z) * (height / -sunDirection.Y);
        blobs.Items.Add(new Blob(new Vector2(center.X, center.Z) + shift, side * blur, length * blur, darkness));
    }

    /// <summary>A leg's shadow begins at its foot and leads to that of the body.</summary>
    private void AddFeet(SkinnedMeshRenderer body, Terrain ground, Vector3 sunDirection)
    {
        if (body.Feet.Length == 0) { return; }
        var toWorld = body.Matrix;
        var bones = body.BoneMatrices;
        float size = body.LocalBounds.Extents.Y * toWorld.M22;
        var lean = new Vector2(sunDirection.X, sunDirection.Z) / -sunDirection.Y;
        foreach (var (bone, place) in body.Feet)
        {
            var foot = Vector3.Transform(bones.Length > 0 ? Vector3.Transform(place, bones[bone]) : place, toWorld);
            float height = MathF.Max(foot.Y - ground.HeightAt(foot), 0);
            float darkness = 0.95f * (1 - (height / size));
            if (darkness <= 0) { continue; }
            // Half of it lies under the foot.
            var half = lean * (size * 0.35f);
            var aside = new Vector2(-half.Y, half.X) * (0.45f * size / half.Length());
            blobs.Items.Add(new Blob(new Vector2(foot.X, foot.Z) + (lean * height) + (half * 0.3f), aside, half * 1.7f, darkness));
        }
    }

    private static void Attribute(uint index, int parts, int offset)
    {
        Rlgl.SetVertexAttribute(index, parts, Rlgl.FLOAT, false, sizeof(Blob), offset);
        Rlgl.SetVertexAttributeDivisor(index, 1);
        Rlgl.EnableVertexAttribute(index);
    }
}
