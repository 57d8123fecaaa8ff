using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// The forest's menu: the pack rests on a hill from which one looks over the woods. It lies beyond the border, so that
/// nobody comes by who stands still while the game does.
/// </summary>
internal static class ForestMenuScene
{
    private static readonly Vector2 place = new(106.8f, -124.8f);

    /// <summary>The sun comes from behind the viewer, and lights the faces.</summary>
    private const float Heading = -1;

    public static void Build(Scene scene)
    {
        var hill = new SceneObject("Hill");
        hill.Transform.SetPose(OnGround(new Vector3(place.X, 0, place.Y)), Angles.FromEuler(0, Heading));
        hill.Add<MenuObjectsSwitcher>();
        hill.AddChild("Wind").Add(new AudioSource { Clip = Recordings.Forest, Loop = true, PlayOnEnable = true, IgnoreListenerPause = true, Group = AudioGroup.Effects });

        // As high as a wolf's own.
        var eye = hill.AddChild("Camera", new Vector3(-0.3f, 0.84f, -4));
        eye.Transform.LocalRotation = Angles.FromEuler(-1.5f, 0);
        eye.Add(new Camera { FieldOfView = 46 });
        eye.Add<AudioListener>();
        eye.Add(new MenuCamera { RoomForCards = new Vector3(-0.85f, 0, -0.9f) });
        MenuPack.AddTo(hill, eye.Transform);
    }

    /// <summary>How high grass may grow: where the pack rests it would hide paws and cubs.</summary>
    public static float GrassAt(Vector2 at) => 0.6f + (0.4f * Smooth.Step(1.5f, 4, Vector2.Distance(at, place)));

    /// <summary>Short blades before each paw: without them the pack would stand on a picture of a meadow.</summary>
    public static IEnumerable<Matrix4x4> GrassAtPaws(HeightField ground)
    {
        var (sin, cos) = MathF.SinCos(Heading * Angles.ToRadians);
        float turn = 0;
        foreach (var paw in MenuPack.Paws)
        {
            var at = place + new Vector2((paw.X * cos) + (paw.Y * sin), (paw.Y * cos) - (paw.X * sin));
            turn += 2.4f;
            yield return Matrix4x4.CreateScale(0.27f) * Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateTranslation(ForestMap.OnGround(ground, at));
        }
    }

    /// <summary>How many more flowers there are: all around the pack.</summary>
    public static float BloomAt(Vector2 at) => Smooth.Step(1.2f, 2, Vector2.Distance(at, place)) * Smooth.Step(12, 6, Vector2.Distance(at, place));

    /// <summary>Also where there is none, as on a small stage.</summary>
    public static Vector3 OnGround(Vector3 place) => place with { Y = Scenes.FindFirst<Terrain>()?.HeightAt(place) ?? 0 };
}
