/*
 * Scatters shoals and jellyfish over the reef in two stages. Settle draws random places, drops
 * those that fail tests against the rock and the region map, and keeps the rest as plain records.
 * Build later turns each record into a scene object under the given parent, so settling itself
 * adds nothing to the scene. Shoals and jellyfish draw from one random generator, shoals first, so
 * a change to the shoals' draws also moves the jellyfish.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Animals that belong to the scenery: nobody hunts them and they harm nobody.</summary>
internal sealed class SmallLife
{
    /// <summary>
    /// A goal for the search, not a promise: it gives up after 60 attempts for each shoal wanted,
    /// and two fixed shoals are added afterwards.
    /// </summary>
    private const int Shoals = 130;
    private const int Jellyfishes = 70;

    private readonly IReadOnlyList<ShoalHome> shoals;
    private readonly IReadOnlyList<JellyfishHome> jellyfish;

    private SmallLife(IReadOnlyList<ShoalHome> shoals, IReadOnlyList<JellyfishHome> jellyfish) => (this.shoals, this.jellyfish) = (shoals, jellyfish);

    /// <summary>The shapes of all shoals of one kind, for a look from close by, from near and from afar.</summary>
    internal sealed record ShoalKind(Region Region, Mesh Close, Mesh Near, Mesh Far, Material Material);

    private sealed record ShoalHome(ShoalKind Kind, Vector3 Middle, float Reach, float Speed, float Start);

    private sealed record JellyfishHome(Mesh Mesh, Material Material, Vector3 Place, float Size, float Phase);

    /// <summary>
    /// Each entry becomes three meshes here, and homes of the same kind share them. Garden stands
    /// in the table twice, so a draw among the kinds hits it twice as often as any other region.
    /// </summary>
    public static ShoalKind[] MakeShoals()
    {
        (Region Region, Shoal.Look Look, Material Material)[] looks =
        [
            (Region.Garden, new(0.5f, Color.Hex(0xE8502A), Color.Hex(0xFFB050), Color.Hex(0xFF8A50), Color.Hex(0xFFE0C0), Color.Hex(0xFFC040)), new Material { Gloss = 0.5f }),
            (Region.Garden, new(0.46f, Color.Hex(0x1F50D0), Color.Hex(0xFFE04A), Color.Hex(0x58B0FF), Color.Hex(0xE0FAFF), Color.Hex(0xFFE04A)), new Material { Gloss = 0.5f }),
            (Region.Kelp, new(0.6f, Color.Hex(0x3A6A60), Color.Hex(0xFFC838), Color.Hex(0xF0F4D8), Color.Hex(0xFFFFF4), Color.Hex(0xFFC028)), new Material { Gloss = 0.8f }),
            (Region.Sand, new(0.56f, Color.Hex(0x2F6888), Color.Hex(0x78E0F0), Color.Hex(0xD8EEF6), Color.Hex(0xFFFFFF), Color.Hex(0x90C4D8)), new Material { Gloss = 0.9f }),
            (Region.Canyon, new(0.52f, Color.Hex(0x1878B8), Color.Hex(0xFFF080), Color.Hex(0x60D8F0), Color.Hex(0xF0FFFF), Color.Hex(0xFFE040)), new Material { Gloss = 0.5f }),
            (Region.Deep, new(0.48f, Color.Hex(0x3050A0), Color.Hex(0xA0FFFF), Color.Hex(0x60B0E0), Color.Hex(0x90FFF0), Color.Hex(0x60E0FF)), new Material { Glow = 0.5f }),
        ];
        return Array.ConvertAll(looks, static kind => new ShoalKind(kind.Region, Shoal.MakeCloseMesh(kind.Look), Shoal.MakeMesh(1, kind.Look), Shoal.MakeMesh(0, kind.Look), kind.Material));
    }

    /// <summary>Finds a home for each of them.</summary>
    public static SmallLife Settle(RockMass rock)
    {
        // The fixed seed gives the same sequence of draws at every start, so the homes stay put as
        // long as the rock, the map and the order of draws do.
        var random = new Random(17);
        return new SmallLife(SettleShoals(rock, MakeShoals(), random), SettleJellyfish(rock, random));
    }

    public void Build(Transform place)
    {
        foreach (var (kind, middle, reach, speed, start) in shoals)
        {
            var shoal = new SceneObject("Shoal", place);
            shoal.Transform.Position = middle;
            // The renderer starts with the near mesh; the close and far ones go to the Shoal
            // component below.
            shoal.Add(new SkinnedMeshRenderer { Mesh = kind.Near, Material = kind.Material, HasShadow = false });
            shoal.Add(new Shoal { CloseMesh = kind.Close, FarMesh = kind.Far, Reach = reach, Speed = speed, Start = start });
        }
        foreach (var (mesh, material, home, size, phase) in jellyfish)
        {
            var one = new SceneObject("Jellyfish", place);
            one.Transform.Position = home;
            one.Transform.LocalScale = new Vector3(size);
            one.Add(new SkinnedMeshRenderer { Mesh = mesh, Material = material });
            one.Add(new Jellyfish { Phase = phase });
        }
    }

    private static List<ShoalHome> SettleShoals(RockMass rock, ShoalKind[] kinds, Random random)
    {
        var homes = new List<ShoalHome>();
        // At most 130 * 60 = 7800 attempts, so a reef with little room ends up with fewer shoals
        // instead of a loop without end.
        for (int attempt = 0; attempt < Shoals * 60 && homes.Count < Shoals; attempt++)
        {
            var middle = AnyPlace(random);
            float reach = 4.5f + (random.NextSingle() * 6);
            // The product of two draws favours low values: the height is 2.5 to 10.5 above the
            // ground, but on average 2.5 + 8 / 4 = 4.5.
            middle.Y = rock.GroundAt(middle) + 2.5f + (random.NextSingle() * random.NextSingle() * 8);
            // They like to go around something.
            if (rock.DistanceTo(middle) > 2 && random.Next(5) > 0) { continue; }
            if (!Shoal.HasRoom(middle, reach, rock.DistanceTo)) { continue; }

            var shares = ReefMap.SharesAt(new Vector2(middle.X, middle.Z));
            var kind = kinds[random.Next(kinds.Length)];
            // The kind is drawn first and then kept with a chance equal to its region's share
            // here. Where Garden has 0.6 and Kelp 0.4, an attempt that got this far yields a
            // Garden shoal with 2/6 * 0.6 = 0.2 and a Kelp one with 1/6 * 0.4, about 0.07.
            if (random.NextSingle() > shares[kind.Region]) { continue; }
            homes.Add(new ShoalHome(kind, middle, reach, Speed: 1.6f + random.NextSingle(), Start: random.NextSingle() * 60));
        }

        // On top of the canyon's walls they would swim in the air.
        homes.RemoveAll(static home => home.Middle.Y > ReefMap.SurfaceHeight);
        // The eye looks for something that moves there.
        AddAt(ReefMap.CanyonSquare, 5);
        // Like the one before, this is added after the search and the removal, so neither the
        // limit on the number nor the tests for room and height apply to it.
        AddAt(new Vector2(-3.5f, -141), 3.4f);
        return homes;

        // Takes the first Canyon kind in the table. At least one must remain there, since Build
        // reads the meshes of every home's kind. The Y of the flat place is the Z of the world.
        void AddAt(Vector2 place, float height)
        {
            var middle = new Vector3(place.X, 0, place.Y);
            middle.Y = rock.GroundAt(middle) + height;
            homes.Add(new ShoalHome(Array.Find(kinds, static kind => kind.Region == Region.Canyon)!, middle, Reach: 5, Speed: 2, Start: 17));
        }
    }

    private static List<JellyfishHome> SettleJellyfish(RockMass rock, Random random)
    {
        (Mesh Mesh, Material Material)[] kinds =
        [
            (Jellyfish.MakeMesh(Color.Hex(0xF0B8E8, 0.5f), Color.Hex(0xFF70C0, 0.8f), Color.Hex(0xFFC8F0, 0.4f)), new Material { Blend = Blend.Fade, IsTwoSided = true, Glow = 0.5f }),
            (Jellyfish.MakeMesh(Color.Hex(0x90E8FF, 0.45f), Color.Hex(0x50A0FF, 0.8f), Color.Hex(0xC0FFFF, 0.4f)), new Material { Blend = Blend.Fade, IsTwoSided = true, Glow = 0.6f }),
        ];
        var homes = new List<JellyfishHome>();
        // Unlike the search for shoals this has no limit on attempts: it ends only when all 70
        // have a home, so the tests below must leave enough of the map open.
        while (homes.Count < Jellyfishes)
        {
            var home = AnyPlace(random);
            var shares = ReefMap.SharesAt(new Vector2(home.X, home.Z));
            // The chance to stay, with Sand and Canyon counting for less than Deep. Shares of 0.2
            // Deep, 0.4 Sand and 0.4 Canyon give 0.2 + 0.1 + 0.06 = 0.36. Garden and Kelp add
            // nothing.
            if (random.NextSingle() > shares.Deep + (shares.Sand * 0.25f) + (shares.Canyon * 0.15f)) { continue; }
            home.Y = rock.GroundAt(home) + 7 + (random.NextSingle() * 9);
            // Tested only now, because the distance depends on the height set just above, 7 to 16
            // over the ground.
            if (rock.DistanceTo(home) < 5) { continue; }

            var (mesh, material) = kinds[random.Next(kinds.Length)];
            homes.Add(new JellyfishHome(mesh, material, home, Size: 0.7f + (random.NextSingle() * 1.1f), Phase: random.NextSingle() * 40));
        }
        return homes;
    }

    /// <summary>
    /// Evenly spread over the square from -Reach to Reach on both axes: a draw of 0.75 lands at
    /// half of Reach. Y is only a placeholder, which both callers replace with a height above the
    /// ground.
    /// </summary>
    private static Vector3 AnyPlace(Random random) =>
        new((random.NextSingle() - 0.5f) * 2 * ReefMap.Reach, 0, (random.NextSingle() - 0.5f) * 2 * ReefMap.Reach);
}
