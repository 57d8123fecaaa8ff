namespace Shoalkin.Content;

/// <summary>What things and creatures of the forest look like on its screen.</summary>
internal static class ForestPictures
{
    public static void AddTo(SceneObject managers) => managers.AddChild(nameof(UIManager_Legacy)).Add(new UIManager_Legacy
    {
        itemSprites =
        [
            new(ItemTypeId.Flower, ForestIcons.Flower),
            new(ItemTypeId.Berries, ForestIcons.Berries),
            new(ItemTypeId.Mushroom, ForestIcons.Mushroom),
            new(ItemTypeId.InedibleMushroom, ForestIcons.InedibleMushroom),
        ],
    });
}
