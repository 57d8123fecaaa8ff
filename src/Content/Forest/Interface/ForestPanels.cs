using Shoalkin.Engine.Interface;
using Tovik.UI;

namespace Shoalkin.Content;

/// <summary>The small panels that follow enemies and the pack through the forest.</summary>
internal static class ForestPanels
{
    private static readonly Template creature = new("Creature panel", static root =>
    {
        var parts = WorldPanels.AddCreature(root);
        parts.Relation.Color = Theme.Coral;
        parts.Health.SceneObject.Add(new ActorHealthPanel_Legacy { Bar = parts.Health });
        parts.Numbers.Add(new DamageTextSpawner2
        {
            positionType = DamageTextSpawnerBase.PositionType.AboveFallValue,
            TextTemplate = WorldPanels.DamageNumber,
            HealthBar = parts.Health,
        });
        root.Add(new NPCPanel_Legacy
        {
            barWidthRange = WorldPanels.BarWidths,
            signWidth = WorldPanels.SignWidth,
            ShortInfo = parts.Short,
            FightInfo = parts.Fight,
            NameTextLoc = parts.Name,
            ShortArchetypeIcon = parts.Icon,
            StunBar = parts.Stun,
            StunIcons = [parts.Stars],
        });
    });

    private static readonly Template family = new("Family panel", static root =>
    {
        WorldPanels.AddRoot(root, 60);
        var icon = root.AddImage("Who", ForestIcons.Wolf, size: 40);
        var health = root.AddBar("Health", Theme.Kelp, display: Bar.ValueDisplay.None);
        health.BlinkThresholdPerc = 40;
        health.Transform.Rectangle!.PinTo(new Vector2(0.5f), new Vector2(0, -32), new Vector2(110, 16));
        health.SceneObject.Add(new ActorHealthPanel_Legacy { Bar = health });
        root.Add(new FamilyPanel_Legacy
        {
            CommonParameters = WorldPanels.Clear with { RaycastAlphaMultiplier = 0 },
            FamilyMemberIcon = icon,
            HealthBar = health,
            NpcShortPanel = health.SceneObject,
            DemandInfo = AddDemand(root, new Vector2(0, 62)),
        });
    });

    /// <summary>Below the screen of the game, so that no panel hides a control.</summary>
    public static void AddTo(SceneObject canvas) => canvas.AddRectangle("World panels").SceneObject.Add(new ExternalPanels_Legacy
    {
        NPCPanelTemplate = creature,
        FamilyPanelTemplate = family,
    });

    /// <summary>What somebody asks for, in a ring that tells for how long.</summary>
    private static DemandPanel_Legacy AddDemand(SceneObject root, Vector2 place)
    {
        var ground = root.AddImage("Demand", Theme.GlassDisc);
        ground.Rectangle.PinTo(new Vector2(0.5f), place, new Vector2(64));
        var ring = ground.SceneObject.AddImage("Time", Theme.Ring, Theme.Sun);
        ring.Rectangle.Fill(new Edges(-4));
        ring.Fill = ImageFill.Clockwise;
        return ground.SceneObject.Add(new DemandPanel_Legacy
        {
            Icon = ground.SceneObject.AddImage("Thing", ForestIcons.Mushroom, size: 46),
            DigSprite = ForestIcons.Paw,
            Bar = ring.SceneObject.Add(new Bar { MainMask = ring, BlinkThresholdPerc = 0 }),
            CanvasGroup = ground.SceneObject.Add(new CanvasGroup { BlocksPointers = false }),
        });
    }
}
