using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>The clearing before the den, where the boss and its guards stand, and the thorns that keep newcomers out of it.</summary>
internal static class BossLand
{
    /// <summary>Metres across and along the clearing, seen from the den.</summary>
    private static readonly Vector2 size = new(44, 50);

    /// <summary>Metres between the clearing and its thorns: whoever runs into them is not inside yet.</summary>
    private const float Margin = 2;

    /// <summary>Metres from the clearing to behind the forest's border, on the side of the den: who squeezed in there found no way on.</summary>
    private const float Backyard = 12;

    /// <summary>Metres of ground that ways leave out behind the thorns: whoever runs into them is never nearer to their other side.</summary>
    private const float Depth = 4;

    /// <summary>Metres between two brambles.</summary>
    private const float ThornSpacing = 1.25f;

    /// <summary>How many times the den's size its middle lies before the den.</summary>
    private const float MiddleBeforeDen = 1.6f;

    private static Burrows.Plan Den { get; } = Array.Find(Burrows.Plans, static plan => plan.ForBoss)!;

    /// <summary>Within the thorns, or no farther from them than told.</summary>
    public static bool Contains(Vector2 place, float distance)
    {
        var local = ToLocal(place);
        return MathF.Abs(local.X) < (size.X / 2) + Margin + distance && MathF.Abs(local.Y) < (size.Y / 2) + Margin + distance;
    }

    /// <summary>How far a place is from the thorns, less than 0 behind them.</summary>
    public static float DistanceTo(Vector2 place)
    {
        var half = (size / 2) + new Vector2(Margin);
        return (ReachOf(ToLocal(place) / half) - 1) * half.X;
    }

    /// <param name="leaves">What the thorns are green with.</param>
    public static void AddMarkers(Transform markers, HeightField ground, Material leaves)
    {
        var rotation = Angles.FromEuler(0, Den.Yaw);
        Vector3 Before(float distance) => ForestMap.OnGround(ground, Burrows.Before(Den, distance));

        var stand = Mark("Boss point", Before(2.6f));
        var convoy = new List<SceneObject>();
        for (int i = 1; i <= 2; i++)
        {
            var guard = stand.AddChild("Convoy point", new Vector3(i * 2.5f, 0, i * 0.8f));
            guard.Transform.LocalRotation = Angles.FromEuler(0, i * 12);
            convoy.Add(guard);
        }
        stand.Add(new BossSpawnPoint { ConvoyPointGOs = convoy });
        Mark("Boss death point", Before(0)).Add<BossDeathPoint>();

        var zone = Mark("Boss zone", Before(MiddleBeforeDen));
        AddArea("Land", 0, size.Y);
        AddArea("Backyard", -(size.Y + Backyard) / 2, Backyard);
        zone.Add<BossZone>();
        AddThorns(Mark("Boss block", Before(MiddleBeforeDen)), ground, leaves);

        void AddArea(string name, float ahead, float length)
        {
            var area = zone.AddChild(name, new Vector3(0, 0, ahead));
            area.Add(new BoxCollider { Size = new Vector3(size.X, 30, length), IsTrigger = true });
            area.Add<TriggerEvents>();
        }

        SceneObject Mark(string name, Vector3 place)
        {
            var mark = new SceneObject(name, markers);
            mark.Transform.SetPose(place, rotation);
            return mark;
        }
    }

