using Shoalkin.Engine.Graphics;
namespace Shoalkin.Content;

/// <summary>The water and the light in it.</summary>
internal static class Waters
{
    /// <summary>How the sunlight falls.</summary>
    public static readonly Quaternion SunRotation = Angles.FromEuler(62, 40);

    public static void Build(Transform place)
    {
        var sea = new SceneObject("Water", place).Add(new Atmosphere { SurfaceHeight = ReefMap.SurfaceHeight, FogStart = 3, HalfLightDepth = 55 });
        var sun = new SceneObject("Sun", place);
        sun.Transform.Rotation = SunRotation;
        // A touch of rose against the green that water gives to everything.
        var light = sun.Add(new Light { Kind = LightKind.Sun, Color = Color.Hex(0xFFE4F6) });
        sea.SceneObject.Add(new WaterLook(sea, light));
        Specks.AddTo(new SceneObject("Specks", place));
        new SceneObject("Sea sound", place).Add(new AudioSource { Clip = Recordings.Sea, Loop = true, PlayOnEnable = true, Group = AudioGroup.Effects });
    }
}
