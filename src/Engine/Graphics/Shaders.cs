namespace Shoalkin.Engine.Graphics;

/// <summary>Numbers that every shader of the world can read under their names.</summary>
public static class Shaders
{
    public static Dictionary<string, float> Floats { get; } = [];
}
