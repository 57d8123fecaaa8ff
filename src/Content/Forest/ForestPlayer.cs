using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The player's wolf.</summary>
internal static class ForestPlayer
{
    public static void AddSpawner()
    {
        var lookout = new SceneObject("Lookout") { Transform = { Position = new Vector3(0, 9, -28), LocalRotation = Angles.FromEuler(12, 0) } };
        lookout.Add<Camera>();
        lookout.Add<AudioListener>();
    }
}
