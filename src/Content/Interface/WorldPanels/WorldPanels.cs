using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik.UI;

namespace Shoalkin.Content;

/// <summary>The small panels that follow food, creatures and the family, and the numbers that rise from hits.</summary>
internal static class WorldPanels
{
    /// <summary>What stands at either side of a creature's full panel, in units of the canvas.</summary>
    public const float SignWidth = 46;

    public static readonly FloatRange BarWidths = new(200, 380);

    /// <summary>What is far off is a little paler, and behind a rock it is seen from near or not at all: of half a sign one sees only that it is in the way.</summary>
    public static readonly ExternalPanelParameters Quiet = new()
    {
        AlphaByScreenPosition = false,
        AlphaByRaycast = true,
        RaycastAlphaMultiplier = 1,
        RemoteRaycastAlphaMultiplier = 1,
        DisableByRaycastRange = 10,
        AlphaByDistance = true,
        AlphaDistanceRange = new FloatRange(8, 40),
        AlphaByDistanceMultiplier = 0.7f,
        StatusSize = new Vector2(430, 360),
    };

    /// <summary>Creatures matter more than food: one may have to flee from them.</summary>
    public static readonly ExternalPanelParameters Clear = Quiet with
    {
        AlphaDistanceRange = new FloatRange(15, 45),
        AlphaByDistanceMultiplier = 0.85f,
    };

    /// <summary>Whom the player fights stays on the screen.</summary>
    private static readonly ExternalPanelParameters fight = new()
    {
        HorizontalBoundRange = new FloatRange(2, 98),
        // Below the player's own state and the way to the map.
        VerticalBoundRange = new FloatRange(8, 70),
        AlphaByScreenPosition = false,
    };

    public static readonly Template DamageNumber = new("Damage", static root =>
    {
        var group = AddRoot(root, 40);
        group.Rectangle.Pivot = new Vector2(0.5f, 0);
        var text = root.AddText("Number", 26);
        (text.Font, text.Wraps) = (Fonts.Bold, false);
        root.Add(new DamageText
        {
            Text = text,
            CanvasGroup = group,
            DamageTypeStyles =
            [
                new(DamageType.InstantKill, Theme.Title with { Top = Theme.Violet, Bottom = Theme.Violet }),
                new(DamageType.Stealth, Theme.Title with { Top = Theme.Sky, Bottom = Theme.Sky }),
                new(DamageType.Critical, Theme.Golden),
                // Every hit has this kind as well.
                new(DamageType.Physical, Theme.OverWater),
            ],
        });
    });

    private static readonly Template food = new("Food panel", static root =>
    {
        AddRoot(root, 44);
        var ring = root.AddImage("Left", Theme.Ring, Theme.Kelp);
        ring.Rectangle.Fill(new Edges(-5));
        ring.Fill = ImageFill.Clockwise;
        var reach = root.AddRectangle("In reach").SceneObject;
        reach.AddKeyCap("Keys/Act", new Vector2(0.5f, -0.3f));
        root.Add(new FoodPanel
        {
            CommonParameters = Quiet,
            ReachSign = reach,
            IconImage = root.AddImage("Icon", Icons.Phytoplankton, size: 30),
            Bar = ring.SceneObject.Add(new Bar { MainMask = ring, BlinkThresholdPerc = 0 }),
        });
    });

    private static readonly Template creature = new("Creature panel", static root =>
    {
        var parts = AddCreature(root);
        parts.Near.AddGuideRing(GuideElementId.Enemy);
        parts.Health.SceneObject.Add(new ActorHealthPanel { Bar = parts.Health });
        parts.Numbers.Add(new DamageTextSpawner
        {
            positionType = DamageTextSpawnerBase.PositionType.AboveFallValue,
            TextTemplate = DamageNumber,
            HealthBar = parts.Health,
        });
        var might = root.AddText("Might", 20, style: Theme.OverWater);
        might.Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, 26), new Vector2(80, 24));

        // Over both forms: who holds the key to bite sees the bar long before it is there.
        var eyes = root.AddImage("Watching", Icons.Lurker);
        eyes.Rectangle.PinTo(new Vector2(1), new Vector2(30, 12), new Vector2(36));

