/*
 * Scatters the plants of the main scene over ground, coral beds and rocks, and turns the resulting
 * matrices into renderers and colliders. PlantGround comes first and returns one gardener per
 * plant; PlantRocks needs these same gardeners, lets them go on to the rocks and gathers their
 * places; Build draws what it is given. Plants, gardeners and copies share one index, so their
 * order must not change between the calls. Before the places are returned, MakeRoom thins and
 * shrinks them with the help of Bodies, a grid of balls that lives only for that pass.
 */
using System.Linq;
using System.Runtime.InteropServices;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Plants everything that grows in the main scene, by what each kind likes.</summary>
internal static class Gardens
{
    /// <summary>Begins with what the rocks need not be carved for.</summary>
    public static Gardener[] PlantGround(IReadOnlyList<Plant> plants, RockMass rock)
    {
        var gardeners = new Gardener[plants.Count];
        ParallelWork.For(0, plants.Count, i => (gardeners[i] = new Gardener(plants[i], rock, i)).PlantGround());
        // Two beds can pick the same gardener, so giants are planted one bed after another, once
        // all gardeners exist.
        PlantGiants(plants, gardeners);
        return gardeners;
    }

    /// <summary>One in each bed of corals, of a kind that does well there.</summary>
    private static void PlantGiants(IReadOnlyList<Plant> plants, Gardener[] gardeners)
    {
        foreach (var bed in CoralBeds.All)
        {
            if (bed.Radius == 0 || Caves.IsNear(new Vector3(bed.Middle.X, 0, bed.Middle.Y))) { continue; }
            var shares = ReefMap.SharesAt(bed.Middle);
            int[] kinds = [.. Enumerable.Range(0, plants.Count).Where(i => IsAtHome(plants[i]))];
            // The product is cut to a whole number before the remainder is taken. With 498 and
            // four kinds at home the remainder is 2, so the third kind grows here. The same bed
            // gets the same kind again as long as that list stays the same.
            if (kinds.Length > 0) { gardeners[kinds[(int)(bed.Number * 997) % kinds.Length]].PlantGiant(bed); }

            // Those that nobody can swim through stand where there is room to swim around them.
            bool IsAtHome(Plant plant) => plant.IsGiant && plant.Likes.Of(shares) > 0.2f
                && (plant.SolidFrom == 0 || shares.Sand > 0.7f)
                && Vector2.Distance(bed.Middle, plant.Avoids.Place) > plant.Avoids.Distance;
        }
    }

    /// <returns>The places of all plants, those on the ground too.</returns>
    public static Matrix4x4[][] PlantRocks(IReadOnlyList<Plant> plants, Gardener[] gardeners, IReadOnlyList<RockBlock> rocks)
    {
        var copies = new Matrix4x4[plants.Count][];
        var measured = new (RockBlock, float[])[rocks.Count];
        // The areas are summed once per rock here, because the gardener of each plant goes through
        // all of them.
        ParallelWork.For(0, rocks.Count, i => measured[i] = (rocks[i], rocks[i].SumAreas()));
        ParallelWork.For(0, plants.Count, i =>
        {
            gardeners[i].PlantRocks(measured);
            copies[i] = gardeners[i].Places;
        });
        // Room is shared out across kinds, so this has to wait until the places of the last kind
        // are known.
        MakeRoom(plants, copies);
        return copies;
    }

    /// <summary>What has a body would cut its neighbours: the largest take their room first, and the others stay as small as what is left. Nothing else grows through them either.</summary>
    private static void MakeRoom(IReadOnlyList<Plant> plants, Matrix4x4[][] copies)
    {
        var wishes = new List<(int Kind, Matrix4x4 Copy)>();
        var sizes = new List<float>();
        for (int i = 0; i < copies.Length; i++)
        {
            if (plants[i].Room == 0) { continue; }
            foreach (var copy in copies[i])
            {
                wishes.Add((i, copy));
                // The first row of the matrix is as long as the copy's scale along X. It is
                // negated so that an ascending sort puts the largest first.
                sizes.Add(-new Vector3(copy.M11, copy.M12, copy.M13).Length());
            }
            // Emptied because only the copies that find room are written back; a kind of which
            // none fits ends up with no places.
            copies[i] = [];
        }
        // Sizes are the keys and wishes move along with them, so index i still means the same copy
        // in both lists.
        CollectionsMarshal.AsSpan(sizes).Sort(CollectionsMarshal.AsSpan(wishes));

        var bodies = new Bodies();
        var grown = new List<Matrix4x4>[copies.Length];
        foreach (var (i, (kind, copy)) in wishes.Index())
        {
            var plant = plants[kind];
            // Room is the reach of a copy of scale 1. With Room 1.5, size 2 and 2.4 metres free,
            // fit is 1.6: the copy is scaled by 0.8 about its own place and takes a ball of 2.4
            // metres, which just touches its neighbour.
            float size = -sizes[i], fit = MathF.Min(size, bodies.RoomAt(copy.Translation) / plant.Room);
            // A copy given up here adds no ball, so smaller ones after it may still use the spot.
            if (fit < plant.Size.Least) { continue; }
            (grown[kind] ??= []).Add(Matrix4x4.CreateScale(fit / size) * copy);
            bodies.Add(copy.Translation, fit * plant.Room);
        }
        // The balls are complete by now and are only read. Kinds without a body lose the copies
        // that stand inside one, except flat ones, which stay as they are.
        ParallelWork.For(0, copies.Length, i =>
        {
            if (grown[i] is { } own) { copies[i] = [.. own]; }
            else if (!plants[i].IsFlat) { copies[i] = Array.FindAll(copies[i], copy => bodies.RoomAt(copy.Translation) > 0); }
        });
    }

