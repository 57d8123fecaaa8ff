/*
 * Holds the templates of the panels shown over creatures and things in the forest, and hands all
 * eight to ExternalPanels_Legacy through AddTo. Each template builds its pictures, texts and bars
 * below the root it is given, then adds the panel's component with references to those it has to
 * change. Sprites and terms set here are thus often just a beginning. The helpers at the end build
 * the parts that several panels share: distance, health, ring, face and demand.
 */
using Shoalkin.Engine.Interface;
using Tovik.UI;

namespace Shoalkin.Content;

/// <summary>The small panels that follow whoever and whatever matters in the forest.</summary>
internal static class ForestPanels
{
    /// <summary>
    /// The one panel whose frame comes ready from WorldPanels.AddCreature; here its parts are only
    /// wired to the scripts. The same health bar serves three of them: the health panel fills it,
    /// the damage numbers refer to it, and NPCPanel_Legacy gets its mask as an image.
    /// </summary>
    private static readonly Template creature = new("Creature panel", static root =>
    {
        var parts = WorldPanels.AddCreature(root);
        parts.Near.AddGuideRing(GuideElementId.Enemy);
        parts.Health.SceneObject.Add(new ActorHealthPanel_Legacy { Bar = parts.Health });
        parts.Numbers.Add(new DamageTextSpawner2
        {
            positionType = DamageTextSpawnerBase.PositionType.AboveFallValue,
            TextTemplate = WorldPanels.DamageNumber,
            HealthBar = parts.Health,
        });
        // Widths are taken from WorldPanels, where the bar and the signs are built. Numbers of its
        // own here would drift away from them.
        root.Add(new NPCPanel_Legacy
        {
            barWidthRange = WorldPanels.BarWidths,
            signWidth = WorldPanels.SignWidth,
            ShortInfo = parts.Short,
            FightInfo = parts.Fight,
            NameTextLoc = parts.Name,
            ShortArchetypeIcon = parts.Icon,
            RelationRing = parts.Relation,
            HealthImage = parts.Health.MainMask,
            EnemyColor = Theme.Coral,
            PreyColor = Theme.Foam,
            StunBar = parts.Stun,
            StunIcons = [parts.Stars],
            ReinforceColors = [Color.Hex(0xFFF6C8), Color.Hex(0xFFEC96), Color.Hex(0xFFE15C)],
            DangerSigns = [parts.Danger, parts.Warning],
            DistancePanel = AddDistance(parts.Near),
        });
    });

    /// <summary>
    /// The bar is created by AddHealth with its own health script, and its object is also handed
    /// over as NpcShortPanel, so whoever switches that panel off hides the bar with it.
    /// </summary>
    private static readonly Template family = new("Family panel", static root =>
    {
        WorldPanels.AddRoot(root, 60);
        var icon = root.AddImage("Who", ForestIcons.Wolf, size: 40);
        var health = AddHealth(root);
        var name = root.AddTerm("PackNames/1", Theme.SmallestText, Theme.OverWater);
        var line = name.SceneObject.Get<Label>();
        (line.Font, line.Wraps) = (Fonts.Bold, false);
        // The name is centred 34 below the middle and the bar 32, so both share one place. Moving
        // one of them calls for a look at the other.
        line.Rectangle.PinTo(new Vector2(0.5f), new Vector2(0, -34), new Vector2(160, 30));
        // The "with" makes a changed copy: the other panels that use WorldPanels.Clear keep their
        // own multiplier.
        root.Add(new FamilyPanel_Legacy
        {
            NameText = name,
            CommonParameters = WorldPanels.Clear with { RaycastAlphaMultiplier = 0 },
            FamilyMemberIcon = icon,
            HealthBar = health,
            NpcShortPanel = health.SceneObject,
            DemandInfo = AddDemand(root, new Vector2(0, 62)),
        });
    });

