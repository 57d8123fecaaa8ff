namespace Shoalkin.Content;

/// <summary>What lies over the world: when the panels of food and creatures show, and what food looks like on them.</summary>
internal static class PanelTuning
{
    public static UIManager Make() => new()
    {
        panelObstacleLayerMask = Layers.Solid,
        FoodSprites =
        [
            new(FoodType.Phytoplankton, Icons.Phytoplankton),
            new(FoodType.Zooplankton, Icons.Zooplankton),
            new(FoodType.FishMeat, Icons.Meat),
        ],
    };
}
