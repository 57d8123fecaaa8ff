/*
 * Sets chimneys at a fixed list of places, in two halves that must match: Stones yields the rock
 * of each, and Build puts a bubbling object above it. Both work out the height from the place's X
 * on their own, so a change to one formula or offset belongs in the other too.
 */
namespace Shoalkin.Content;

/// <summary>Chimneys of stone that breathe bubbles.</summary>
internal static class Vents
{
    private static readonly Vector2[] places =
    [
        new(26, -34), new(-58, 4), new(154, -62), new(190, -50), new(168, 26), new(-128, -74), new(-176, 22),
        new(34, 184), new(42, 190), new(-30, 196), new(108, 168), new(-116, 158), new(22, -150),
    ];

    /// <summary>Whether there is one so near that a stone there would melt into it.</summary>
    public static bool IsWithin(float reach, Vector2 place) => Array.Exists(places, vent => Vector2.Distance(vent, place) < reach);

    public static IEnumerable<Stone> Stones(HeightField ground)
    {
        foreach (var place in places)
        {
            var foot = ReefMap.OnGround(ground, place);
            // Varies the height without a random draw: an X of 26 gives 1.6, one of 27 would give
            // 2.6.
            float height = 1.6f + (MathF.Abs(place.X) % 2);
            yield return new Limb(new Vector4(foot - Vector3.UnitY, 1.9f), new Vector4(foot + new Vector3(0.2f, height, 0), 1.2f)) { Wear = 0.3f };
        }
    }

    public static void Build(Transform parent, HeightField ground)
    {
        foreach (var place in places)
        {
            var vent = new SceneObject("Vent", parent);
            // The same sideways shift of 0.2 as the limb's upper end, and exactly 1 above it.
            vent.Transform.Position = ReefMap.OnGround(ground, place) + new Vector3(0.2f, 2.6f + (MathF.Abs(place.X) % 2), 0);
            BubbleColumn.AddTo(vent);
            vent.Add(new DisplayRange { MaxRange = 70 });
        }
    }
}