    /// <summary>
    /// The ring starts in the colour for food; FoodPanel_Legacy holds the bar along with both
    /// colours and can turn it to the one for poison.
    /// </summary>
    private static readonly Template thing = new("Thing panel", static root =>
    {
        WorldPanels.AddRoot(root, 44);
        var bar = AddRing(root, Theme.Kelp);
        // An object of its own around the key cap, so that the hint can be shown or hidden as a
        // whole while the panel stays.
        var reach = root.AddRectangle("In reach").SceneObject;
        reach.AddKeyCap("Keys/Use", new Vector2(0.5f, -0.3f));
        root.AddGuideRing(GuideElementId.Food);
        root.Add(new FoodPanel_Legacy
        {
            CommonParameters = WorldPanels.Quiet,
            FoodColor = Theme.Kelp,
            PoisonColor = Theme.Alarm,
            ReachSign = reach,
            IconImage = root.AddImage("Icon", ForestIcons.Berries, size: 34),
            Bar = bar,
        });
    });

    /// <summary>
    /// The colour of the ring is settled here, so the ring itself is dropped and only the face is
    /// passed on, to be exchanged for whoever the ally is.
    /// </summary>
    private static readonly Template ally = new("Ally panel", static root =>
    {
        WorldPanels.AddRoot(root, 60);
        var (face, _) = AddFace(root, Theme.Sky);
        root.Add(new AllyPanel
        {
            CommonParameters = WorldPanels.Clear,
            AllyIcon = face,
            DemandInfo = AddDemand(root, new Vector2(0, 66)),
            DistancePanel = AddDistance(root),
        });
    });

    /// <summary>
    /// The bar is driven by the health script that AddHealth puts on it; CompanionPanel gets a
    /// reference to the same bar.
    /// </summary>
    private static readonly Template companion = new("Companion panel", static root =>
    {
        WorldPanels.AddRoot(root, 60);
        var icon = root.AddImage("Who", ForestIcons.Pack, size: 44);
        var health = AddHealth(root);
        root.Add(new CompanionPanel { CommonParameters = WorldPanels.Clear, CompanionIcon = icon, HealthBar = health });
    });

    /// <summary>
    /// AddFace always begins with a wolf. The sprite is replaced at once, and as DefendPanel gets
    /// no reference to it, the exclamation mark stays.
    /// </summary>
    private static readonly Template defend = new("Defend panel", static root =>
    {
        WorldPanels.AddRoot(root, 60);
        var (face, _) = AddFace(root, Theme.Sun);
        face.Sprite = Icons.Exclamation;
        root.Add(new DefendPanel { CommonParameters = WorldPanels.Clear });
    });

    private static readonly Template chest = new("Chest panel", static root =>
    {
        WorldPanels.AddRoot(root, 54);
        root.AddImage("Chest", ForestIcons.Chest, size: 50);
        root.Add(new ChestPanel { CommonParameters = WorldPanels.Quiet });
    });

    /// <summary>
    /// Here the ring tells how far the digging has come, not how long something lasts.
    /// </summary>
    private static readonly Template heap = new("Heap panel", static root =>
    {
        WorldPanels.AddRoot(root, 48);
        var bar = AddRing(root, Theme.Sun);
        root.AddImage("Dig", ForestIcons.Paw, size: 34);
        root.AddGuideRing(GuideElementId.Heap);
        root.Add(new HeapPanel { CommonParameters = WorldPanels.Quiet, DigProgressBar = bar });
    });

    /// <summary>
    /// To be called once for each game window, as ForestScreens does. The templates are static and
    /// shared; what is built from them belongs to the layer that is added here.
    /// </summary>
    public static void AddTo(SceneObject canvas) => WorldPanels.AddLayer(canvas).Add(new ExternalPanels_Legacy
    {
        NPCPanelTemplate = creature,
        FamilyPanelTemplate = family,
        ItemPanelTemplate = thing,
        AllyPanelTemplate = ally,
        CompanionPanelTemplate = companion,
        DefendPanelTemplate = defend,
        ChestPanelTemplate = chest,
        HeapPanelTemplate = heap,
    });

