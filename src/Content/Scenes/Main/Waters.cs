using Shoalkin.Engine.Graphics;
namespace Shoalkin.Content;

/// <summary>The water and the light in it.</summary>
internal static class Waters
{
    public static void Build(Transform place)
    {
        new SceneObject("Water", place).Add(new Sea { SurfaceHeight = ReefMap.SurfaceHeight, FogEnd = 130 });
        var sun = new SceneObject("Sun", place);
        sun.Transform.Rotation = Angles.FromEuler(62, 40);
        sun.Add(new Light { Kind = LightKind.Sun });
    }
}
