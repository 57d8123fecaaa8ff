/*
 * Builds the caves from one table, Plans, which each method here walks. Stones gives the rock:
 * solid boulders for the hill, and hollow shapes that cut the chamber, the way in and the roof
 * hole out of it. AddMarkers sets a Cave with a spawn point on the same spot, which KnownCaves
 * matches to its plan by name to place the guard. IsNear tells Gardener where solid plants have to
 * stay small.
 */
namespace Shoalkin.Content;

/// <summary>Shelters that one can swim into, each a hill of stone with a chamber, a way in and a hole in its roof.</summary>
internal static class Caves
{
    /// <param name="Yaw">Where the way out leads, from north to east.</param>
    /// <param name="Size">Half the width of the chamber.</param>
    internal sealed record Plan(string Name, Vector2 Place, float Yaw, float Size, int MinPlayerLevel)
    {
        /// <summary>Who lives in it until the player has beaten it.</summary>
        public Species? Guard { get; init; }
    }

    /// <summary>
    /// Names must differ: KnownCaves looks plans up by name, and keeps the names of found caves in
    /// PlayerManager.
    /// </summary>
    public static readonly Plan[] Plans =
    [
        new("Garden cave", new Vector2(-36, 36), 140, 9, 1),
        new("Canyon cave", new Vector2(184, -32), -48, 8.5f, 4) { Guard = WildKinds.Moray },
        new("Kelp cave", new Vector2(-186, 58), 150, 9, 8) { Guard = WildKinds.Stingray },
        new("Deep cave", new Vector2(-84, 194), 100, 10, 12) { Guard = WildKinds.Anglerfish },
    ];

    /// <summary>
    /// Against the way the light travels, so the roof hole turns with Waters.SunRotation.
    /// </summary>
    private static Vector3 ToSun => -Vector3.Transform(Vector3.UnitZ, Waters.SunRotation);

    public static IEnumerable<Stone> Stones(HeightField ground)
    {
        foreach (var plan in Plans)
        {
            float size = plan.Size;
            var floor = ReefMap.OnGround(ground, plan.Place);
            var out_ = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, plan.Yaw));
            var side = new Vector3(out_.Z, 0, -out_.X);

            yield return new Boulder(floor + new Vector3(0, 1, 0), new Vector3(size * 1.65f, size * 1.15f, size * 1.6f), plan.Yaw);
            yield return new Boulder(floor - (out_ * size) + (side * size * 0.5f), new Vector3(size, size * 1.45f, size * 0.9f), plan.Yaw + 30);

            yield return new Boulder(floor + new Vector3(0, size * 0.2f, 0), new Vector3(size, size * 0.62f, size * 0.95f), plan.Yaw) { IsHollow = true };
            // Ends 2.4 sizes out, where the hill reaches only 1.6: at size 9 that is 21.6 m
            // against 14.4 m, so the way breaks through.
            yield return new Limb(Ball(floor + new Vector3(0, 2.4f, 0), 4.6f), Ball(floor + (out_ * size * 1.3f) + new Vector3(0, 1.8f, 0), 4.6f), Ball(floor + (out_ * size * 2.4f) + new Vector3(0, 2.4f, 0), 6.4f)) { IsHollow = true };
            yield return new Limb(Ball(floor + (ToSun * size * 0.6f), 2.2f), Ball(floor + (ToSun * size * 2), 3)) { IsHollow = true };
        }
    }

    /// <summary>
    /// Height does not count. At size 9 the limit is 28.8 m, just past the wide end of the way in
    /// at 21.6 + 6.4 = 28 m.
    /// </summary>
    public static bool IsNear(Vector3 place)
    {
        foreach (var plan in Plans)
        {
            if (Vector2.Distance(new Vector2(place.X, place.Z), plan.Place) < plan.Size * 3.2f) { return true; }
        }
        return false;
    }

    public static void AddMarkers(Transform markers, HeightField ground)
    {
        foreach (var plan in Plans)
        {
            var cave = new SceneObject(plan.Name, markers);
            cave.Transform.Position = ReefMap.OnGround(ground, plan.Place);
            var start = cave.AddChild("Player spawn point", new Vector3(0, 2, 0));
            start.Transform.Rotation = Angles.FromEuler(0, plan.Yaw);
            // Only the starting level: KnownCaves overwrites it to open one cave and shut the
            // others.
            cave.Add(new Cave { MinPlayerLevel = plan.MinPlayerLevel, PlayerSpawnPoint = start.Add<PlayerSpawnPoint>() });
        }
    }

    private static Vector4 Ball(Vector3 middle, float radius) => new(middle, radius);
}
