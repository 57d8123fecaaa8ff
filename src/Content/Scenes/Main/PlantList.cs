/*
 * Makes the list of plant kinds, with their meshes, materials and the rules for where they may
 * grow. Make first prepares the materials, then writes down the kinds through helpers that build
 * on each other: Cushion and Climber on Coral, Bush on Weed, and Coral, Weed, Small and Fallen on
 * Grown. A helper sets what its group has in common, and the "with" behind the call has the last
 * word. Old forms of some kinds are then derived by Giants. The order of the result matters, so
 * new kinds belong at the end.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What grows in the main scene, region by region.</summary>
internal static class PlantList
{
    /// <summary>
    /// The five numbers are garden, kelp, sand, canyon and deep, in this order. Kinds start from
    /// one of these and add to it: garden with { Sand = 0.3f, Canyon = 0.1f } is (1, 0, 0.3, 0.1,
    /// 0). MapPicture weighs the same numbers when it looks for places for its signs.
    /// </summary>
    private static readonly Shares garden = new(1, 0, 0, 0, 0);
    private static readonly Shares kelp = new(0, 1, 0, 0, 0);
    private static readonly Shares sand = new(0, 0, 1, 0, 0);
    private static readonly Shares canyon = new(0, 0, 0, 1, 0);
    private static readonly Shares deep = new(0, 0, 0, 0, 1);
    /// <summary>
    /// Rules out no region, so the kinds that use it are held back by other means: the cave lantern
    /// by its Light of at most 0.4, the temple's plants by Around.
    /// </summary>
    private static readonly Shares everywhere = new(1, 1, 1, 1, 1);

    /// <summary>Tables would hide its anemones from whoever comes to see them.</summary>
    private static readonly (Vector2 Place, float Distance) meadow = (ReefMap.AnemoneMeadow, 36);

    /// <summary>
    /// Shared by the grass and the sea pens of the undergrowth. The temple weed, which hangs on the
    /// stones themselves, keeps to a narrower 34 around the same place.
    /// </summary>
    private static readonly (Vector2 Place, float Distance) temple = (ReefMap.FallenColumns, 45);

    /// <summary>
    /// Runs all the growers and makes new materials at each call, so the result is worth keeping.
    /// The kinds come first, then their old forms, then the undergrowth; whoever goes through the
    /// list by number relies on that order.
    /// </summary>
    public static IReadOnlyList<Plant> Make()
    {
        // Has no texture: the starfish bring their colours in their meshes.
        var stone = new Material { Gloss = 0.15f };
        // For the brain corals and the pillar coral. The scale is the same both ways, so the maze
        // is not stretched.
        var grooved = new Material { Texture = GrowthPictures.Maze(), TextureScale = new Vector2(1.6f), Gloss = 0.15f };
        // The barrel sponge's own, and the source of the texture for soft, sponge, branch and lit,
        // which differ in scale and shine. It has to be made before them.
        var cups = new Material { Texture = GrowthPictures.Cups(), TextureScale = new Vector2(5, 2), Gloss = 0.1f };
        // For the common anemone. A colour above one brightens what the mesh and the texture give.
        // Its Glow stays below the 0.5 from which Painted would leave out the painted light.
        var soft = new Material { Texture = cups.Texture, TextureScale = new Vector2(2, 4), Color = new Color(1.16f, 1.16f, 1.16f), Sway = 0.1f, Glow = 0.2f, Gloss = 0.2f };
        // Takes over all that soft has and lowers the sway from 0.1 to 0.06 for the giant
        // anemones. A change to soft therefore reaches these as well, except for Sway.
        var flesh = new Material(soft) { Sway = 0.06f };
        // Serves the tube sponges on the ground and those on the walls, so both change together.
        var sponge = new Material { Texture = cups.Texture, TextureScale = new Vector2(2, 3), Gloss = 0.12f };
        // The cups again, for the three staghorns, with an equal scale both ways.
        var branch = new Material { Texture = cups.Texture, TextureScale = new Vector2(2), Gloss = 0.15f };
        // For the two table corals.
        var knobs = new Material { Texture = GrowthPictures.Knobs(), TextureScale = new Vector2(2.6f), Gloss = 0.1f };
        // For the cabbage coral; 6 to 1 sets the ribs close together in one direction and leaves
        // them long in the other.
        var leaf = new Material { Texture = GrowthPictures.Ribs(), TextureScale = new Vector2(6, 1), Gloss = 0.1f };
        // For the soft corals, which sway. The cushions and the sea whips borrow its texture with
        // scales of their own.
        var polyps = new Material { Texture = GrowthPictures.Polyps(), TextureScale = new Vector2(2, 1), Sway = 0.1f };
        // The same picture as polyps, but without setting a sway: cushions sit tight on the rock.
        var cushion = new Material { Texture = polyps.Texture, TextureScale = new Vector2(2, 1) };
        // Its cutout has an effect beyond the drawing: Coral gives no Close mesh to such a
        // material, so the fans, on the ground and on walls, keep their near mesh however close
        // one comes. Two-sided, since a fan is seen from behind, too.
        var lace = new Material { Texture = GrowthPictures.Lace(), Blend = Blend.Cutout, IsTwoSided = true, Sway = 0.05f };
        // Without a texture, so that the colours of the blades come from the mesh alone. Sea
        // grass, turf, red weed and the grasses of temple and canyon share it, and a new sway here
        // moves them all.
        var grass = new Material { IsTwoSided = true, Sway = 0.22f };
        // A cutout like lace, but the pens go through Weed, which does not look at the blend. So
        // they name their Close mesh themselves.
        var pen = new Material { Texture = GrowthPictures.Feather(), Blend = Blend.Cutout, IsTwoSided = true, Sway = 0.12f };
        // Sways far less than the other weeds, at 0.015. The seedlings, grown with 5 in place of
        // 17, take a copy with 0.05.
        var tall = new Material { Texture = GrowthPictures.Kelp(), Blend = Blend.Cutout, IsTwoSided = true, Sway = 0.015f, Glow = 0.16f };
        // Handed to Bush for the red fronds in place of its usual material.
        var twigs = new Material { Texture = GrowthPictures.Twigs(), Blend = Blend.Cutout, IsTwoSided = true, Sway = 0.2f };
        // What Bush takes when it is given no material.
        var lobes = new Material { Texture = GrowthPictures.Lobes(), Blend = Blend.Cutout, IsTwoSided = true, Sway = 0.2f };
        // The hewn sandstone's texture, projected, so that the stones need no fitting coordinates
        // of their own. The colour, a little above one and most so in red, makes it brighter and
        // warmer.
        var broken = new Material { Texture = Sandstone.Hewn, IsTextureProjected = true, TextureScale = new Vector2(0.6f), Color = new Color(1.1f, 1.07f, 1.05f) };
        // For the blue tube sponge. With a Glow of 0.35 it still counts as lit from outside, and
        // Painted paints light on its mesh.
        var lit = new Material { Texture = cups.Texture, TextureScale = new Vector2(2, 3), Glow = 0.35f };
        // For the lanterns. A Glow of 0.9 is above the limit of 0.5 in Painted, so their meshes
        // keep their pure colours: painted shade would darken what shines.
        var glowing = new Material { Glow = 0.9f, Sway = 0.05f };

        // The growers take a level of detail: 0 for the far mesh, 1 for the near one,
        // Plant.Between for the middle and 2 for Close. The distances have to rise in step, as for
        // the sea grass with CloseTo 6, FarFrom 17 and VisibleRange 42. What an entry does not set
        // comes from its helper, so a new default in Coral or Weed changes many kinds at once. The
        // common anemone caps its detail at 1.5, which makes its Close mesh only a little finer
        // than the near one.
        Plant[] kinds =
        [
            // The coral garden: thickets and plates on every stone, with sand between them.
            Coral("Red staghorn", f => Corals.Staghorn(f, Color.Hex(0x8A1444), Color.Hex(0xFF7C84), 1), branch, garden with { Sand = 0.3f, Canyon = 0.1f }, isRound: true) with { Spacing = 1.9f, Grove = 14, GroveShare = 0.35f, Size = (0.6f, 1.7f), CloseTo = 9 },
            Coral("Violet staghorn", f => Corals.Staghorn(f, Color.Hex(0x44209A), Color.Hex(0xB890FF), 2), branch, garden with { Canyon = 0.35f }, isRound: true) with { Spacing = 1.9f, Grove = 16, GroveShare = 0.35f, Size = (0.6f, 1.5f), CloseTo = 9 },
            Coral("Golden staghorn", f => Corals.Staghorn(f, Color.Hex(0xB04A14), Color.Hex(0xFFC24C), 3), branch, garden with { Sand = 0.2f, Canyon = 0.25f }, isRound: true) with { Spacing = 2, Grove = 15, GroveShare = 0.35f, Size = (0.5f, 1.4f), CloseTo = 9 },
            Coral("Table coral", f => Corals.Table(f, Color.Hex(0xD89850), Color.Hex(0xFFE8B8), Color.Hex(0xA8744C)), knobs, garden, isRound: true) with { Room = 1, Avoids = meadow, Spacing = 5.5f, Size = (0.8f, 2.4f), Lean = 0.1f, WallDepth = 0.12f, VisibleRange = 70, FarFrom = 30, SolidFrom = 2 },
            Coral("Rose table coral", f => Corals.Table(f, Color.Hex(0xC87898), Color.Hex(0xFFD0D8), Color.Hex(0x94588C)), knobs, garden, isRound: true) with { Room = 1, Avoids = meadow, Spacing = 8, Size = (0.7f, 1.8f), Lean = 0.1f, WallDepth = 0.12f, VisibleRange = 70, FarFrom = 27 },
            Coral("Brain coral", f => Corals.Brain(f, Color.Hex(0xFFB04C), Color.Hex(0x8A4234)), grooved, garden with { Sand = 0.25f }) with { Room = 0.85f, FarFrom = 24, Spacing = 4, WallDepth = 0.5f, Facing = (0.78f, 1), Lean = 0.9f, Size = (0.4f, 1.5f), Depth = 0.1f, VisibleRange = 56, SolidFrom = 1.3f },
            Coral("Green brain coral", f => Corals.Brain(f, Color.Hex(0x9CC878), Color.Hex(0x3F6A50)), grooved, garden with { Kelp = 0.1f, Canyon = 0.35f }) with { Room = 0.85f, FarFrom = 24, Spacing = 5, WallDepth = 0.5f, Facing = (0.78f, 1), Lean = 0.9f, Size = (0.4f, 1.2f), Depth = 0.1f, VisibleRange = 56, SolidFrom = 1.2f },
            Coral("Pillar coral", f => Corals.Pillars(f, Color.Hex(0x3A8A70), Color.Hex(0xE4F0A0)), grooved, garden with { Deep = 0.05f }, isRound: true) with { Spacing = 5, Size = (0.8f, 2.2f), Facing = (0.85f, 1), Lean = 0.3f, Depth = 0.12f, VisibleRange = 62, FarFrom = 25, SolidFrom = 1.8f },
            Coral("Cabbage coral", f => Corals.Cabbage(f, Color.Hex(0xA02858), Color.Hex(0xFF9C84)), leaf, garden with { Canyon = 0.2f }, isRound: true) with { Room = 1, Avoids = meadow, Depth = 0, FarFrom = 24, Spacing = 3.5f, Size = (0.5f, 1.4f) },
            Coral("Sea fan", f => Corals.Fan(f, Color.Hex(0xC850A0)), lace, garden with { Kelp = 0.25f, Sand = 0.25f, Canyon = 0.5f, Deep = 0.3f }) with { Spacing = 3.2f, Facing = (0.5f, 0.95f), Lean = 0.1f, Size = (0.9f, 2.1f) },
            Coral("Golden sea fan", f => Corals.Fan(f, Color.Hex(0xF0A030)), lace, canyon with { Garden = 0.4f, Deep = 0.3f }) with { Spacing = 3.6f, Facing = (0.5f, 0.95f), Lean = 0.1f, Size = (0.9f, 2.3f) },
            Coral("Soft coral", f => Corals.Puffs(f, Color.Hex(0xF0507A)), polyps, garden with { Kelp = 0.2f, Sand = 0.35f, Canyon = 0.7f }, isRound: true) with { CloseTo = 7, Spacing = 3.8f, Facing = (0.6f, 0.97f), Lean = 0.2f, Size = (0.5f, 1.2f), Light = (0.25f, 1.1f), FarFrom = 26 },
            Coral("Turquoise soft coral", f => Corals.Puffs(f, Color.Hex(0x30C8C0)), polyps, canyon with { Garden = 0.3f }, isRound: true) with { CloseTo = 7, Spacing = 3.4f, Facing = (0.6f, 0.97f), Lean = 0.2f, Size = (0.5f, 1.3f), Light = (0.25f, 1.1f), FarFrom = 26 },
            Coral("Anemone", f => Anemones.Crown(MathF.Min(f, 1.5f), Color.Hex(0x9A3A5A), Color.Hex(0x48B09A), Color.Hex(0xB0F0C0)), soft, garden with { Sand = 0.5f, Canyon = 0.4f }, isRound: true) with { Room = 0.6f, CloseTo = 8, Spacing = 5, Facing = (0.75f, 1), WallDepth = 0.2f, Size = (0.6f, 1.3f), FarFrom = 23 },
            Giant("Rose giant anemone", flesh, Color.Hex(0x7A2A6A), Color.Hex(0xE8407C), Color.Hex(0xFFA0DC)) with { Spacing = 4 },
            Giant("Violet giant anemone", flesh, Color.Hex(0x3A2A8A), Color.Hex(0x6A50E8), Color.Hex(0x90E4FF)) with { Spacing = 4.5f },
            Giant("Golden giant anemone", flesh, Color.Hex(0xA83A2A), Color.Hex(0xF08A30), Color.Hex(0xFFE884)) with { Spacing = 6.5f },
            Coral("Cave lantern", f => Sponges.Lantern(f, Color.Hex(0x284868), Color.Hex(0x70F0FF)), glowing, everywhere, isRound: true) with { Shine = Color.Hex(0x70E8FF), NeedsRubble = false, NearRock = 8, Spacing = 1.6f, Grove = 7, GroveShare = 0.6f, Lean = 0.1f, Size = (0.5f, 1.3f), Light = (0, 0.4f), VisibleRange = 38, FarFrom = 26 },
            Coral("Tube sponge", f => Sponges.Tubes(f, Color.Hex(0xB84A18), Color.Hex(0xFFB82C), Color.Hex(0x5A2008)), sponge, garden with { Kelp = 0.25f, Sand = 0.2f, Canyon = 0.6f, Deep = 0.25f }, isRound: true) with { Spacing = 4.5f, Lean = 0.15f, Light = (0.4f, 1.1f), Size = (0.6f, 1.6f) },

            // The kelp forest: trees that reach for the light, and a dim floor of weed.
            Weed("Kelp", f => Weeds.Kelp(f, 17, Color.Hex(0x5E5A20), Color.Hex(0xF4CE4C)), tall, kelp) with
            {
                Close = Weeds.Kelp(2, 17, Color.Hex(0x5E5A20), Color.Hex(0xF4CE4C)), IsInCurrent = true, CloseTo = 6, Avoids = (ReefMap.KelpHall, 9.6f), Spacing = 4.5f, Grove = 11, GroveShare = 0.55f, Size = (0.6f, 1.25f), Facing = (0.6f, 1), Lean = 0, VisibleRange = 62, FarFrom = 24,
            },
            Weed("Kelp seedling", f => Weeds.Kelp(f, 5, Color.Hex(0x6A6A20), Color.Hex(0xE4C850)), new Material(tall) { Sway = 0.05f }, kelp) with { Close = Weeds.Kelp(2, 5, Color.Hex(0x6A6A20), Color.Hex(0xE4C850)), Avoids = (ReefMap.KelpHall, 13), Spacing = 7, Size = (0.5f, 1.2f), VisibleRange = 44 },
            Bush("Red fronds", Color.Hex(0x5A1A2C), Color.Hex(0xE8607A), kelp with { Canyon = 0.1f }, twigs) with { Spacing = 2.2f, Grove = 12, GroveShare = 0.55f, Size = (0.5f, 1.4f), FarFrom = 15 },
            Bush("Green weed", Color.Hex(0x1F4A34), Color.Hex(0x86B85A), kelp) with { Spacing = 2.2f, Grove = 10, GroveShare = 0.5f, Size = (0.4f, 1.1f), FarFrom = 15 },
            Weed("Red weed", f => Weeds.Grass(f, Color.Hex(0x5A1A2A), Color.Hex(0xE0607A), 0.055f, 9), grass, kelp) with { IsInCurrent = true, Spacing = 1.7f, Grove = 8, GroveShare = 0.35f, Size = (0.4f, 0.8f), VisibleRange = 36 },
            new("Urchin", Shells.Urchin(Color.Hex(0x6A3A9A)), Shells.Urchin(Color.Hex(0x6A3A9A)), new Material { IsTwoSided = true })
            {
                // Made without a helper, so it has to state OnGround, Spacing and Size itself. Its
                // grower knows no level of detail, which is why the near and the far mesh are
                // alike; it is small and gone from sight at 28 anyway.
                Likes = kelp with { Garden = 0.2f }, OnGround = true, OnRock = true, Spacing = 4, Grove = 9, GroveShare = 0.3f, Size = (0.2f, 0.45f), Lean = 1, VisibleRange = 28,
            },

            // The sand plain: meadows of grass, and here and there something bright.
            Weed("Sea grass", f => Weeds.Grass(f, Color.Hex(0x24583A), Color.Hex(0xB4DC68)), grass, sand with { Garden = 0.15f }) with { IsInCurrent = true, Close = Weeds.Grass(2, Color.Hex(0x24583A), Color.Hex(0xB4DC68)), CloseTo = 6, NeedsMeadow = true, Spacing = 0.75f, Size = (0.7f, 1.7f), VisibleRange = 42, FarFrom = 17 },
            new("Garden eel", Shells.Eel(1, Color.Hex(0xFFE8B8), Color.Hex(0xE87020)), Shells.Eel(0, Color.Hex(0xFFE8B8), Color.Hex(0xE87020)), new Material { Sway = 0.28f })
            {
                // Level 2 up to 6, level 1 up to 14 and level 0 beyond, until it vanishes at 36.
                // There is no middle mesh, since that comes from Grown, which this entry does not
                // use. The wide groves with a small share of 0.12 make for few but large colonies.
                Likes = sand, Close = Shells.Eel(2, Color.Hex(0xFFE8B8), Color.Hex(0xE87020)), CloseTo = 6, OnGround = true, Spacing = 1.3f, Grove = 21, GroveShare = 0.12f, Size = (0.5f, 1.1f), VisibleRange = 36, FarFrom = 14,
            },
            new("Starfish", Shells.Starfish(1, Color.Hex(0xFFB050), Color.Hex(0xE8502A)), Shells.Starfish(0, Color.Hex(0xFFB050), Color.Hex(0xE8502A)), stone)
            {
                // The sand's share counts in full and the garden's at 0.3, so some lie among the
                // corals, too. Neither a Close nor a middle mesh is set: at 0.6 at most it is too
                // small to need them.
                Likes = sand with { Garden = 0.3f }, OnGround = true, Spacing = 7, Size = (0.25f, 0.6f), Lean = 1, VisibleRange = 30,
            },
            new("Clam", Shells.Clam(1, Color.Hex(0xD8D0C0), Color.Hex(0x3A7AF0)), Shells.Clam(0, Color.Hex(0xD8D0C0), Color.Hex(0x3A7AF0)), new Material { IsTwoSided = true, Gloss = 0.3f })
            {
                // Stays 36 away from the middle of the anemone meadow, as the table corals do. The
                // giant anemones grow within 34 of it, so a strip of 2 is left between them. Clams
                // are rare, with 13 between them, and are meant to be looked at, hence the fine
                // mesh from 14 on.
                Avoids = meadow, Likes = sand with { Garden = 0.5f }, Close = Shells.Clam(2, Color.Hex(0xD8D0C0), Color.Hex(0x3A7AF0)), CloseTo = 14, OnGround = true, Spacing = 13, Size = (0.5f, 1.2f), Depth = 0.1f, VisibleRange = 50,
            },

            // The deep: barrels and whips in the last blue light, and some that bring their own.
            Coral("Barrel sponge", f => Sponges.Barrel(f, Color.Hex(0xC0605A), Color.Hex(0xF0B898), Color.Hex(0x3A1820)), cups, deep with { Canyon = 0.1f, Garden = 0.05f }, isRound: true) with { Spacing = 6, Size = (0.8f, 2.4f), Facing = (0.8f, 1), Lean = 0.3f, Depth = 0.1f, Foot = 0.5f, VisibleRange = 68, FarFrom = 26 },
            Coral("Blue tube sponge", f => Sponges.Tubes(f, Color.Hex(0x3050B0), Color.Hex(0x8AD8FF), Color.Hex(0x102878)), lit, deep, isRound: true) with { BedShare = 0.6f, Spacing = 3, Lean = 0.15f, Size = (0.7f, 1.9f), Light = (0.25f, 1.1f), FarFrom = 17 },
            Coral("Sea whips", f => Weeds.Whips(f, Color.Hex(0xA83A2A), Color.Hex(0xFF9A60)), new Material { Texture = polyps.Texture, TextureScale = new Vector2(0.5f, 4), Sway = 0.06f }, deep with { Canyon = 0.6f }, isRound: true) with { BedShare = 0.45f, Spacing = 2.6f, Grove = 18, GroveShare = 0.5f, Size = (1.2f, 2.8f), Lean = 0.3f, CloseTo = 6 },
            Coral("Deep lantern", f => Sponges.Lantern(f, Color.Hex(0x284868), Color.Hex(0x80FFE8)), glowing, deep, isRound: true) with { BedShare = 1, Shine = Color.Hex(0x60FFE8), Spacing = 2.8f, Grove = 16, GroveShare = 0.45f, Size = (0.8f, 2.3f), Light = (0, 1.1f), Lean = 0.2f, VisibleRange = 60, FarFrom = 25 },
            Coral("Rose lantern", f => Sponges.Lantern(f, Color.Hex(0x482848), Color.Hex(0xFF90E0)), glowing, deep, isRound: true) with { Shine = Color.Hex(0xFF90E0), Spacing = 3.1f, Grove = 14, GroveShare = 0.4f, Size = (0.6f, 1.9f), Light = (0, 1.1f), Lean = 0.2f, VisibleRange = 60, FarFrom = 25 },

            // The walls, where nothing stands upright: what sits in the rock, and what bends up to the light.
            Cushion("Wine cushion", Color.Hex(0xE87A80), Color.Hex(0x7A2438), 1, garden with { Deep = 0.3f }) with { Spacing = 2.6f },
            Cushion("Orange cushion", Color.Hex(0xFFB050), Color.Hex(0xB8501C), 2, garden with { Kelp = 0.4f, Sand = 0.4f }) with { Spacing = 2.8f },

            // What hangs from the old stones at the rim.
            Bush("Temple weed", Color.Hex(0x2A5A34), Color.Hex(0xA0C468), garden with { Deep = 1 }) with { Around = (ReefMap.FallenColumns, 34), OnGround = false, OnRock = true, Spacing = 1.2f, Facing = (-0.3f, 1), Lean = 0.7f, Size = (0.5f, 1.3f) },

            // The canyon's floor: what fell off the walls, and low red weed in the sand between.
            Fallen(1, Color.Hex(0xE89A68), Color.Hex(0x8A4440), Color.Hex(0xC08868), canyon) with { Spacing = 2.4f, NearRock = 7, Size = (0.45f, 1.6f), VisibleRange = 38 },
            Fallen(2, Color.Hex(0xE89A68), Color.Hex(0x8A4440), Color.Hex(0xC08868), canyon) with { Spacing = 3.6f, NearRock = 14, Size = (0.3f, 0.9f), VisibleRange = 30 },
            Weed("Canyon grass", f => Weeds.Grass(f, Color.Hex(0x6A1C3A), Color.Hex(0xF08AA0), 0.07f, 12), grass, canyon) with { IsInCurrent = true, Spacing = 0.9f, Grove = 11, GroveShare = 0.35f, Size = (0.25f, 0.75f), VisibleRange = 24, FarFrom = 8 },

            // More for the walls, at the end: a kind's number in this list decides where it grows.
            Cushion("Violet cushion", Color.Hex(0xB8A0F0), Color.Hex(0x4A3A8A), 3, garden with { Kelp = 0.3f, Deep = 0.7f }) with { Spacing = 3 },
            Climber("Sea fan", f => Corals.Fan(f, Color.Hex(0xC850A0)), lace, 0.3f, garden with { Kelp = 0.25f, Sand = 0.25f, Canyon = 0.4f, Deep = 0.3f }) with { Spacing = 3, Size = (0.8f, 1.9f) },
            Climber("Golden sea fan", f => Corals.Fan(f, Color.Hex(0xF0A030)), lace, 0.3f, new Shares(0.4f, 0, 0, 0.7f, 0.3f)) with { Spacing = 3.2f, Size = (0.9f, 2.1f) },
            Climber("Tube sponge", f => Sponges.Tubes(f, Color.Hex(0xB84A18), Color.Hex(0xFFB82C), Color.Hex(0x5A2008)), sponge, 0.12f, garden with { Kelp = 0.2f, Sand = 0.2f, Canyon = 0.15f }) with { Spacing = 5, Size = (0.5f, 1.2f) },

            // What lies and grows before the eye where the ground is bare.
            Small("Strewn shells", f => Shells.Strewn(f, Color.Hex(0xFFE8D0), Color.Hex(0xD89078), 1), new Material { IsTwoSided = true, Gloss = 0.2f }, new Shares(0.8f, 0.5f, 1, 0.3f, 0.4f)) with { Spacing = 1.5f, Grove = 7, GroveShare = 0.5f, Size = (0.45f, 0.95f), VisibleRange = 14, FarFrom = 6 },
            Small("Turf", f => Weeds.Turf(f, Color.Hex(0x4A5A38), Color.Hex(0xC8C070)), grass, new Shares(0.9f, 0.8f, 0.6f, 0, 0)) with { Spacing = 1.2f, Grove = 5, GroveShare = 0.4f, Size = (0.5f, 1.1f), Light = (0.55f, 1.1f) },

            // Where the plain is bare: feathers in small flocks.
            Weed("Rose sea pens", f => Weeds.Feathers(f, Color.Hex(0x9A2A50), Color.Hex(0xFFB0A8)), pen, sand with { Deep = 0.6f, Canyon = 0.3f }) with { Close = Weeds.Feathers(2, Color.Hex(0x9A2A50), Color.Hex(0xFFB0A8)), CloseTo = 9, Spacing = 1.5f, Grove = 9, GroveShare = 0.22f, Size = (0.4f, 1.1f), VisibleRange = 30, FarFrom = 13 },
            Weed("Golden sea pens", f => Weeds.Feathers(f, Color.Hex(0xD8602C), Color.Hex(0xFFECA8), 9), pen, sand with { Garden = 0.4f }) with { Close = Weeds.Feathers(2, Color.Hex(0xD8602C), Color.Hex(0xFFECA8), 9), CloseTo = 9, Spacing = 1.5f, Grove = 8, GroveShare = 0.12f, Size = (0.4f, 1), VisibleRange = 30, FarFrom = 13 },

            // What has broken off the stones that stand alone.
            Fallen(1, Color.Hex(0xD8B0A4), Color.Hex(0x6A4A54), Color.Hex(0xB0A898), garden with { Kelp = 0.5f }) with { Spacing = 1.9f, NearRock = 5, Size = (0.4f, 1.8f), VisibleRange = 36 },
            Fallen(2, Color.Hex(0xE4D6B8), Color.Hex(0x8A7A66), Color.Hex(0xC8BCA4), sand) with { Spacing = 1.9f, NearRock = 5, Size = (0.4f, 1.8f), VisibleRange = 36 },
            Fallen(1, Color.Hex(0xA0ACC8), Color.Hex(0x3E4668), Color.Hex(0x80807C), deep) with { Spacing = 2.2f, NearRock = 6, Size = (0.4f, 1.9f), VisibleRange = 36 },
        ];
        // Kept apart from kinds because it has to follow the giants. Another entry in kinds, even
        // at its end, moves the numbers of the giants and of all that stands here; one at the end
        // of this array moves nothing. Giants does not search here, so a kind that is to grow old
        // must be in kinds.
        Plant[] undergrowth =
        [
            // Stones among the kelp are overgrown, and their feet hidden.
            Bush("Stone weed", Color.Hex(0x2A4A24), Color.Hex(0xB0B858), kelp) with { OnGround = false, OnRock = true, Spacing = 0.9f, Facing = (-0.3f, 1), Lean = 0.7f, Size = (0.6f, 1.2f), VisibleRange = 44, FarFrom = 12 },
            Bush("Foot weed", Color.Hex(0x24482C), Color.Hex(0x9CC060), kelp) with { NearRock = 3, Spacing = 1.05f, Lean = 0.5f, Size = (0.5f, 1.3f), Light = (0.2f, 1.1f), VisibleRange = 40, FarFrom = 12 },
            Small("Green turf", f => Weeds.Turf(f, Color.Hex(0x2C4A20), Color.Hex(0xB4C860)), grass, kelp) with { Spacing = 0.8f, Grove = 4, GroveShare = 0.5f, Size = (0.5f, 1.1f) },

            // On the sand before the old columns and between the canyon's walls.
            Weed("Temple grass", f => Weeds.Grass(f, Color.Hex(0x24583A), Color.Hex(0xB4DC68)), grass, everywhere) with { Around = temple, IsInCurrent = true, Close = Weeds.Grass(2, Color.Hex(0x24583A), Color.Hex(0xB4DC68)), CloseTo = 6, Spacing = 0.8f, Grove = 5, GroveShare = 0.25f, Size = (0.35f, 1), VisibleRange = 32, FarFrom = 12 },
            Weed("Temple sea pens", f => Weeds.Feathers(f, Color.Hex(0x9A2A50), Color.Hex(0xFFB0A8), 5), pen, everywhere) with { Around = temple, Close = Weeds.Feathers(2, Color.Hex(0x9A2A50), Color.Hex(0xFFB0A8), 5), CloseTo = 9, Spacing = 1.3f, Grove = 6, GroveShare = 0.22f, Size = (0.4f, 1), VisibleRange = 30, FarFrom = 13 },
            new("Blue starfish", Shells.Starfish(1, Color.Hex(0x70C8FF), Color.Hex(0x3A50D8)), Shells.Starfish(0, Color.Hex(0x70C8FF), Color.Hex(0x3A50D8)), stone)
            {
                // Shares its growers and its material with the starfish of the sand, but comes in
                // groves and far closer together, 2.4 against 7. Here the canyon counts in full
                // and the garden by half.
                Likes = canyon with { Garden = 0.5f }, OnGround = true, Spacing = 2.4f, Grove = 7, GroveShare = 0.4f, Size = (0.2f, 0.5f), Lean = 1, VisibleRange = 26, FarFrom = 12,
            },
        ];
        // At the end, too: where the old ones grow, nobody swims through.
        return [.. kinds, .. Giants(kinds), .. undergrowth];

        // For what sits flat on steep rock. OnGround is taken back, while OnRock stays as Coral
        // has set it, and Facing from -0.6 to 0.6 leaves out level ground, where Coral's own 0.6
        // to 1 would put it. The seed gives each cushion a form of its own. Mind the colours: here
        // the top comes first, in Bush the foot.
        Plant Cushion(string name, Color top, Color foot, int seed, Shares likes) =>
            Coral(name, f => Corals.Cushion(f, top, foot, seed), cushion, likes, isRound: true) with { OnGround = false, Facing = (-0.6f, 0.6f), Lean = 1, Light = (0.45f, 1.1f), Size = (0.35f, 1), FarFrom = 24 };

        // Fronds in two colours, from foot to tip. Weed provides the near, middle and far meshes,
        // and the finest is added here for less than 7, so a caller's FarFrom should lie beyond
        // that. For weed that hangs on stones, callers turn OnGround off and OnRock on, as Weed
        // leaves it the other way round.
        Plant Bush(string name, Color foot, Color tip, Shares likes, Material? material = null) => Weed(name, f => Weeds.Fronds(f, foot, tip), material ?? lobes, likes) with { Close = Weeds.Fronds(2, foot, tip), CloseTo = 7 };

        // All entries made here bear the same name and differ in seed, colours and region, so a
        // search by name would find the first of them. Light from 0 lets them lie in full shade,
        // unlike what grows. The callers add NearRock, which keeps the rubble at the foot of the
        // stones that it fell from.
        Plant Fallen(int seed, Color top, Color foot, Color bank, Shares likes) => Grown("Fallen stones", f => Scree.Stones(f, top, foot, bank, seed), broken, likes) with { Close = Scree.Stones(2, top, foot, bank, seed), CloseTo = 7, Light = (0, 1.1f), Facing = (0.4f, 1), Lean = 1, Depth = 0.06f, FarFrom = 11 };
    }

    /// <summary>The kinds that may grow old, with the size that they reach.</summary>
    private static IEnumerable<Plant> Giants(Plant[] kinds)
    {
        (string Name, float Size)[] open =
        [
            ("Red staghorn", 2.8f), ("Violet staghorn", 2.6f), ("Golden staghorn", 2.6f), ("Table coral", 3.1f), ("Rose table coral", 2.7f),
            ("Pillar coral", 3), ("Barrel sponge", 3), ("Blue tube sponge", 2.8f), ("Deep lantern", 3.6f),
        ];
        // Between their branches there is room.
        foreach (var (name, size) in open) { yield return Find(name).Old(size) with { SolidFrom = 0 }; }
        // Not in the list above, because it is a closed lump without branches: its SolidFrom is
        // not set to 0 here.
        yield return Find("Brain coral").Old(2.4f);

        // Compares whole names, so "Brain coral" does not find "Green brain coral". The mark at
        // the end silences the compiler, but a name that is missing from kinds gives null and
        // fails as soon as Make gathers the giants. Whoever renames a kind has to rename it here,
        // too.
        Plant Find(string name) => Array.Find(kinds, plant => plant.Name == name)!;
    }

    /// <param name="isRound">It grows as round as it can be seen, and need not be rounded off.</param>
    private static Plant Coral(string name, Func<float, Mesh> grow, Material material, Shares likes, bool isRound = false) =>
        Grown(name, f => Painted(grow(f), material), material, likes) with { Close = material.Blend == Blend.Cutout ? null : Painted(isRound ? grow(2) : Finer.Copy(grow(2)), material), NeedsRubble = true, OnRock = true, Room = 0.24f, FarFrom = 17, Spacing = 4, Facing = (0.6f, 1), Lean = 0.4f };

    /// <summary>What shines needs no light from elsewhere.</summary>
    private static Mesh Painted(Mesh mesh, Material material) => material.Glow > 0.5f ? mesh : PaintedLight.Paint(mesh);

    /// <param name="radius">Metres from the wall at which one of a metre's height has turned upright.</param>
    private static Plant Climber(string name, Func<float, Mesh> grow, Material material, float radius, Shares likes) =>
        Coral(name + " on a wall", f => Bent.Copy(grow(f), radius), material, likes, isRound: true) with { IsClimber = true, OnGround = false, Facing = (-0.3f, 0.5f), Light = (0.45f, 1.1f), Depth = 0.08f };

    /// <summary>One of the flowers of the great meadow, under which a whole fish can hide.</summary>
    private static Plant Giant(string name, Material flesh, Color foot, Color arm, Color tip) =>
        new(name, Anemones.Crown(1.5f, foot, arm, tip), Anemones.Crown(0, foot, arm, tip), flesh)
        {
            Close = Anemones.Crown(2, foot, arm, tip),
            CloseTo = 12,
            Middle = Anemones.Crown(1, foot, arm, tip),
            Likes = new Shares(1, 1, 1, 1, 0),
            Around = (ReefMap.AnemoneMeadow, 34),
            OnGround = true,
            Room = 0.73f,
            Depth = 0.06f,
            Spacing = 6,
            Size = (1.8f, 4.6f),
            Lean = 0.4f,
            VisibleRange = 115,
            FarFrom = 33,
        };

    /// <summary>
    /// Differs from Coral in that the meshes get no painted light and no Close mesh is added: a
    /// caller that wants one sets it, together with CloseTo. Light from 0.4 keeps weeds out of the
    /// darkest places.
    /// </summary>
    private static Plant Weed(string name, Func<float, Mesh> grow, Material material, Shares likes) =>
        Grown(name, grow, material, likes) with { Light = (0.4f, 1.1f), Lean = 0.2f };

    /// <summary>What lies and grows at the foot of all else, seen from close by only.</summary>
    private static Plant Small(string name, Func<float, Mesh> grow, Material material, Shares likes) =>
        Grown(name, grow, material, likes) with { IsFlat = true, Light = (0, 1.1f), Lean = 1, VisibleRange = 17, FarFrom = 9 };

    /// <summary>
    /// The ground on which the other helpers build. The grower is called here three times and not
    /// kept, so it must be able to make the plant at 0, at Plant.Between and at 1. Spacing, Size
    /// and OnGround are starting values that helpers and entries replace.
    /// </summary>
    private static Plant Grown(string name, Func<float, Mesh> grow, Material material, Shares likes)
    {
        // Both are grown before the plant is made, because their triangles are compared below. The
        // middle one costs its time even if it is then dropped.
        var (near, middle) = (grow(1), grow(Plant.Between));
        // The middle mesh is kept if it has fewer triangles than the near one. With equal counts,
        // as from a grower that pays no heed to the level between, it would save nothing, and
        // Middle stays null.
        return new(name, near, grow(0), material)
        {
            // Those that are simple enough have none.
            Middle = middle.Triangles.Length < near.Triangles.Length ? middle : null,
            Likes = likes,
            OnGround = true,
            Spacing = 3,
            Size = (0.5f, 1.5f),
        };
    }
}
