namespace Shoalkin.Content;

/// <summary>Where something is, in words: there is no compass.</summary>
internal static class Sides
{
    /// <summary>Metres up or down for each metre aside from which on the height says more than the side.</summary>
    private const float Steep = 0.8f;

    /// <summary>Clockwise.</summary>
    private static readonly string[] terms =
    [
        "Map/Ahead", "Map/AheadRight", "Map/Right", "Map/BehindRight", "Map/Behind", "Map/BehindLeft", "Map/Left", "Map/AheadLeft",
    ];

    /// <param name="way">To the thing.</param>
    /// <param name="view">Which way the player looks.</param>
    public static string TermFor(Vector3 way, Vector3 view)
    {
        if (MathF.Abs(way.Y) > Steep * new Vector2(way.X, way.Z).Length()) { return way.Y > 0 ? "Map/Above" : "Map/Below"; }
        float eighth = MathF.Round((MathF.Atan2(way.X, way.Z) - MathF.Atan2(view.X, view.Z)) / (MathF.PI / 4));
        return terms[((int)eighth + 16) % 8];
    }
}