    /// <summary>
    /// Hangs below the root: 30 high with its lower edge at -34, it ends 4 under the panel. Lines
    /// must not wrap, or a longer number would break in two.
    /// </summary>
    private static DistancePanel AddDistance(SceneObject root)
    {
        var distance = root.AddText("Distance", Theme.SmallestText, style: Theme.OverWater);
        (distance.Font, distance.Wraps) = (Fonts.Bold, false);
        distance.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, -34), new Vector2(100, 30));
        return distance.SceneObject.Add(new DistancePanel { CountText = distance });
    }

    /// <summary>
    /// Shows no figures, only the bar. The script that follows the creature's health sits on the
    /// same object, so a caller need not add one.
    /// </summary>
    private static Bar AddHealth(SceneObject root)
    {
        var health = root.AddBar("Health", Theme.Kelp, display: Bar.ValueDisplay.None);
        health.BlinkThresholdPerc = 40;
        health.Transform.Rectangle!.PinTo(new Vector2(0.5f), new Vector2(0, -32), new Vector2(110, 16));
        health.SceneObject.Add(new ActorHealthPanel_Legacy { Bar = health });
        return health;
    }

    /// <summary>A bar bent around the panel.</summary>
    private static Bar AddRing(SceneObject root, Color color)
    {
        var ring = root.AddImage("Left", Theme.Ring, color);
        // Negative edges let the ring reach 5 beyond each side: around a demand of 64 it is 74
        // wide.
        ring.Rectangle.Fill(new Edges(-5));
        ring.Fill = ImageFill.Clockwise;
        // The ring image is itself the mask of the bar. With the clockwise fill set above, a
        // change of value shortens the arc and not a width. The threshold of 0 stands against the
        // 40 of a health bar.
        return ring.SceneObject.Add(new Bar { MainMask = ring, BlinkThresholdPerc = 0 });
    }

    /// <summary>Who it is, in a ring that tells what it is to the player.</summary>
    private static (Image Face, Image Ring) AddFace(SceneObject root, Color color)
    {
        // Disc and ring are 60 wide and the face 50, which leaves a rim of 5 for the ring.
        var ground = root.AddImage("Ground", Theme.GlassDisc, size: 60);
        var ring = ground.SceneObject.AddImage("Relation", Theme.Ring, color);
        ring.Rectangle.Fill();
        return (ground.SceneObject.AddImage("Who", ForestIcons.Wolf, size: 50), ring);
    }

    /// <summary>What somebody asks for, in a ring that tells for how long.</summary>
    private static DemandPanel_Legacy AddDemand(SceneObject root, Vector2 place)
    {
        var ground = root.AddImage("Demand", Theme.GlassDisc);
        ground.Rectangle.PinTo(new Vector2(0.5f), place, new Vector2(64));
        // A glow of 110 behind a disc of 64 shows 23 on each side. It starts switched off, and
        // DemandPanel_Legacy is given it as the sign for a wish that is being carried.
        var carried = ground.SceneObject.AddImage("Carried", Theme.Glow, Theme.Sun.WithAlpha(0.7f), 110).SceneObject;
        carried.SetActive(false);
        var words = ground.SceneObject.AddTerm("Wishes/Mushroom", Theme.SmallestText, Theme.OverWater);
        var line = words.SceneObject.Get<Label>();
        (line.Font, line.VerticalAlignment) = (Fonts.Bold, VerticalAlignment.Bottom);
        // Beside the edge of the screen there is room for no more.
        line.Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, 84), new Vector2(200, 80));
        return ground.SceneObject.Add(new DemandPanel_Legacy
        {
            Words = words,
            Bar = AddRing(ground.SceneObject, Theme.Sun),
            Icon = ground.SceneObject.AddImage("Thing", ForestIcons.Mushroom, size: 46),
            DigSprite = ForestIcons.Paw,
            CanvasGroup = ground.SceneObject.Add(new CanvasGroup { BlocksPointers = false }),
            CarriedSign = carried,
        });
    }
}
