/*
 * Keeps named camera places for two maps and sets an eye at one of them. Show turns a record's
 * height above the ground into a world position by asking the terrain, so the scene must have its
 * terrain before Show is called. The records hold no absolute height, so a view keeps its distance
 * from the ground when the terrain is reshaped there. Names are unique only within one table:
 * border stands in both, with different values.
 */
namespace Shoalkin.Gallery;

/// <summary>A place (east, north), the height above the ground there, and where to look (pitch down, yaw from north to east).</summary>
internal sealed record Viewpoint(float X, float Z, float Height, float Pitch, float Yaw)
{
    /// <summary>All over the reef, as a swimmer sees it.</summary>
    public static readonly IReadOnlyDictionary<string, Viewpoint> Reef = new Dictionary<string, Viewpoint>
    {
        ["garden"] = new(-6, -24, 3, 6, 20),
        ["garden-west"] = new(30, 20, 3.5f, 6, -80),
        ["garden-edge"] = new(-46, -4, 5, 8, 60),
        ["garden-close"] = new(-6, -24, 1.1f, 12, 20),
        ["cave"] = new(-39, 39, 3, 2, 140),
        ["cave-mouth"] = new(-20, 17, 3, 0, -40),
        ["arch"] = new(48, -6, 3, -2, 78),
        ["anemones"] = new(48, -78, 4, 8, 152),
        ["sand"] = new(0, -130, 3, 4, 200),
        ["sand-grass"] = new(-40, -170, 2.5f, 4, 60),
        ["pinnacle"] = new(-56, -118, 3, -14, 276),
        ["kelp-edge"] = new(-68, -26, 3, -4, -95),
        ["kelp"] = new(-152.5f, -13.5f, 2.2f, -3, -112),
        ["kelp-up"] = new(-160, 20, 2, -38, 100),
        ["canyon-mouth"] = new(100, 6, 3, 0, 95),
        ["canyon"] = new(134, -12, 3, -2, 190),
        ["canyon-square"] = new(158, -2, 3.5f, 0, 60),
        ["columns"] = new(-26, 76, 4, 4, 10),
        ["rim"] = new(60, 92, 4, 10, -20),
        ["ledge"] = new(-70, 130, 3, 4, 70),
        ["deep"] = new(20, 185, 3, 0, 60),
        ["deep-close"] = new(20, 185, 1.2f, 5, 60),
        ["deep-up"] = new(-30, 168, 3, -20, 180),
        ["border"] = new(-40, -196, 3, -4, 190),
    };

    /// <summary>All over the forest, as a wolf sees it.</summary>
    public static readonly IReadOnlyDictionary<string, Viewpoint> Forest = new Dictionary<string, Viewpoint>
    {
        ["glade"] = new(-30, -42, 1.3f, 0, 40),
        ["oaks"] = new(-60.3f, -35.3f, 1.3f, -4, 300),
        ["birches"] = new(4, -66, 1.3f, -4, 170),
        ["pines"] = new(-8, 62, 1.3f, -4, 330),
        ["spruces"] = new(-70, 30, 1.3f, -4, 310),
        ["pond"] = new(30, -2, 1.3f, 2, 80),
        ["brook"] = new(30, 60, 1.3f, 4, 20),
        ["bank"] = new(57, -40, 2.2f, 4, 345),
        ["swamp"] = new(54, -64, 1.3f, 0, 110),
        ["bog"] = new(84, -72, 1.3f, 5, 125),
        ["inlet"] = new(82, -72, 1.8f, 10, 310),
        ["meadow"] = new(-64, -78, 1.3f, 0, 220),
        ["ring"] = new(0, 26, 1.3f, -2, 10),
        ["border"] = new(-110, -20, 1.3f, -4, 270),
        ["burrow"] = new(-34, -48, 1.3f, 0, 222),
        ["burrow-exit"] = new(-51.2f, -70.2f, 1.4f, 3, 26),
        ["den"] = new(68, 64, 1.3f, 0, 45),
    };

    /// <summary>Puts an eye there, once there is a ground.</summary>
    public void Show(Transform eye)
    {
        var place = new Vector3(X, 0, Z);
        // Height is added to the ground under this very point: garden stands 3 above it, and
        // garden-close 1.1 above the same point. Without a terrain in the scene there is nothing
        // to ask, and this line fails.
        place.Y = Scenes.FindFirst<Terrain>()!.HeightAt(place) + Height;
        // Both angles are in degrees. A negative Pitch looks up, as kelp-up does with -38, and a
        // Yaw of 90 faces along X.
        eye.SetPose(place, Angles.FromEuler(Pitch, Yaw));
    }
}
