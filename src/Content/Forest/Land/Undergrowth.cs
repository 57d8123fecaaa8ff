/*
 * Describes what grows and lies on the forest floor, and works out where its copies go. List
 * builds pictures, materials and meshes and joins them into herbs with rules for growing;
 * FindPlaces turns these rules and the ground into one array of matrices for each herb, in the
 * order of the list. MakeRoom thins such an array, and Show hands it to a renderer. Grass at
 * trunks and stones has methods of its own, since the trees and stones must have their places
 * first. The random numbers drawn here start from fixed seeds, so the same list and ground give
 * the same places.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>All that grows and lies below the trees: one walks through it.</summary>
internal static class Undergrowth
{
    /// <summary>
    /// The order of this list matters, as FindPlaces passes the index on as the seed for what grows
    /// in the woods. Fern, at index 2, draws from Random(302) and reads its noise at 2 × 7.3 =
    /// 14.6, so a herb put in before it would move the ferns and the woodland herbs after them. One
    /// added at the end moves nothing.
    /// </summary>
    public static IReadOnlyList<Herb> List()
    {
        // All that grows waits for them.
        var pictures = new Texture[8];
        // Each turn fills only its own slot, so no lock is needed. The materials below pick their
        // pictures by these numbers, and 7 falls to the last arm: a ninth picture needs a longer
        // array and an arm before that one.
        ParallelWork.For(0, pictures.Length, i => pictures[i] = i switch
        {
            0 => Nest.Hay(),
            1 => LeafPictures.Fallen(9),
            2 => LeafPictures.Sward(3),
            3 => LeafPictures.Frond(8),
            4 => LeafPictures.Broad(LeafPainter.Pointed, 170, 0.14f, 0.06f, 6),
            5 => LeafPictures.Clover(14),
            6 => Nest.Wisp(),
            _ => LeafPictures.Scratches(25),
        });
        var blades = Leafy(0.05f);
        var fern = Cut(pictures[3], 0.03f);
        var sward = Cut(pictures[2], 0.02f);
        // Cut along the same Cutoff that the material draws with, so that mesh and picture agree
        // on what is see-through. Were only one of them changed, blades would lose their edges or
        // carry an empty border.
        var tuft = SheetOutline.OfLying(pictures[2], sward.Cutoff, strips: 1);
        var frond = SheetOutline.OfLying(pictures[3], fern.Cutoff, strips: 3);
        var farFrond = SheetOutline.OfLying(pictures[3], fern.Cutoff, strips: 2);
        var leaves = Cut(pictures[1], 0);
        // The light under trees is green, and would make hay look fresh.
        var dry = Color.Hex(0xFFE8D0);
        var clover = Cut(pictures[5], 0);
        var stone = new Material { Texture = Cobbles.Picture };
        var fallen = new Material { IsTwoSided = true, IsFoliage = true };
        var hay = new Material(fallen) { Color = dry };
        var (shade, sun) = (Color.Hex(0x2C4A24), Color.Hex(0x9CB84A));
        // Its feet have the colour of the ground that they stand on.
        var (turf, blade) = (Color.Hex(0x6C8442), Color.Hex(0x9ABC5C));
        // Three more herbs are made from this one by "with" below. They have OwnPlaces or
        // InBurrows, which go before the rules of the woods, so Likes, Grove and Depth count only
        // for this one. FromBrook below zero lets it lie up to 1.2 m inside the edge of the brook,
        // with its depth taken from the brook's own level.
        var gravel = new Herb("Gravel", Herbs.Gravel(15, 6, 3), new Material())
        {
            FarMesh = Herbs.Gravel(8, 4, 3),
            FarFrom = 6.5f,
            Likes = new(1, 1, 1, 1, 1, 0),
            Spacing = 0.75f,
            Size = (0.7f, 1.3f),
            // Washed together in drifts, with bare mud between them.
            Grove = 1.7f,
            Share = 0.4f,
            // Along the edge of the water. The stones below it are a picture.
            Depth = (-0.02f, 0.07f),
            IsOnPaths = true,
            IsSpread = true,
            FromBrook = -1.2f,
            VisibleRange = 14,
        };
        // InBurrows stays 3 in the two copies made by "with", but has no effect there: PlacesOf
        // looks at OwnPlaces first.
        var bones = new Herb("Bones", Herbs.Bones(), new Material()) { Likes = default, Spacing = 1, Size = (0.9f, 1.2f), IsSpread = true, InBurrows = 3, VisibleRange = 16 };
        return
        [
            // Which the eye finds farther away, where the sward has gone.
            new("Tussocks", Herbs.Sward(tuft, 3, 0.8f, 0.24f, turf, Color.Lerp(turf, blade, 0.65f), 12), sward)
            {
                // Share sets how high the noise must be: 0.5 + ((0.5 - 0.8) × 0.5) = 0.35 for
                // tussocks, against 0.62 for tall grass with its 0.26. OnMounds adds places on
                // ledges to those in the woods.
                FarMesh = Herbs.Sward(tuft, 1, 1.5f, 0.26f, turf, Color.Lerp(turf, blade, 0.3f), 13), FarFrom = 10,
                Likes = new(1, 0.8f, 0.9f, 0.4f, 0.3f, 0.9f), Spacing = 1.8f, Size = (1.2f, 1.7f), Grove = 9, Share = 0.8f, IsSpread = true, IsTurf = true, OnMounds = 60, VisibleRange = 36,
            },
            new("Tall grass", Herbs.Grass(9, 0.034f, 0.6f, Color.Hex(0x5C6E30), Color.Hex(0xD2C67C), 2), blades)
            {
                FarMesh = Herbs.Grass(4, 0.08f, 0.6f, Color.Hex(0x5C6E30), Color.Hex(0xD2C67C), 2), FarFrom = 13,
                Likes = new(1, 0.05f, 0.3f, 0.1f, 0, 0.8f), Spacing = 1.1f, Size = (0.5f, 0.95f), Grove = 12, Share = 0.26f, VisibleRange = 26,
            },
            new("Fern", Herbs.Fern(frond, 8, shade, sun), fern)
            {
                FarMesh = Herbs.Fern(farFrond, 5, shade, sun), Likes = new(0, 0.9f, 0.5f, 0.3f, 0.8f, 0.6f), Spacing = 1.9f, Size = (0.55f, 1.15f), Grove = 14, Share = 0.36f, OnMounds = 34, VisibleRange = 31,
            },
            Flowers("Daisies", 7, 0.11f, 7, 0.15f, 0xFFFFFF, 0xFFC830, 3) with { Likes = new(1, 0, 0.1f, 0, 0, 0.1f) },
            Flowers("Buttercups", 7, 0.085f, 5, 0.5f, 0xFFE040, 0xF0A020, 4) with { Likes = new(0.9f, 0, 0.2f, 0, 0, 0.7f) },
            Flowers("Bellflowers", 6, 0.1f, 5, 0.7f, 0x8C7CF0, 0xE8E0FF, 5) with { Likes = new(0.5f, 0.7f, 0.9f, 0.3f, 0.1f, 0) },
            Flowers("Wood anemones", 8, 0.12f, 6, 0.25f, 0xF6F0FF, 0xF0E070, 6) with { Likes = new(0, 0.9f, 0.6f, 0, 0.3f, 0), Size = (0.16f, 0.28f) },
            // No higher than the wolf's back: right before the eye each star would hide as much as a wolf.
            Flowers("Fireweed", 8, 0.065f, 5, 0.5f, 0xF070B8, 0xFFDC60, 7) with { Likes = new(0.4f, 0, 0, 0.6f, 0.2f, 0), Size = (0.34f, 0.6f), VisibleRange = 31 },
            new("Stones", Cobbles.Boulder(9, 16, 1), stone)
            {
                FarMesh = Cobbles.Boulder(4, 7, 1), Likes = new(0.25f, 0.3f, 0.2f, 0.8f, 0.5f, 0.2f), Spacing = 4.2f, Size = (0.1f, 0.42f), Grove = 16, Share = 0.45f, Depth = (float.MinValue, 0.3f), IsOnPaths = true, GrassAround = 0.66f, VisibleRange = 42, FarFrom = 10,
            },
            new("Glowcaps", Herbs.Glowcaps(), new Material { Glow = 0.75f }) { Likes = default, Spacing = 1, Size = (0.2f, 0.45f), InBurrows = 7, VisibleRange = 30 },
            new("Rapids", Cobbles.Boulder(8, 14, 2), stone) { FarMesh = Cobbles.Boulder(4, 7, 2), Likes = default, Spacing = 1, Size = (0.3f, 0.85f), IsAtFalls = true, VisibleRange = 70, FarFrom = 15 },
            new("Reeds", Herbs.Reeds(13, 2, 1), blades)
            {
                FarMesh = MeshSimplifier.Copy(Herbs.Reeds(7, 1, 2), hasPicture: false, shade: 0.02f, error: 0.03f), Likes = new(1, 1, 1, 1, 1, 1), Spacing = 0.85f, Size = (0.95f, 1.65f), Grove = 8, Share = 0.62f, Depth = (0.17f, 0.65f), Draught = 0.1f, VisibleRange = 70, FarFrom = 17,
            },
            new("Water lilies", Herbs.Lilies(1), new Material { IsFoliage = true, IsTwoSided = true })
            {
                // Draught 0 lays them at the level of the water, not on its bed. That needs a
                // Depth which begins above zero: where there is no still water the level is
                // float.MinValue, and the test of depth keeps such places out.
                Likes = new(1, 1, 1, 1, 1, 1), Spacing = 2.6f, Size = (0.8f, 1.3f), Grove = 12, Share = 0.34f, Depth = (0.45f, 1.5f), Draught = 0, VisibleRange = 37,
            },
            new("Shore stones", Cobbles.Boulder(9, 16, 3), stone)
            {
                FarMesh = Cobbles.Boulder(4, 7, 3), Likes = new(1, 1, 1, 1, 1, 0), Spacing = 1.1f, Size = (0.1f, 0.46f), Grove = 4, Share = 0.5f, Depth = (-0.3f, 0.3f), IsOnPaths = true, GrassAround = 0.66f, FromBrook = -0.5f, VisibleRange = 50, FarFrom = 9,
            },
            new("Sedge", Herbs.Sward(tuft, 5, 1.3f, 0.95f, Color.Hex(0x5C7438), Color.Hex(0xA0B85C), 5), sward)
            {
                // Depth counts downwards from the surface, so this runs from 0.75 m above the
                // water to 0.04 m below it.
                FarMesh = Herbs.Sward(tuft, 2, 1.5f, 0.9f, Color.Hex(0x5C7438), Color.Hex(0xA0B85C), 5), FarFrom = 10,
                Likes = new(1, 1, 1, 1, 1, 0), Spacing = 0.65f, Size = (0.25f, 0.6f), Grove = 2.5f, Share = 0.75f, Depth = (-0.75f, 0.04f), IsOnPaths = true, FromBrook = -0.5f, VisibleRange = 26,
            },
            Flowers("Poppies", 5, 0.13f, 4, 0.6f, 0xE8402A, 0x3A2030, 11) with { Likes = new(1, 0, 0, 0, 0, 0), Size = (0.3f, 0.46f) },
            // What one sees at one's feet, and nobody from afar.
            new("Sward", Herbs.Sward(tuft, 12, 0.7f, 0.25f, turf, blade, 8), sward)
            {
                MiddleMesh = Herbs.Sward(tuft, 5, 0.9f, 0.24f, turf, Color.Lerp(turf, blade, 0.85f), 8), MiddleFrom = 6, FarMesh = Herbs.Sward(tuft, 2, 1.4f, 0.24f, turf, Color.Lerp(turf, blade, 0.4f), 8), FarFrom = 10,
                Likes = new(1, 1, 1, 1, 0.9f, 1), Spacing = 1.2f, Size = (0.9f, 1.3f), Grove = 4, Share = 1.5f, IsSpread = true, IsTurf = true, FromBrook = 1, VisibleRange = 20,
            },
            new("Fallen leaves", Herbs.Carpet(), leaves)
            {
                Likes = new(0, 1, 0.6f, 0, 0, 0), Spacing = 1.3f, Size = (0.5f, 1), Grove = 5, Share = 0.5f, IsOnPaths = true, IsSpread = true, VisibleRange = 12,
            },
            new("Cones and twigs", Herbs.Fallen(3, 6, 6, [Color.Hex(0x64482C)], 10), fallen)
            {
                FarMesh = Herbs.Fallen(0, 4, 0, [Color.Hex(0x64482C)], 10), FarFrom = 4.5f,
                Likes = new(0, 0, 0.1f, 1, 1, 0), Spacing = 1.7f, Size = (0.7f, 1), Grove = 4, Share = 0.55f, IsOnPaths = true, IsSpread = true, VisibleRange = 10,
            },
            new("Blown leaves", Herbs.Carpet(), leaves) { Likes = default, Spacing = 1, Size = (0.5f, 0.95f), InBurrows = 50, IsSpread = true, VisibleRange = 26 },
            new("Bushes", Herbs.Bush(Color.Hex(0x4C6C34), Color.Hex(0xA4C05C)), Cut(pictures[4], 0.02f))
            {
                // From 0.4 to 4.5 m above still water. Away from it the depth is hugely negative
                // and fails the lower limit, so bushes keep to the surroundings of ponds.
                Likes = new(0.9f, 0.9f, 0.9f, 0.9f, 0.9f, 0), Spacing = 2, Size = (0.6f, 1.9f), Grove = 8, Share = 0.9f, Depth = (-4.5f, -0.4f), IsOffPaths = true, VisibleRange = 80,
            },
            // Steep ground would be bare: nothing else holds on there.
            new("Bracken", Herbs.Fern(farFrond, 7, shade, Color.Hex(0x8CAC48)), fern)
            {
                // As the one herb with IsOnSlopes that is not turf, it may also grow on walls,
                // where PlacesInWoods leans it outwards, and it keeps 12 m away from burrows
                // instead of 0.5 m.
                FarMesh = Herbs.Fern(farFrond, 5, shade, Color.Hex(0x8CAC48)), Likes = new(0.8f, 1, 1, 1, 1, 0.3f), Spacing = 1.3f, Size = (0.8f, 1.4f), Grove = 7, Share = 0.7f, IsOnSlopes = true, FromBrook = 2.5f, VisibleRange = 47, FarFrom = 10,
            },
            new("Clover", Herbs.Carpet(), clover)
            {
                Likes = new(1, 0.3f, 0.7f, 0.1f, 0, 0.2f), Spacing = 1.3f, Size = (0.6f, 1.1f), Grove = 6, Share = 0.36f, IsSpread = true, VisibleRange = 14,
            },
            new("Bank grass", Herbs.Sward(tuft, 10, 0.6f, 0.36f, turf, blade, 16, isCombed: true), sward)
            {
                MiddleMesh = Herbs.Sward(tuft, 6, 0.75f, 0.38f, turf, blade, 16, isCombed: true), MiddleFrom = 6, FarMesh = Herbs.Sward(tuft, 2, 1.3f, 0.36f, turf, blade, 16, isCombed: true), FarFrom = 13,
                Likes = new(1, 1, 1, 1, 0.9f, 1), Spacing = 1.1f, Size = (0.9f, 1.4f), Grove = 4, Share = 1.3f, IsSpread = true, IsTurf = true, IsOnSlopes = true, FromBrook = 1.5f, VisibleRange = 26,
            },
            // What is seen of a meadow across the water: longer grass in long strokes.
            new("Far grass", Herbs.Sward(tuft, 1, 3.4f, 0.5f, turf, Color.Lerp(blade, Color.Hex(0xD2C67C), 0.4f), 18), sward)
            {
                // Begins at 34 m, just before the tussocks end at 36 m, so that the meadow does
                // not turn bare between the two.
                Likes = new(1, 0.4f, 0.6f, 0.1f, 0, 0.6f), Spacing = 4.2f, Size = (0.8f, 1.3f), Grove = 13, Share = 0.75f, IsSpread = true, VisibleFrom = 34, VisibleRange = 75,
            },
            AtHome("Bedding", Nest.Bedding(), new Material(Cut(pictures[0], 0)) { Color = dry }, BurrowSpots.Nests) with { VisibleRange = 40 },
            AtHome("Straws", Nest.Straws(), new Material(Cut(pictures[6], 0)) { Color = dry }, BurrowSpots.Nests) with { VisibleRange = 18 },
            AtHome("Drifts", Herbs.Drift(), leaves, static ground => BurrowSpots.AtWalls(ground, 26, 0.8f, 1.25f)),
            AtHome("Litter in burrows", Herbs.Fallen(9, 4, 0, [Color.Hex(0x9A6A34), Color.Hex(0x7C5430), Color.Hex(0xA88444)], 29), fallen, static ground => BurrowSpots.OnFloor(ground, 22, 0.7f, 1.1f)) with { VisibleRange = 8 },
            AtHome("Crumbs", Herbs.Gravel(6, 5, 30), new Material { Color = Color.Hex(0xFFEED8) }, static ground => BurrowSpots.OnFloor(ground, 20, 0.22f, 0.5f)) with { VisibleRange = 7 },
            AtHome("Stalks", Nest.Stalks(170, isOnRim: true), hay, BurrowSpots.Nests) with { VisibleRange = 12 },
            AtHome("Lost stalks", Nest.Stalks(22, isOnRim: false), hay, static ground => BurrowSpots.OnFloor(ground, 18, 0.5f, 0.9f)) with { VisibleRange = 10 },
            AtHome("Scratches", Herbs.Carpet(), Cut(pictures[7], 0), static ground => BurrowSpots.OnFloor(ground, 8, 0.45f, 0.6f)) with { VisibleRange = 14 },
            AtHome("Ferns in the sun", Herbs.Fern(frond, 7, shade, sun), new Material(fern) { Cutoff = 0.6f, Color = Color.Hex(0xD8CCB0) }, static ground => BurrowSpots.InSun(ground, 8, 0.35f, 0.8f)),
            AtHome("Moss in the sun", Herbs.Carpet(), new Material(clover) { Color = Color.Hex(0xC8BCA0) }, static ground => BurrowSpots.InSun(ground, 12, 0.4f, 0.8f)),
            new("Arch stones", Cobbles.Boulder(9, 14, 6, isRaised: true), stone) { MiddleMesh = Cobbles.Boulder(7, 11, 6, isRaised: true), MiddleFrom = 10, FarMesh = Cobbles.Boulder(5, 8, 6, isRaised: true), Likes = default, Spacing = 1, Size = (1, 1), OwnPlaces = BurrowSpots.ArchStones, GivesWay = true, VisibleRange = 70, FarFrom = 20 },
            new("Wall stones", Cobbles.Boulder(8, 13, 4), new Material { Texture = Cobbles.Picture, Color = new Color(1, 0.88f, 0.74f) }) { Likes = default, Spacing = 1, Size = (1, 1), OwnPlaces = BurrowSpots.WallStones, GivesWay = true, VisibleRange = 20 },
            new("Grass at paws", Herbs.Sward(tuft, 10, 0.9f, 0.44f, turf, blade, 21), sward) { Likes = default, Spacing = 1, Size = (1, 1), IsSpread = true, OwnPlaces = ForestMenuScene.GrassAtPaws, VisibleRange = 10 },
            new("Grass at trunks", Herbs.Skirt(tuft, turf, blade), sward) { Likes = default, Spacing = 1, Size = (1, 1), IsSpread = true, IsAtTrunks = true, VisibleRange = 26 },
            gravel,
            gravel with { Name = "Gravel at falls", OwnPlaces = static ground => Waterfall.All.SelectMany(fall => fall.Gravel(ground)) },
            new("Wet stones", Cobbles.Boulder(7, 11, 6, isRaised: true), new Material { Texture = Cobbles.Picture, Color = Color.Hex(0x868E92), Gloss = 0.16f })
            {
                FarMesh = Cobbles.Boulder(4, 7, 6, isRaised: true), Likes = default, Spacing = 1, Size = (1, 1), OwnPlaces = static _ => Waterfall.All.SelectMany(static fall => fall.Stones()), VisibleRange = 60, FarFrom = 11,
            },
            gravel with { Name = "Pebbles in burrows", InBurrows = 16, Size = (0.35f, 0.75f) },
            gravel with { Name = "Pebbles before burrows", OwnPlaces = static ground => BurrowSpots.Sides(ground, 12, 0.4f, 0.8f) },
            new("Litter before burrows", Herbs.Fallen(16, 4, 1, [Color.Hex(0x9A6A34), Color.Hex(0x7C5430), Color.Hex(0xA88444)], 22), fallen)
            {
                Likes = default, Spacing = 1, Size = (1, 1), OwnPlaces = static ground => BurrowSpots.Sides(ground, 12, 0.8f, 1.2f), VisibleRange = 7,
            },
            bones,
            bones with { Name = "Bones at nests", OwnPlaces = static ground => BurrowSpots.AroundNests(ground, 3) },
            bones with { Name = "Bones before burrows", OwnPlaces = static ground => BurrowSpots.Sides(ground, 1, 0.9f, 1.2f) },
            new("Bank stones", Cobbles.Boulder(9, 14, 5, isRaised: true), stone) { MiddleMesh = Cobbles.Boulder(7, 11, 5, isRaised: true), MiddleFrom = 10, FarMesh = Cobbles.Boulder(5, 8, 5, isRaised: true), Likes = default, Spacing = 1, Size = (1, 1), OwnPlaces = LandBorder.Stones, GivesWay = true, VisibleRange = 60, FarFrom = 20 },
        ];

        // For things whose places come wholly from a function. The rules of the woods are then
        // passed over, so the matrices themselves have to bring the size of each copy. Size still
        // counts in Show: at 1 it stays below the limit from which things give way.
        static Herb AtHome(string name, Mesh mesh, Material material, Func<HeightField, IEnumerable<Matrix4x4>> places) =>
            new(name, mesh, material) { Likes = default, Spacing = 1, Size = (1, 1), OwnPlaces = places, VisibleRange = 26 };

        // Each caller sets Likes by "with", since the default likes no kind of woodland. Blooms
        // brings in the rules for flowers, in PlacesInWoods for where they grow and in MakeRoom
        // for the heaps.
        Herb Flowers(string name, int stems, float size, int petals, float cup, uint petal, uint heart, int seed) => new(name, Herbs.Flowers(stems, size, petals, cup, Color.Hex(petal), Color.Hex(heart), seed, corners: 0), blades)
        {
            // Only the corners differ between the three meshes. Seed, stems and petals must stay
            // alike, or a flower would change its shape as one walks up to it.
            MiddleMesh = Herbs.Flowers(stems, size, petals, cup, Color.Hex(petal), Color.Hex(heart), seed, corners: 4),
            MiddleFrom = 7.5f,
            FarMesh = Herbs.Flowers(stems, size, petals, cup, Color.Hex(petal), Color.Hex(heart), seed, corners: 3),
            FarFrom = 14,
            Blooms = true,
            Likes = default,
            // In drifts, with plain green between them.
            Spacing = 0.85f,
            Grove = 7,
            Share = 0.2f,
            Size = (0.24f, 0.42f),
            VisibleRange = 30,
        };

        static Material Leafy(float sway) => new() { IsTwoSided = true, IsFoliage = true, Sway = sway };

        static Material Cut(Texture picture, float sway) => new() { Texture = picture, Blend = Blend.Cutout, Cutoff = 0.4f, IsTwoSided = true, IsFoliage = true, Sway = sway };
    }

    /// <summary>The same for each forest.</summary>
    public static Matrix4x4[][] FindPlaces(IReadOnlyList<Herb> herbs, HeightField ground)
    {
        // places[i] belongs to herbs[i]. The generators in this class are made anew for each herb,
        // so the order in which the threads run does not change their draws. Grass at trunks gets
        // nothing from PlacesOf; its places come from FindPlacesAtTrunks.
        var places = new Matrix4x4[herbs.Count][];
        ParallelWork.For(0, herbs.Count, i =>
        {
            // Straight into an array, the runtime would keep twice as much in a pool for as long as the game runs.
            var found = new List<Matrix4x4>(PlacesOf(herbs[i], ground, i).Concat(PlacesOnMounds(herbs[i], ground)));
            places[i] = [.. found];
        });
        return places;
    }

    /// <summary>Without flowers that would hang over a hole that somebody has dug, and stones that would come through the floor of a chest.</summary>
    /// <param name="chests">Out of a heap one may come, too.</param>
    public static Matrix4x4[] MakeRoom(Herb herb, Matrix4x4[] copies, IReadOnlyList<Vector3> heaps, IReadOnlyList<Vector3> chests)
    {
        // Flowers make room for heaps and not for chests; stones and grass at trunks do the
        // opposite. Other herbs get the very array back that was passed in.
        if (herb.Blooms) { return AwayFrom(heaps, 2.8f); }
        return herb.GrassAround > 0 || herb.IsAtTrunks ? AwayFrom(chests, 1.1f) : copies;

        // The room is a square, and height does not count. With 2.8 a flower 2.7 m off in both X
        // and Z goes, though it is 3.8 m away, while one 2.9 m off in X alone stays.
        Matrix4x4[] AwayFrom(IReadOnlyList<Vector3> places, float room) =>
            Array.FindAll(copies, copy => !places.Any(place => MathF.Abs(place.X - copy.M41) < room && MathF.Abs(place.Z - copy.M43) < room));
    }

    /// <summary>
    /// Besides herbs that ask for it, those give way that grow above 1.1 and are not spread: reeds
    /// with 1.65 do, while sward with 1.3 does not, as it is spread.
    /// </summary>
    public static void Show(Transform place, Herb herb, Matrix4x4[] copies) => new SceneObject(herb.Name, place).Add(new ScatterRenderer
    {
        Mesh = herb.Mesh,
        MiddleMesh = herb.MiddleMesh,
        MiddleFrom = herb.MiddleFrom,
        FarMesh = herb.FarMesh,
        FarFrom = herb.FarFrom,
        Material = herb.Material,
        Places = copies,
        VisibleFrom = herb.VisibleFrom,
        VisibleRange = herb.VisibleRange,
        IsAround = herb.IsAtTrunks,
        HasShadow = false,
        // Whoever stands in the reeds is to be seen.
        GivesWay = herb.GivesWay || (herb.Size.Most > 1.1f && !herb.IsSpread),
    });

    /// <summary>Around the feet of the trees, which would stand there like poles.</summary>
    public static Matrix4x4[] FindPlacesAtTrunks(HeightField ground, IReadOnlyList<Stand> stands, Matrix4x4[][] trees)
    {
        // trees[i] must hold the copies of stands[i], as the two are matched by index alone.
        var found = new List<Matrix4x4>();
        foreach (var (i, stand) in stands.Index())
        {
            float trunk = stand.Tree.TrunkRadius;
            if (trunk < 0.1f) { continue; }
            foreach (var tree in trees[i])
            {
                var at = new Vector2(tree.M41, tree.M43);
                // The same edge as in PlacesInWoods, so that the skirts do not go on where the
                // other grass has ended.
                if (ForestMap.DistanceFromMiddle(at) > ForestMap.Reach + 8 || ForestMap.WoodlandAt(at).Spruce > 0.7f) { continue; }
                found.Add(Skirt(ground, tree, trunk, 1));
            }
        }
        return [.. found];
    }

    /// <summary>Around the larger stones, which would seem to have been put there yesterday.</summary>
    /// <param name="around">See <see cref="Herb.GrassAround"/>.</param>
    public static IEnumerable<Matrix4x4> FindPlacesAtStones(HeightField ground, float around, IEnumerable<Matrix4x4> stones)
    {
        foreach (var stone in stones)
        {
            var at = new Vector2(stone.M41, stone.M43);
            float size = new Vector3(stone.M11, stone.M12, stone.M13).Length();
            // A stone whose middle is more than half its size above the ground lies on others, and
            // grass around it would hang in the air: at size 0.4 and 0.25 m up, 0.25 exceeds 0.2.
            // Those from PlacesInWoods are sunk a little and pass.
            bool isOnOthers = stone.M42 > ForestMap.HeightAt(ground, at) + (size * 0.5f);
            if (size > 0.2f && !isOnOthers && ForestGround.BareAt(at, isInWater: false) < 0.3f) { yield return Skirt(ground, stone, around, 0.65f); }
        }
    }

    /// <param name="width">How thick the thing is at each side of its middle, as a share of its size.</param>
    /// <param name="height">Of the grass, at a trunk 1.</param>
    private static Matrix4x4 Skirt(HeightField ground, Matrix4x4 thing, float width, float height)
    {
        var at = new Vector2(thing.M41, thing.M43);
        var (level, lie) = LieAt(ground, at);
        // Old trees have more about them, though not as much as they are thicker.
        float size = new Vector3(thing.M11, thing.M12, thing.M13).Length() * width;
        // The scale and this row both act on the height, which therefore goes with the root of the
        // thickness. At height 1, a size of 0.4 gives 0.4 × √1 = 0.4 and a size of 1.6 gives 1.6 ×
        // √0.25 = 0.8: four times as thick, but twice as high.
        SetUp(ref lie, new Vector3(lie.M21, lie.M22, lie.M23) * (height * MathF.Sqrt(0.4f / size)));
        // Works from left to right. The turn has to come before the lie, or the slope would be
        // turned along with the grass. The angle is read back from the thing's first row, where a
        // turn about Y leaves the cosine in M11 and the negative sine in M13.
        return Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(MathF.Atan2(-thing.M13, thing.M11)) * lie * Matrix4x4.CreateTranslation(at.X, level, at.Y);
    }

    /// <summary>How the ground lies below something flat a metre wide. In a hollow it would sink in, were it no higher than its middle.</summary>
    private static (float Height, Matrix4x4 Lie) LieAt(HeightField ground, Vector2 at)
    {
        // The points lie a metre apart, so their difference is the slope without a division. With
        // 10.0 in the west and 10.2 in the east M12 becomes 0.2, and what is one metre east of the
        // middle is lifted by 0.2 m.
        float Beside(float x, float z) => ForestMap.HeightAt(ground, at + new Vector2(x, z));
        var (west, east, south, north) = (Beside(-0.5f, 0), Beside(0.5f, 0), Beside(0, -0.5f), Beside(0, 0.5f));
        var lie = Matrix4x4.Identity;
        (lie.M12, lie.M32) = (east - west, north - south);
        // On a slope grass stands out from it, and its tips hang.
        SetUp(ref lie, Vector3.Normalize(new Vector3(-lie.M12, 1, -lie.M32)));
        // With 10.0 in the middle and 10.2 around it this gives 10.23; on a hump of 10.0 with 9.8
        // around it, 10.03.
        return (MathF.Max(ForestMap.HeightAt(ground, at), (west + east + south + north) / 4) + 0.03f, lie);
    }

    /// <summary>
    /// The second row is where the Y axis of a mesh goes: its direction says which way things
    /// stand, its length how tall they are. Callers may therefore pass a longer or shorter vector
    /// to change the height and leave the width.
    /// </summary>
    private static void SetUp(ref Matrix4x4 lie, Vector3 up) => (lie.M21, lie.M22, lie.M23) = (up.X, up.Y, up.Z);

    /// <summary>On both sides of each fall, and a few in the water below it.</summary>
    private static IEnumerable<Matrix4x4> PlacesAtFalls(Herb herb, HeightField ground)
    {
        var random = new Random(77);
        float SizeOf(float share) => float.Lerp(herb.Size.Least, herb.Size.Most, random.NextSingle()) * share;
        foreach (var part in Brook.Parts)
        {
            foreach (var (place, along) in part.Falls())
            {
                if (ForestMap.DistanceFromMiddle(place) > ForestMap.WaterReach || LandShape.PondAt(place) < 1.3f) { continue; }
                // A high one has stones of its own to fall over.
                for (int i = 0; i < (part.IsSteep ? 11 : 17); i++)
                {
                    // On both banks and below; then the two that hide the ends of the fall, and those that it falls on.
                    var (aside, ahead, size) = i switch
                    {
                        < 9 => (Brook.HalfWidth + 0.1f + (0.7f * random.NextSingle()), (i / 2 * 0.85f) - 0.9f + random.NextSingle(), SizeOf(1)),
                        < 11 => (Brook.HalfWidth * 0.8f * random.NextSingle(), 1.5f + (1.4f * random.NextSingle()), SizeOf(0.6f)),
                        < 13 => (Brook.HalfWidth * (0.8f + (0.3f * random.NextSingle())), -0.35f + (0.3f * random.NextSingle()), 1.1f + (0.35f * random.NextSingle())),
                        _ => (Brook.HalfWidth * ((i - 12) * 0.19f), 0.9f + (0.6f * random.NextSingle()), 0.62f + (0.35f * random.NextSingle())),
                    };
                    // Even numbers go to one side and odd ones to the other. As i / 2 drops the
                    // remainder, 0 and 1 share the step -0.9, and 8 gets (4 × 0.85) - 0.9 = 2.5,
                    // before up to a metre of chance. Stones 13 to 16 lie at 0.19, 0.38, 0.57 and
                    // 0.76 of half the width. A steep part stops after 10, and so has neither
                    // these nor the two at the ends.
                    aside *= i % 2 == 0 ? 1 : -1;
                    var across = new Vector2(along.Y, -along.X);
                    var at = place + (along * ahead) + (across * aside);
                    // On a steep bank it would stand out over the water.
                    var foot = ForestMap.OnGround(ground, at);
                    // No higher than 0.3 of its size above the ground towards the middle of the
                    // brook and the ground ahead. A stone of size 1 at 10.0, with 9.2 on its water
                    // side and 10.0 ahead, comes down to 9.5.
                    foot.Y = MathF.Min(foot.Y, MathF.Min(ForestMap.HeightAt(ground, at - (across * (MathF.Sign(aside) * size * 0.8f))), ForestMap.HeightAt(ground, at + (along * (size * 0.8f)))) + (size * 0.3f));
                    float sunk = (i < 13 ? 0.28f : 0.08f) + (0.2f * random.NextSingle());
                    // Tilted first and turned afterwards, so that the stones lean in different
                    // directions. The other way round they would all tilt about the same axis.
                    yield return Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationX((random.NextSingle() - 0.5f) * 1.2f) * Matrix4x4.CreateRotationY(random.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(foot - new Vector3(0, size * sunk, 0));
                }
            }
        }
    }

    /// <summary>Along the walls, where nobody lies.</summary>
    private static IEnumerable<Matrix4x4> PlacesInBurrows(Herb herb, HeightField ground)
    {
        var random = new Random(78);
        foreach (var burrow in Burrows.Plans)
        {
            // Two draws multiplied give a quarter on average, so spread things lie at about 0.92 -
            // (0.55 × 0.25) = 0.78 of the burrow's size and seldom near the least, 0.37. Others
            // keep between 0.8 and 0.92.
            for (int i = 0; i < herb.InBurrows; i++)
            {
                // Not in the way out.
                float turn = (burrow.Yaw + 40 + (280 * random.NextSingle())) * Angles.ToRadians;
                // Leaves lie everywhere, most of them at the walls.
                float far = burrow.Size * (herb.IsSpread ? 0.92f - (0.55f * random.NextSingle() * random.NextSingle()) : 0.8f + (0.12f * random.NextSingle()));
                float size = float.Lerp(herb.Size.Least, herb.Size.Most, random.NextSingle());
                // The spin is five times the bearing, which saves a draw. The bearing runs from 40
                // to 320 degrees past Yaw and so leaves 80 degrees around the way out free.
                yield return Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(turn * 5) * Matrix4x4.CreateTranslation(ForestMap.OnGround(ground, burrow.Place + (new Vector2(MathF.Sin(turn), MathF.Cos(turn)) * far)) + new Vector3(0, herb.IsSpread ? 0.03f : 0, 0));
            }
        }
    }

    /// <summary>
    /// Comes on top of what PlacesOf finds, so ferns get both these places and those in the woods.
    /// The rules for woodland, water and paths are not asked here.
    /// </summary>
    private static IEnumerable<Matrix4x4> PlacesOnMounds(Herb herb, HeightField ground)
    {
        if (herb.OnMounds == 0) { yield break; }
        var random = new Random(80);
        foreach (var place in BurrowSpots.Ledges(ground, herb.OnMounds))
        {
            float size = float.Lerp(herb.Size.Least, herb.Size.Most, random.NextSingle());
            yield return Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(random.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(place - new Vector3(0, 0.1f, 0));
        }
    }

    /// <summary>
    /// The first that holds wins, and the woods get the rest. A herb with OwnPlaces therefore
    /// ignores InBurrows, and the seed matters only in the woods.
    /// </summary>
    private static IEnumerable<Matrix4x4> PlacesOf(Herb herb, HeightField ground, int seed) =>
        herb.IsAtTrunks ? [] : herb.OwnPlaces is { } places ? places(ground) : herb.IsAtFalls ? PlacesAtFalls(herb, ground) : herb.InBurrows > 0 ? PlacesInBurrows(herb, ground) : PlacesInWoods(herb, ground, seed);

    /// <summary>
    /// Tries one place in each cell of a grid and drops it at the first rule that it fails; size
    /// and lie are worked out for what is left. The cost grows with the square of a smaller
    /// Spacing: sedge at 0.65 tries about 2.9 times as many places as tall grass at 1.1.
    /// </summary>
    private static IEnumerable<Matrix4x4> PlacesInWoods(Herb herb, HeightField ground, int seed)
    {
        const float Reach = ForestMap.Reach + 8;
        var random = new Random(seed + 300);
        for (float z = -Reach; z < Reach; z += herb.Spacing)
        {
            for (float x = -Reach; x < Reach; x += herb.Spacing)
            {
                // What covers the ground leaves no gaps.
                var at = new Vector2(x, z) + (new Vector2(random.NextSingle(), random.NextSingle()) * (herb.IsSpread ? 0.6f : 1) * herb.Spacing);
                // Five numbers are drawn for a cell before the first test and none after it, so a
                // place that fails does not shift the cells that follow. The draw for size is
                // squared further down, which makes small ones the most frequent: 0.5 goes only a
                // quarter of the way from Least to Most.
                var (chance, size, yaw) = (random.NextSingle(), random.NextSingle(), random.NextSingle() * MathF.Tau);
                // The Y of a unit normal is the cosine of the slope: 0.87 is about 30 degrees, 0.7
                // about 46.
                float evenness = ForestMap.NormalAt(ground, at).Y;
                bool isOnSlope = evenness < 0.87f;
                // Only ferns and bushes hold on to a wall.
                bool isOnWall = evenness < 0.7f;
                if (isOnWall && (herb.IsTurf || !(herb.IsOnSlopes || herb.IsOffPaths))) { continue; }
                // Divides the turf: without IsOnSlopes it keeps to 0.87 and flatter, with it to
                // what lies between 0.7 and 0.87, so that sward and bank grass meet and do not
                // overlap.
                if (herb.IsOnSlopes ? !isOnSlope : herb.IsTurf && isOnSlope) { continue; }
                // Half of all places lie above 0.5, and most of them near it.
                float grove = Noise.Rough(new Vector3(at / herb.Grove, seed * 7.3f)) - 0.5f - ((0.5f - herb.Share) * 0.5f);
                if (!herb.IsSpread) { grove += (herb.Blooms ? 0.14f : 0.3f) * Burrows.GrowthAt(at); }
                if (herb.Blooms && grove > -0.3f)
                {
                    grove += 0.17f * ForestMenuScene.BloomAt(at);
                    // On the shore those do that bear wet feet.
                    if (herb.Likes.Swamp > 0) { grove += 0.2f * Smooth.Step(1.7f, 1.3f, LandShape.PondAt(at)); }
                    // Here one kind does best and there another: all of them mixed would be confetti.
                    grove += 0.1f * MathF.Cos(((Noise.Rough(new Vector3(at / 16, 77)) * 4) - (seed * 0.23f)) * MathF.Tau);
                }
                // One draw serves twice. It frays the edge of a grove by up to 0.05 either way,
                // and is then held against the liking for this woodland. At 0.2 the grove must
                // reach -0.03 and a liking of 0.2 will do; at 0.9 it must reach 0.04, and the
                // liking 0.9.
                if (grove < (chance - 0.5f) * 0.1f || chance > herb.Likes.Of(ForestMap.WoodlandAt(at))) { continue; }
                float level = Brook.StillLevelAt(at);
                float height = ForestMap.HeightAt(ground, at);
                // Above zero under water and below zero on land. Without still water this is about
                // float.MinValue, which still passes for stones, as their Depth begins at just
                // that value.
                float depth = level - height;
                bool isOnBanks = herb.FromBrook < 0;
                if (!isOnBanks && (depth < herb.Depth.Least || depth > herb.Depth.Most)) { continue; }
                var (toBrook, part, way) = Brook.Nearest(at);
                // Reeds stand in the brook only where it ends.
                if (toBrook < Brook.HalfWidth + herb.FromBrook && !(herb.Depth.Least > 0 && way > part.Length - 1.5f)) { continue; }
                if (isOnBanks)
                {
                    // A running brook has no still level, so within 2 m of its edge the depth is
                    // taken from the brook's level at the nearest point. That is why herbs of the
                    // banks skip the earlier test and get theirs below.
                    if (level == float.MinValue && toBrook < Brook.HalfWidth + 2) { depth = part.LevelAt(way) - height; }
                    if (depth < herb.Depth.Least || depth > herb.Depth.Most) { continue; }
                }
                if (Burrows.DistanceTo(at) < (herb.IsOnSlopes && !herb.IsTurf ? 12 : 0.5f)) { continue; }
                float bare = herb.IsOnPaths ? 0 : ForestGround.BareAt(at, isInWater: herb.Depth.Most > 0);
                // The limit for turf also keeps the root further down real: with bare at 0.2 at
                // most, 1 - (3 × 0.2) leaves 0.4. Past a third it would turn negative, and the
                // matrix would be filled with NaN.
                if (bare > (herb.IsTurf ? 0.2f : herb.IsSpread ? 0.35f : 0.15f)) { continue; }
                if (herb.IsOffPaths && ForestMap.DistanceToPath(at) < 9) { continue; }
                // Towards the edge it is lower, and so ends softly; turf, of which each piece is wide, would stand on the path.
                size = (herb.Size.Least + ((herb.Size.Most - herb.Size.Least) * size * size)) * (1 - ((herb.IsTurf ? 2.4f : 0.8f) * bare)) * ForestMenuScene.GrassAt(at);
                // Below the surface one sees the picture of a bed.
                if (herb.GrassAround > 0 && depth > 0.8f * size) { continue; }
                var lie = Matrix4x4.Identity;
                // Upright on a slope, a stone would show where it ends below.
                if (herb.GrassAround > 0) { (_, lie) = LieAt(ground, at); }
                if (isOnWall && herb.IsOnSlopes)
                {
                    // Half out from it and half up to the light.
                    (height, lie) = LieAt(ground, at);
                    // Only bracken comes here, as turf was turned away from walls above. An up of
                    // (0.8, 0.6, 0) becomes (0.8, 1.4, 0), which is about (0.5, 0.87, 0) at length
                    // 1: 30 degrees off the upright instead of 53.
                    SetUp(ref lie, Vector3.Normalize(new Vector3(lie.M21, lie.M22 + 0.8f, lie.M23)));
                    size *= 0.7f;
                }
                // On slopes yaw is replaced by the direction downhill, to which the turn brings
                // the Z axis of the mesh. What was drawn only sways it by up to 0.15 × 180 = 27
                // degrees either way.
                if (herb.IsSpread)
                {
                    (height, lie) = LieAt(ground, at);
                    // Its tips hang down.
                    if (herb.IsOnSlopes) { yaw = MathF.Atan2(-lie.M12, -lie.M32) + ((yaw - MathF.PI) * 0.15f); }
                    if (herb.IsTurf)
                    {
                        // In drifts: high here and short there, and lower still where it ends. Blades that were only lower would lie flat.
                        float high = MathF.Sqrt(float.Lerp(isOnSlope ? 0.9f : 0.55f, 1.4f, Smooth.Step(0.32f, 0.68f, Noise.Rough(new Vector3(at / 5.5f, 51)))) * Smooth.Step(-0.1f, 0.2f, grove) * (1 - (3 * bare)));
                        // The width shrinks by high once, but the height twice, here and through
                        // the up row below. If the product under the root is 0.49, high is 0.7,
                        // and the tuft gets 0.7 of its width and 0.49 of its height.
                        size *= high;
                        // The pull to the sky fades in while up.Y goes from 0.68 to 0.84, nearly
                        // the range of bank grass. Its steepest tufts thus stand out from the
                        // ground and the others rise.
                        var up = new Vector3(lie.M21, lie.M22, lie.M23);
                        // It grows towards the sky, but on a steep bank, which it covers.
                        SetUp(ref lie, Vector3.Normalize(up + (Vector3.UnitY * (2.2f * Smooth.Step(0.68f, 0.84f, up.Y)))) * high);
                    }
                }
                // Things without Draught start from the ground and sink by 0.02 of their size,
                // which hides their feet. Reeds have a Draught of 0.1 and start that far below the
                // surface, however deep the bed is.
                yield return Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(yaw) * lie * Matrix4x4.CreateTranslation(at.X, herb.Draught is { } draught ? level - draught : height - (0.02f * size), at.Y);
            }
        }
    }
}
