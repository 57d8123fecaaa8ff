namespace Shoalkin.Content;

/// <summary>What lies over the world: when the panels of food and creatures show, and what food looks like on them.</summary>
internal static class PanelTuning
{
    public static UIManager Make() => new()
    {
        panelObstacleLayerMask = Layers.Solid,
        // From farther away the food's own glitter and the creatures' own shapes tell enough.
        foodPanelByGraphic = false,
        foodPanelRange = 25,
        enemyPanelRange = 45,
        FoodSprites =
        [
            new(FoodType.Phytoplankton, Icons.Phytoplankton),
            new(FoodType.Zooplankton, Icons.Zooplankton),
            new(FoodType.FishMeat, Icons.Meat),
        ],
    };
}
