using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Animals that belong to the scenery: nobody hunts them and they harm nobody.</summary>
internal static class SmallLife
{
    private const int Shoals = 130;
    private const int Jellyfishes = 70;

    /// <summary>The shapes of all shoals of one kind, for a look from close by, from near and from afar.</summary>
    internal sealed record ShoalKind(Region Region, Mesh Close, Mesh Near, Mesh Far, Material Material);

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

    public static void Build(Transform place, RockMass rock, ShoalKind[] kinds)
    {
        var random = new Random(17);
        AddShoals(place, rock, kinds, random);
        AddJellyfish(place, rock, random);
    }

    private static void AddShoals(Transform place, RockMass rock, ShoalKind[] kinds, Random random)
    {
        int count = 0;
        for (int attempt = 0; attempt < Shoals * 60 && count < Shoals; attempt++)
        {
            var middle = AnyPlace(random);
            float reach = 4.5f + (random.NextSingle() * 6);
            middle.Y = rock.GroundAt(middle) + 2.5f + (random.NextSingle() * random.NextSingle() * 8);
            // They like to go around something.
            if (rock.DistanceTo(middle) > 2 && random.Next(5) > 0) { continue; }
            if (!Shoal.HasRoom(middle, reach, rock.DistanceTo)) { continue; }

            var shares = ReefMap.SharesAt(new Vector2(middle.X, middle.Z));
            var (region, close, near, far, material) = kinds[random.Next(kinds.Length)];
            if (random.NextSingle() > shares[region]) { continue; }
            var shoal = new SceneObject("Shoal", place);
            shoal.Transform.Position = middle;
            shoal.Add(new SkinnedMeshRenderer { Mesh = near, Material = material, HasShadow = false });
            shoal.Add(new Shoal { CloseMesh = close, FarMesh = far, Reach = reach, Speed = 1.6f + random.NextSingle(), Start = random.NextSingle() * 60 });
            count++;
        }
    }

    private static void AddJellyfish(Transform place, RockMass rock, Random random)
    {
        (Mesh Mesh, Material Material)[] kinds =
        [
            (Jellyfish.MakeMesh(Color.Hex(0xF0B8E8, 0.5f), Color.Hex(0xFF70C0, 0.8f), Color.Hex(0xFFC8F0, 0.4f)), new Material { Blend = Blend.Fade, IsTwoSided = true, Glow = 0.5f }),
            (Jellyfish.MakeMesh(Color.Hex(0x90E8FF, 0.45f), Color.Hex(0x50A0FF, 0.8f), Color.Hex(0xC0FFFF, 0.4f)), new Material { Blend = Blend.Fade, IsTwoSided = true, Glow = 0.6f }),
        ];
        int count = 0;
        while (count < Jellyfishes)
        {
            var home = AnyPlace(random);
            var shares = ReefMap.SharesAt(new Vector2(home.X, home.Z));
            if (random.NextSingle() > shares.Deep + (shares.Sand * 0.25f) + (shares.Canyon * 0.15f)) { continue; }
            home.Y = rock.GroundAt(home) + 7 + (random.NextSingle() * 9);
            if (rock.DistanceTo(home) < 5) { continue; }

            var (mesh, material) = kinds[random.Next(kinds.Length)];
            var jellyfish = new SceneObject("Jellyfish", place);
            jellyfish.Transform.Position = home;
            jellyfish.Transform.LocalScale = new Vector3(0.7f + (random.NextSingle() * 1.1f));
            jellyfish.Add(new SkinnedMeshRenderer { Mesh = mesh, Material = material });
            jellyfish.Add(new Jellyfish { Phase = random.NextSingle() * 40 });
            count++;
        }
    }

    private static Vector3 AnyPlace(Random random) =>
        new((random.NextSingle() - 0.5f) * 2 * ReefMap.Reach, 0, (random.NextSingle() - 0.5f) * 2 * ReefMap.Reach);
}
