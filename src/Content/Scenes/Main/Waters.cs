using Shoalkin.Engine.Graphics;
namespace Shoalkin.Content;

/// <summary>The water and the light in it.</summary>
internal static class Waters
{
    /// <summary>How the sunlight falls.</summary>
    public static readonly Quaternion SunRotation = Angles.FromEuler(62, 40);

    public static void Build(Transform place)
    {
        new SceneObject("Water", place).Add(new Sea { SurfaceHeight = ReefMap.SurfaceHeight, FogEnd = 130 });
        var sun = new SceneObject("Sun", place);
        sun.Transform.Rotation = SunRotation;
        sun.Add(new Light { Kind = LightKind.Sun });
    }
}