    private static void AddThorns(SceneObject block, HeightField ground, Material leaves)
    {
        var edge = Edge();
        var barrier = block.AddChild("Thorns");
        barrier.Layer = Layers.Border;
        barrier.Add(new MeshCollider { Mesh = Wall(edge) });

        // Nor do those get through who find their own way, the wolf's pack least of all.
        var half = (size / 2) + new Vector2(Margin + 0.5f);
        float inset = Depth / 2, length = (half.Y * 2) + Backyard;
        AddObstacle(half.X - inset, -Backyard / 2, Depth, length);
        AddObstacle(inset - half.X, -Backyard / 2, Depth, length);
        AddObstacle(0, half.Y - inset, half.X * 2, Depth);

        var toBlock = Matrix4x4.Invert(block.Transform.Matrix, out var inverse) ? inverse : Matrix4x4.Identity;
        var random = new Random(5);
        var places = new List<Matrix4x4>();
        foreach (var corner in edge)
        {
            var place = Vector3.Transform(new Vector3(corner.X, 0, corner.Y), block.Transform.Matrix);
            // Beyond the forest's own border nobody comes, and nothing grows in the brook.
            if (ForestMap.DistanceFromMiddle(new Vector2(place.X, place.Z)) > ForestMap.Reach + 4) { continue; }
            var foot = ForestMap.OnGround(ground, new Vector2(place.X, place.Z));
            places.Add(Matrix4x4.CreateScale(1.1f + (random.NextSingle() * 0.5f)) * Matrix4x4.CreateRotationY(random.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(foot) * toBlock);
        }
        var bushes = barrier.AddChild("Leaves").Add(new ScatterRenderer { Mesh = Bush(17, 0.78f), FarMesh = Bush(7, 1.2f), FarFrom = 16, Material = leaves, Places = [.. places], VisibleRange = 120, GivesWay = true, HasShadow = false });
        barrier.Add(new ScatterRenderer
        {
            Mesh = Bramble(1),
            FarMesh = Bramble(0),
            Material = new Material { IsTwoSided = true, IsFoliage = true, Sway = 0.003f },
            Places = [.. places],
            VisibleRange = 120,
            GivesWay = true,
            GivesWayWith = bushes,
        });
        var label = ThornLabel.Add(block, eye => ThornsNearest(block.Transform, ground, eye));
        // Read from before the thorns, and not from beyond the pond.
        block.Add(new BossBlock { visibilityLerpRange = new Vector2(42, 48), CanvasGroup = label, LevelLockParams = label.FindInChildren<TextParameters>() });

        void AddObstacle(float aside, float ahead, float width, float length) => barrier.Add(new NavObstacle
        {
            Shape = NavObstacleShape.Box,
            Carves = true,
            Center = new Vector3(aside, 0, ahead),
            Size = new Vector3(width, 60, length),
        });
    }

    private static Vector3 ThornsNearest(Transform block, HeightField ground, Vector3 eye)
    {
        var way = (block.ToLocal(eye) with { Y = 0 }).Normalized();
        var corner = EdgeTowards(way == Vector3.Zero ? Vector2.UnitY : new Vector2(way.X, way.Z));
        var place = block.ToWorld(new Vector3(corner.X, 0, corner.Y));
        return ForestMap.OnGround(ground, new Vector2(place.X, place.Z));
    }

    /// <summary>Once round the clearing with rounded corners, clockwise as seen from above.</summary>
    private static Vector2[] Edge()
    {
        int count = (int)((size.X + size.Y + Backyard) * 1.75f / ThornSpacing);
        var edge = new Vector2[count];
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            edge[i] = EdgeTowards(new Vector2(sin, cos));
        }
        return edge;
    }

    private static Vector2 EdgeTowards(Vector2 way) => way / ReachOf(way) * ((size / 2) + new Vector2(Margin, way.Y < 0 ? Margin + Backyard : Margin));

    /// <summary>Round enough to look grown, and still outside the corners of the clearing.</summary>
    private static float ReachOf(Vector2 way) => MathF.Pow(MathF.Pow(MathF.Abs(way.X), 12) + MathF.Pow(MathF.Abs(way.Y), 12), 1 / 12f);

    private static Vector2 ToLocal(Vector2 place)
    {
        var way = place - Burrows.Before(Den, MiddleBeforeDen);
        var local = Vector3.Transform(new Vector3(way.X, 0, way.Y), Angles.FromEuler(0, -Den.Yaw));
        return new Vector2(local.X, local.Z);
    }

