using System.Linq;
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
        ParallelWork.For(0, rocks.Count, i => measured[i] = (rocks[i], rocks[i].SumAreas()));
        ParallelWork.For(0, plants.Count, i =>
        {
            gardeners[i].PlantRocks(measured);
            copies[i] = gardeners[i].Places;
        });
        PartPlates(plants, copies);
        return copies;
    }

    /// <summary>Wide plates that met at one height would cut each other: the earlier kinds make way, and so do all for the giants, which come last. Nothing grows through them either.</summary>
    private static void PartPlates(IReadOnlyList<Plant> plants, Matrix4x4[][] copies)
    {
        var standing = new List<(Vector3 Place, float Reach)>();
        for (int i = copies.Length - 1; i >= 0; i--)
        {
            if (!plants[i].IsPlate) { continue; }
            copies[i] = Array.FindAll(copies[i], copy =>
            {
                var (place, reach) = (copy.Translation, new Vector3(copy.M11, copy.M12, copy.M13).Length());
                if (IsTaken(place, reach)) { return false; }
                standing.Add((place, reach));
                return true;
            });
        }
        ParallelWork.For(0, copies.Length, i =>
        {
            if (!plants[i].IsPlate && !plants[i].IsFlat) { copies[i] = Array.FindAll(copies[i], copy => !IsTaken(copy.Translation, 0)); }
        });

        bool IsTaken(Vector3 place, float reach) => standing.Exists(other => Vector3.DistanceSquared(other.Place, place) < (other.Reach + reach) * (other.Reach + reach));
    }

    /// <summary>Around the caps of a lantern of a metre's height.</summary>
    private static Mesh MakeHalo()
    {
        var sheets = new Sheets();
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
            patch.Add(new ScatterRenderer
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
            if (scale.X < plant.SolidFrom) { continue; }
            var body = new SceneObject(plant.Name, patch) { Layer = Layers.Obstacle, Tag = Tags.GivesWay };
            body.Transform.SetPose(position, rotation);
            body.Transform.LocalScale = scale;
            body.Add(new MeshCollider { Mesh = plant.Far });
        }
    }
}