    /// <summary>Around the caps of a lantern of a metre's height.</summary>
    private static Mesh MakeHalo()
    {
        var sheets = new Sheets();
        // Opacity at the middle, halfway and at the edge: v of 0, 0.5 and 1 gives index 0, 1 and
        // 2. The 0 at the end lets the disc fade out without a visible rim.
        float[] light = [0.36f, 0.12f, 0];
        sheets.Add(8, 2, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            return new Vector3(cos, sin, 0) * (v * 0.62f) + new Vector3(0, 0.82f, 0);
        }, (_, v) => Color.White.WithAlpha(light[(int)MathF.Round(v * 2)]));
        return sheets.Finish("Halo");
    }

    public static void Build(Transform place, IReadOnlyList<Plant> plants, Matrix4x4[][] copies)
    {
        var halo = MakeHalo();
        foreach (var (i, plant) in plants.Index())
        {
            if (copies[i].Length == 0) { continue; }
            var patch = new SceneObject(plant.Name, place);
            var growth = patch.Add(new ScatterRenderer
            {
                Mesh = plant.Near,
                CloseMesh = plant.Close,
                CloseTo = plant.CloseTo,
                MiddleMesh = plant.Middle,
                MiddleFrom = plant.FarFrom * 0.6f,
                FarMesh = plant.Far,
                Material = plant.Material,
                Places = copies[i],
                VisibleRange = plant.VisibleRange,
                FarFrom = plant.FarFrom,
                HasShadow = plant.OnGround && !plant.IsFlat,
                GivesWay = true,
            });
            if (plant.SolidFrom > 0) { AddColliders(patch.Transform, plant, copies[i]); }
            if (plant.Shine is { } light)
            {
                patch.AddChild("Halo").Add(new ScatterRenderer
                {
                    Mesh = halo,
                    Material = new Material { Shading = Shading.Unlit, Blend = Blend.Add, Color = light },
                    Places = copies[i],
                    VisibleRange = plant.VisibleRange * 0.6f,
                    FacesEye = true,
                    GivesWay = true,
                    GivesWayWith = growth,
                    HasShadow = false,
                });
            }
        }
    }

    private static void AddColliders(Transform patch, Plant plant, Matrix4x4[] copies)
    {
        foreach (var copy in copies)
        {
            Matrix4x4.Decompose(copy, out var scale, out var rotation, out var position);
            // Smaller copies can be swum through: with SolidFrom 1.5, a scale of 1.4 gets no
            // collider and 1.5 does.
            if (scale.X < plant.SolidFrom) { continue; }
            var body = new SceneObject(plant.Name, patch) { Layer = Layers.Obstacle, Tag = Tags.GivesWay };
            body.Transform.SetPose(position, rotation);
            body.Transform.LocalScale = scale;
            body.Add(new MeshCollider { Mesh = plant.Far });
        }
    }

    /// <summary>Balls that nothing else may reach into, by squares of the map.</summary>
    private sealed class Bodies
    {
        /// <summary>Two of the largest side by side fit into it.</summary>
        private const float Side = 8;

        private readonly Dictionary<(int, int), List<(Vector3 Place, float Reach)>> squares = [];

        public void Add(Vector3 place, float reach)
        {
            var square = SquareOf(place);
            if (!squares.TryGetValue(square, out var bodies)) { squares.Add(square, bodies = []); }
            bodies.Add((place, reach));
        }

        /// <summary>Metres to the nearest of them; less than 0 within one.</summary>
        public float RoomAt(Vector3 place)
        {
            var (column, row) = SquareOf(place);
            // Only the square of the place and the eight around it are searched, so no answer is
            // greater than Side. A ball further off has its middle at least 8 metres away, and
            // cannot touch a newcomer as long as their reaches together are no more than that.
            float room = Side;
            for (int i = 0; i < 9; i++)
            {
                // Counts through the nine squares: i = 5 gives column + 1 and the same row.
                if (!squares.TryGetValue((column + (i % 3) - 1, row + (i / 3) - 1), out var bodies)) { continue; }
                foreach (var (other, reach) in bodies) { room = MathF.Min(room, Vector3.Distance(other, place) - reach); }
            }
            return room;
        }

        /// <summary>
        /// Floor keeps squares equally wide across zero: X of -1 falls into column -1, where a bare
        /// cast would put it into 0. Height is left out here but counts in the distance.
        /// </summary>
        private static (int Column, int Row) SquareOf(Vector3 place) => ((int)MathF.Floor(place.X / Side), (int)MathF.Floor(place.Z / Side));
    }
}
