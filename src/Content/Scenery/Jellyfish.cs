using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>A bell that pumps itself along, and the threads that trail after it.</summary>
internal sealed class Jellyfish : Component
{
    private const float VisibleRange = 60;

    /// <summary>Heights at which the bones lie, from the top of the bell to the ends of the threads.</summary>
    private static readonly float[] joints = [0.5f, 0, -0.6f, -1.3f, -2.1f];

    private readonly Matrix4x4[] bones = new Matrix4x4[5];
    private SkinnedMeshRenderer renderer = null!;
    private Vector3 home;
    private float time;
    private bool wasShown;

    /// <summary>Seconds by which its beat is ahead of others'.</summary>
    public required float Phase { get; init; }

    public static Mesh MakeMesh(Color bell, Color rim, Color threads)
    {
        var sheets = new Sheets();
        sheets.Add(12, 4, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            var (ring, height) = MathF.SinCos(v * 1.75f);
            float fold = v == 1 && (int)MathF.Round(u * 12) % 2 == 0 ? 0.9f : 1;
            return new Vector3(cos * ring * fold, (height * 0.62f) - 0.08f, sin * ring * fold) * 0.8f;
        }, (_, v) => Color.Lerp(bell, rim, v * v));
        for (int i = 0; i < 9; i++)
        {
            float angle = i * 2.4f;
            bool isArm = i % 3 == 0;
            float far = isArm ? 0.16f : 0.62f;
            var foot = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * far;
            var side = new Vector3(-MathF.Sin(angle), 0, MathF.Cos(angle)) * (isArm ? 0.2f : 0.035f);
            float length = isArm ? 1.35f : 2.1f;
            // Straight ones look like scratches on the picture where the bell is above it.
            sheets.Add(1, 5, (u, v) => foot + (side * ((u - 0.5f) * (1 - (v * 0.8f)))) + WaveAt(v), (_, v) => Color.Lerp(rim, threads, v));

            Vector3 WaveAt(float v) => isArm
                ? new Vector3(0, -v * length, 0.07f * MathF.Sin((v * 14) + i))
                : new Vector3(0.22f * v * MathF.Sin((v * 5.5f) + i), -v * length, 0.22f * v * MathF.Cos((v * 4.5f) + (i * 2)));
        }
        var mesh = sheets.Finish("Jellyfish");
        mesh.BoneWeights = [.. mesh.Vertices.Select(static vertex => WeightsAt(vertex.Y))];
        mesh.Bounds = new Bounds(new Vector3(0, -0.8f, 0), new Vector3(2.4f, 3.6f, 2.4f));
        return mesh;
    }

    protected override void OnCreate()
    {
        renderer = SceneObject.Get<SkinnedMeshRenderer>();
        renderer.BoneMatrices = bones;
        home = Transform.Position;
        time = Phase;
    }

    protected override void OnLateUpdate()
    {
        time += Time.Delta;
        // Each shows itself once at the start, under the curtain: what it is drawn with is made then.
        renderer.Enabled = !wasShown || (Camera.Main is { } camera && Vector3.DistanceSquared(camera.Transform.Position, home) < VisibleRange * VisibleRange);
        wasShown |= Camera.Main is not null;
        if (!renderer.Enabled) { return; }

        renderer.Opacity = FindOpacity();
        // It sinks between its beats and wanders with the water.
        Transform.Position = home + new Vector3(MathF.Sin(time * 0.11f) * 3, (MathF.Sin(time * 0.19f) * 1.6f) + (Beat(time + 0.5f) * 0.2f), MathF.Cos(time * 0.13f) * 3);
        for (int i = 0; i < bones.Length; i++)
        {
            float late = time - (i * 0.22f);
            float narrow = 1 - ((i == 0 ? 0.1f : 0.3f) * Beat(late));
            var drift = new Vector3(MathF.Sin(late * 1.1f), 0, MathF.Cos(late * 0.9f)) * (0.09f * i * i * 0.35f);
            bones[i] = Matrix4x4.CreateScale(narrow, 1 + ((1 - narrow) * 0.5f), narrow) * Matrix4x4.CreateTranslation(drift);
        }
    }

    /// <summary>It all but vanishes where it would stand like a pane of glass before whom the eye follows.</summary>
    private float FindOpacity()
    {
        if (Camera.Main is not { } camera) { return 1; }
        var eye = camera.Transform.Position;
        var sight = (camera.Subject ?? eye) - eye;
        var middle = Transform.Position - new Vector3(0, Transform.Scale.Y * 0.6f, 0);
        float along = sight == Vector3.Zero ? 0 : Math.Clamp(Vector3.Dot(middle - eye, sight) / sight.LengthSquared(), 0, 0.8f);
        float room = Vector3.Distance(middle, eye + (sight * along)) / Transform.Scale.Y;
        return 0.1f + (0.9f * Smooth.Step(1.2f, 2.4f, room));
    }

    /// <summary>A quick squeeze and a slow release, 0..1.</summary>
    private static float Beat(float time)
    {
        float turn = time * 0.45f % 1;
        return turn < 0.25f ? Smooth.Step(0, 0.25f, turn) : 1 - Smooth.Step(0.25f, 1, turn);
    }

    private static BoneWeights WeightsAt(float height)
    {
        int next = 1;
        while (next < joints.Length - 1 && height < joints[next]) { next++; }
        float share = Math.Clamp((joints[next - 1] - height) / (joints[next - 1] - joints[next]), 0, 1);
        return new BoneWeights((byte)(next - 1), (byte)next, 0, 0, new Vector4(1 - share, share, 0, 0));
    }
}
