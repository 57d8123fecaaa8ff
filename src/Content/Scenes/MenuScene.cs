using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// Where the program begins: the player's creature close up, in a quiet corner of the reef. It is small, so that it is there
/// at once.
/// </summary>
public static class MenuScene
{
    /// <summary>Far from the sea where the game is played, which may be loaded at the same time.</summary>
    private static readonly Vector3 place = new(0, 0, -2000);

    public static void Build(Scene scene)
    {
        CoreObjects.Build();
        DistanceFieldWarmUp.PrepareNow<MenuWindow>();

        var corner = new SceneObject("Corner");
        corner.Transform.Position = place;
        corner.Add<MenuObjectsSwitcher>();
        BuildWater(corner);
        MenuReef.Build(corner.Transform);
        BuildCreature(corner);
        BuildCamera(corner);
        corner.Add<Foresight>();
    }

    /// <summary>Begins in the background with what takes long.</summary>
    public static void Prepare()
    {
        // Whoever comes for the first time sees this creature.
        Task.Run(static () => Looks.Of(Cast.Heroes[0]).Material.Texture!.Prepare()).Forget();
        MenuReef.Prepare();
    }

    private static void BuildWater(SceneObject corner)
    {
        corner.AddChild("Water").Add(new Atmosphere
        {
            SurfaceHeight = 17,
            FogStart = 4,
            FogEnd = 62,
            HalfLightDepth = 55,
            ShallowColor = Color.Hex(0x9CECF4),
            HorizonColor = Color.Hex(0x2BA0D0),
            DeepColor = Color.Hex(0x0B4C88),
            LightShafts = 0.85f,
            Caustics = 0.9f,
        });
        var sun = corner.AddChild("Sun");
        sun.Transform.LocalRotation = Angles.FromEuler(58, 28);
        sun.Add(new Light { Kind = LightKind.Sun, Color = Color.Hex(0xFFE8F0), Intensity = 1.25f });
        corner.AddChild("Sea sound").Add(new AudioSource { Clip = Recordings.Sea, Loop = true, PlayOnEnable = true, IgnoreListenerPause = true, Group = AudioGroup.Effects });
    }

    private static void BuildCreature(SceneObject corner)
    {
        var stage = corner.AddChild("Stage", new Vector3(1.35f, 2.1f, 0));
        stage.Add<Floating>();
        var stand = stage.AddChild("Place");
        stand.Transform.LocalRotation = Angles.FromEuler(0, 228);
        corner.AddChild("Creature").Add(new MenuSkinSpawner { SkinTransform = stand.Transform });
    }

    private static void BuildCamera(SceneObject corner)
    {
        var eye = corner.AddChild("Camera", new Vector3(0, 1.9f, -4.3f));
        eye.Transform.LocalRotation = Angles.FromEuler(-2, 0);
        eye.Add(new Camera { FieldOfView = 46 });
        eye.Add<AudioListener>();
        eye.Add<MenuCamera>();
    }

    /// <summary>The player will want to go to the sea next, but first of all wants to see the menu.</summary>
    private sealed class Foresight : Component
    {
        protected override void OnUpdate()
        {
            if (MenuWindow.Instance is not { IsOpened: true } || Time.Frame < 3) { return; }
            MainScene.PrepareAtLeisure();
            Enabled = false;
        }
    }
}