        root.Add(new NpcPanel
        {
            WatchSign = eyes.SceneObject,
            barWidthRange = BarWidths,
            signWidth = SignWidth,
            ShortInfo = parts.Short,
            FightInfo = parts.Fight,
            NameTextLoc = parts.Name,
            ShortArchetypeIcon = parts.Icon,
            RelationImage = parts.Relation,
            RelationColors = new() { [NpcRelation.Neutral] = Theme.Mist, [NpcRelation.Ally] = Theme.Kelp, [NpcRelation.Enemy] = Theme.Coral },
            StunBar = parts.Stun,
            StunIcons = [parts.Stars],
            DangerSign = parts.Danger,
            WarningSign = parts.Warning,
            HealthImage = parts.Health.MainMask,
            MightTextDebug = might,
        });
    });

    private static readonly Template family = new("Family panel", static root =>
    {
        // Small: several of them hang over each fight.
        AddRoot(root, 40);
        var health = root.AddBar("Health", Theme.Kelp, display: Bar.ValueDisplay.None);
        health.BlinkThresholdPerc = 40;
        health.Transform.Rectangle!.PinTo(new Vector2(0.5f), Vector2.Zero, new Vector2(74, 12));
        health.SceneObject.Add(new ActorHealthPanel { Bar = health });
        root.Add(new FamilyPanel
        {
            // Behind a rock nobody needs it.
            CommonParameters = Clear with { RaycastAlphaMultiplier = 0 },
            HealthBar = health,
            NpcShortPanel = AddSign("In need", Icons.Heart, -50),
            ChildPanel = AddSign("Growing", Icons.Egg, 50),
        });

        SceneObject AddSign(string name, Sprite sign, float aside) =>
            root.AddImage(name, sign).Rectangle.PinTo(new Vector2(0.5f), new Vector2(aside, 0), new Vector2(28)).SceneObject;
    });

    /// <summary>Below the screen of the game, so that no panel hides a control.</summary>
    public static SceneObject AddLayer(SceneObject canvas)
    {
        var layer = canvas.AddRectangle("World panels").SceneObject;
        layer.Add<SignSize>();
        layer.Add<SignSpacing>();
        return layer;
    }

    public static void AddTo(SceneObject canvas) => AddLayer(canvas).Add(new ExternalPanelSpawner
    {
        FoodPanelTemplate = food,
        NpcPanelTemplate = creature,
        FamilyPanelTemplate = family,
    });

    /// <summary>Both forms of the panel over a creature.</summary>
    public static CreatureParts AddCreature(SceneObject root)
    {
        AddRoot(root, 60);

        var small = root.AddImage("Near", Theme.GlassDisc, size: 60);
        var relation = small.SceneObject.AddImage("Relation", Theme.Ring);
        relation.Rectangle.Fill();
        var icon = small.SceneObject.AddImage("Kind", Icons.Fish, size: 54);
        // A second ring: whom it surrounds one had better leave alone.
        var danger = small.SceneObject.AddImage("Danger", Theme.Ring, Theme.Coral, 84);
        danger.Transform.SiblingIndex = 0;
        // Red from afar, where two rings look like one.
        danger.SceneObject.AddImage("Ground", Theme.Disc, Theme.Coral.WithAlpha(0.55f), 58);

        var full = root.AddRectangle("In a fight");
        full.PinTo(new Vector2(0.5f), Vector2.Zero, new Vector2(300, 34));
        var health = full.SceneObject.AddBar("Health", Theme.Coral, display: Bar.ValueDisplay.None);
        health.Transform.Rectangle!.Fill();
        var name = full.SceneObject.AddTerm("Enemies/Shark", 27, Theme.OverWater);
        name.SceneObject.Get<Label>().Font = Fonts.Bold;
        name.SceneObject.Get<Label>().Rectangle.Fill();
        var stun = full.SceneObject.AddBar("Stun", Theme.Violet, display: Bar.ValueDisplay.None);
        stun.BlinkThresholdPerc = 0;
        stun.Transform.Rectangle!.PinTo(new Vector2(0.5f, 0), new Vector2(0, -47), new Vector2(160, 30));
        stun.SceneObject.AddTerm("Enemies/Stunned", Theme.SmallestText, Theme.OverWater).SceneObject.Get<Label>().Rectangle.Fill();
        // Beside the name, where a champion wears its skull.
        var warning = full.SceneObject.AddImage("Danger", Icons.Exclamation, Theme.Coral);
        warning.Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(-40, 0), new Vector2(40));
        var stars = full.SceneObject.AddImage("Stunned", Icons.Star, size: 36);
        stars.Rectangle.PinTo(new Vector2(1, 0.5f), new Vector2(44, 0), new Vector2(36));

        return new CreatureParts(
            small.SceneObject,
            new CreaturePanelForm(small.Rectangle, Clear) { ReinforceMarks = AddMarks(small.SceneObject), MinibossMark = AddCrown(small.SceneObject) },
            new CreaturePanelForm(full, fight) { ReinforceMarks = AddMarks(full.SceneObject), MinibossMark = AddCrown(full.SceneObject) },
            name,
            icon,
            relation,
            danger.SceneObject,
            warning.SceneObject,
            health,
            stun,
            stars.SceneObject,
            full.SceneObject.AddRectangle("Damage").SceneObject);
    }

    public static CanvasGroup AddRoot(SceneObject root, float size)
    {
        var group = root.Add(new CanvasGroup { BlocksPointers = false });
        group.Rectangle.SizeDelta = new Vector2(size);
        return group;
    }

    /// <summary>One to three dots for how tough a creature is.</summary>
    private static List<SceneObject> AddMarks(SceneObject part)
    {
        var marks = new List<SceneObject>();
        for (int level = 1; level <= 3; level++)
        {
            var row = part.AddRectangle($"Tough {level}");
            row.PinTo(new Vector2(0.5f, 0), new Vector2(0, -14), new Vector2(60, 12));
            row.SceneObject.Add(new HorizontalLayout { Spacing = 4, Alignment = new Vector2(0.5f), FillsAcross = false });
            for (int i = 0; i < level; i++)
            {
                row.SceneObject.AddImage("Dot", Theme.Disc, Theme.Sun, 12);
            }
            marks.Add(row.SceneObject);
        }
        return marks;
    }

    private static SceneObject AddCrown(SceneObject part)
    {
        var crown = part.AddImage("Miniboss", Icons.Skull);
        crown.Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(-40, 0), new Vector2(36));
        return crown.SceneObject;
    }

    /// <param name="Near">The small form.</param>
    /// <param name="Numbers">Where numbers rise from.</param>
    public sealed record CreatureParts(
        SceneObject Near,
        CreaturePanelForm Short,
        CreaturePanelForm Fight,
        LocalisedLabel Name,
        Image Icon,
        Image Relation,
        SceneObject Danger,
        SceneObject Warning,
        Bar Health,
        Bar Stun,
        SceneObject Stars,
        SceneObject Numbers);
}