    /// <summary>Solid from without only: whoever is inside may leave.</summary>
    private static Mesh Wall(Vector2[] edge)
    {
        var vertices = new Vector3[edge.Length * 2];
        var triangles = new List<int>();
        for (int i = 0; i < edge.Length; i++)
        {
            vertices[i * 2] = new Vector3(edge[i].X, -20, edge[i].Y);
            vertices[(i * 2) + 1] = new Vector3(edge[i].X, 40, edge[i].Y);
            int next = (i + 1) % edge.Length * 2;
            triangles.AddRange([i * 2, next + 1, (i * 2) + 1, i * 2, next, next + 1]);
        }
        return new Mesh { Name = "Thorns", Vertices = vertices, Triangles = [.. triangles] };
    }

    /// <summary>So dense that nobody thinks of getting through.</summary>
    private static Mesh Bush(int sprays, float size)
    {
        var crown = new Crown(new Vector3(0, 0.5f, 0), new Vector3(0.9f, 0.8f, 0.9f), Color.Hex(0x2E4A2A), Color.Hex(0x7E9C46), new Random(8));
        crown.AddPuff(new Vector3(0, 0.5f, 0), 0.85f, sprays, size);
        return crown.Finish("Bush");
    }

    /// <summary>Canes that bow to the ground, with thorns, and roses in flower.</summary>
    private static Mesh Bramble(int fineness)
    {
        var (wood, shine) = (Color.Hex(0x42342A), Color.Hex(0x77604A));
        var random = new Random(3);
        var sheets = new Sheets();
        int canes = fineness > 0 ? 8 : 5;
        int joints = fineness > 0 ? 7 : 4;
        for (int i = 0; i < canes; i++)
        {
            float angle = i * 2.4f;
            var way = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
            float reach = 0.7f + (random.NextSingle() * 0.5f), height = 0.95f + (random.NextSingle() * 0.5f);
            Vector3 At(float share) => (way * ((share - 0.35f) * reach)) + new Vector3(0, (4 * share * (1 - share) * height) - 0.05f, 0);
            var line = new Vector4[joints + 1];
            for (int j = 0; j <= joints; j++) { line[j] = new Vector4(At(j / (float)joints), 0.035f - (0.02f * j / joints)); }
            sheets.AddTube(3, line, (_, v) => Color.Lerp(wood, shine, v));
            if (fineness == 0) { continue; }
            for (int j = 1; j < 7; j++)
            {
                var foot = At(j / 7f);
                var out_ = Vector3.Normalize(new Vector3(random.NextSingle() - 0.5f, random.NextSingle() * 0.8f, random.NextSingle() - 0.5f));
                sheets.Add(1, 1, (u, v) => foot + (out_ * (v * 0.08f)) + (way * ((u - 0.5f) * 0.035f * (1 - v))), (_, v) => Color.Lerp(wood, shine, v));
                if (j % 3 == i % 3) { AddRose(foot + new Vector3(0, 0.07f, 0), Vector3.Normalize(out_ + way + Vector3.UnitY)); }
            }
        }
        return sheets.Finish("Bramble", 0.4f);

        void AddRose(Vector3 heart, Vector3 facing)
        {
            var right = Vector3.Normalize(Vector3.Cross(facing, Vector3.UnitX));
            var ahead = Vector3.Cross(facing, right);
            var petal = Color.Lerp(Color.Hex(0xE05A8C), Color.Hex(0xFFB4CC), random.NextSingle());
            // Round, and so one from all sides: five petals around the bud that the others still are.
            sheets.Add(10, 2, (u, v) =>
            {
                var (y, x) = MathF.SinCos(u is 1 ? 0 : u * MathF.Tau);
                float wide = v * (0.085f + (0.022f * MathF.Cos(u * MathF.Tau * 5)));
                return heart + (((right * x) + (ahead * y)) * wide) + (facing * (0.06f * (1 - (v * v * v))));
            }, (u, v) => Color.Lerp(petal * 0.72f, petal, v) * (0.88f + (0.12f * MathF.Cos(u * MathF.Tau * 5))));
        }
    }
}
