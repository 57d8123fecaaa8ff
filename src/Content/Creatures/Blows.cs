namespace Shoalkin.Content;

/// <summary>How the wild kinds strike when they do not just bite. One comes after the other as the player gains levels.</summary>
internal static class Blows
{
    /// <summary>Clapping jaws, a bite, and two more for whoever is not gone: one stays away until the red light is out.</summary>
    public static readonly Blow Flurry = new("Gnash", Level: 5) { Next = new("Snap") { Strength = 0.6f, Next = new("Snap") { Strength = 0.6f } } };
}
