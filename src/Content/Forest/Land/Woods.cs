/*
 * Scatters trees over the forest map and turns each accepted place into a transform, which the
 * drawing and the colliders then both read. FindPlaces walks a jittered grid for each stand and
 * passes each candidate through LikingOf, HasGround and TakeRoom before FootAt sets its height.
 * Show and AddColliders take one tree with its array of transforms, and AddColliders reads size
 * and position back out of the matrices.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Finds the places of the trees and shows them there.</summary>
internal static class Woods
{
    /// <summary>
    /// Metres along a square of the lookup grid. TakeRoom looks only one square around, so half the
    /// sum of two rooms must not exceed this, or overlaps go unnoticed.
    /// </summary>
    private const float SquareSize = 8;

    /// <summary>The same for each forest; those that come first take the room.</summary>
    public static Matrix4x4[][] FindPlaces(IReadOnlyList<Stand> stands, HeightField ground)
    {
        // Shared by all stands, so a later stand also keeps clear of the trees of earlier ones.
        var taken = new Dictionary<(int, int), List<(Vector2 Place, float Room)>>();
        var copies = new Matrix4x4[stands.Count][];
        foreach (var (i, stand) in stands.Index())
        {
            var places = new List<Matrix4x4>();
            // The seed hangs on the index: reordering the stands changes their patterns as well as
            // who comes first.
            var random = new Random(i + 100);
            const float Reach = (ForestMap.Side / 2) - 4;
            for (float z = -Reach; z < Reach; z += stand.Spacing)
            {
                for (float x = -Reach; x < Reach; x += stand.Spacing)
                {
                    var place = new Vector2(x, z) + (new Vector2(random.NextSingle(), random.NextSingle()) * stand.Spacing);
                    // All five numbers are drawn before any test, so a refused candidate doesn't
                    // shift the random values of those after it.
                    var (chance, size, yaw) = (random.NextSingle(), random.NextSingle(), random.NextSingle() * 360);
                    if (chance > LikingOf(stand, place)) { continue; }
                    size = stand.Least + ((stand.Most - stand.Least) * size);
                    // TakeRoom comes last because it records the place when it succeeds; a tree
                    // refused afterwards would still hold its room.
                    if (!HasGround(place, stand.Tree, size, ground) || !TakeRoom(taken, place, stand.Room * size)) { continue; }
                    var foot = FootAt(place, stand.Tree.TrunkRadius * size, ground);
                    // Translation comes last, so that neither scale nor turn moves the foot.
                    places.Add(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(foot));
                }
            }
            copies[i] = [.. places];
        }
        return copies;
    }

    public static void Show(Transform place, Tree tree, Matrix4x4[] copies)
    {
        var stand = new SceneObject(tree.Name, place);
        var leaves = stand.Add(new ScatterRenderer { Mesh = tree.Leaves, Material = tree.Foliage, Places = copies, VisibleRange = Tree.PictureFrom, IsContinued = true, HasShadow = false, GivesWay = true });
        bool isYoung = tree.TrunkRadius < 0.1f;
        stand.Add(new ScatterRenderer
        {
            Mesh = tree.Wood,
            Material = tree.Bark,
            Places = copies,
            VisibleRange = Tree.PictureFrom,
            IsContinued = true,
            HasShadow = false,
            GivesWay = true,
            // The roots hide a wolf, too.
            StemRadius = isYoung ? 0 : tree.TrunkRadius * 1.4f,
            GivesWayWith = isYoung ? leaves : null,
        });
        stand.Add(new ScatterRenderer { Mesh = tree.Leaves, Views = tree.Picture.Views, Material = tree.Picture.Material, Places = copies, VisibleFrom = Tree.PictureFrom, VisibleRange = 200, HasShadow = false });
    }

    /// <summary>Nobody runs through trunks.</summary>
    public static void AddColliders(Transform place, Tree tree, Matrix4x4[] copies)
    {
        foreach (var copy in copies)
        {
            // The scale is uniform and a turn keeps lengths, so the first row's length is the
            // tree's size.
            float size = new Vector3(copy.M11, copy.M12, copy.M13).Length();
            if (ForestMap.DistanceFromMiddle(new Vector2(copy.M41, copy.M43)) > ForestMap.Reach + 2) { continue; }
            var trunk = new SceneObject("Trunk", place) { Layer = Layers.Obstacle, Tag = Tags.GivesWay };
            trunk.Transform.Position = copy.Translation;
            trunk.Add(new CapsuleCollider { Radius = tree.TrunkRadius * size * 1.1f, Height = 5, Center = new Vector3(0, 2, 0) });
        }
    }

    /// <summary>On the slopes around the forest woods close the view also where a meadow lies below.</summary>
    private static float LikingOf(Stand stand, Vector2 place)
    {
        var wood = ForestMap.WoodlandAt(place);
        // With a wall of 0.5 and a meadow of 0.8, 0.4 leaves the meadow, birch gains 0.32, and
        // pine and spruce 0.24 each.
        float slope = LandShape.WallAt(place) * wood.Meadow;
        return stand.Likes.Of(wood with { Meadow = wood.Meadow - slope, Birch = wood.Birch + (slope * 0.8f), Pine = wood.Pine + (slope * 0.6f), Spruce = wood.Spruce + (slope * 0.6f) });
    }

    /// <summary>So deep that on a slope no root hangs in the air.</summary>
    private static Vector3 FootAt(Vector2 place, float trunk, HeightField ground)
    {
        var foot = ForestMap.OnGround(ground, place);
        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
            // Takes the lowest of eight points around the trunk, 0.1 m deeper; a trunk of 0.3 m is
            // probed 0.66 m out.
            foot.Y = MathF.Min(foot.Y, ForestMap.HeightAt(ground, place + (new Vector2(sin, cos) * (trunk * 2.2f))) - 0.1f);
        }
        return foot;
    }

    private static bool HasGround(Vector2 place, Tree tree, float size, HeightField ground)
    {
        float trunk = tree.TrunkRadius * size;
        // Whoever walks there keeps boughs at the height of the eyes off a path.
        float room = tree.CrownFoot * size < 2 ? (tree.CrownReach * size) + 0.8f : 0;
        if (ForestMap.DistanceToPath(place) < MathF.Max(trunk + 1.6f, room) || Burrows.DistanceTo(place) < trunk + 2) { return false; }
        // Whoever ran along the thorns got caught between them and a trunk.
        float thorns = BossLand.DistanceTo(place);
        // Refuses a band about the edge: for a trunk of 0.3 m, distances between -0.3 and 1.9
        // fail, while lower ones pass.
        if (thorns > -trunk && thorns < trunk + 1.6f) { return false; }
        if (LandShape.PondAt(place) < 1.2f || Brook.Nearest(place).Distance < trunk + Brook.HalfWidth + 1.2f) { return false; }
        // Nobody gets to the steep slopes around the forest.
        return ForestMap.NormalAt(ground, place).Y > (LandShape.WallAt(place) > 0.1f ? 0.55f : 0.75f);
    }

    private static bool TakeRoom(Dictionary<(int, int), List<(Vector2 Place, float Room)>> taken, Vector2 place, float room)
    {
        // Floor, since a bare cast rounds towards zero and would put -3 and 3 into the same
        // square.
        var (column, row) = ((int)MathF.Floor(place.X / SquareSize), (int)MathF.Floor(place.Y / SquareSize));
        for (int i = 0; i < 9; i++)
        {
            if (!taken.TryGetValue((column + (i % 3) - 1, row + (i / 3) - 1), out var others)) { continue; }
            foreach (var other in others)
            {
                // Room counts as a diameter: rooms of 3 and 5 need 4 m between the trunks.
                if (Vector2.Distance(place, other.Place) < (room + other.Room) / 2) { return false; }
            }
        }
        if (!taken.TryGetValue((column, row), out var own)) { taken.Add((column, row), own = []); }
        own.Add((place, room));
        return true;
    }
}
