using static UIManager_Legacy;

namespace Shoalkin.Content;

/// <summary>What things and creatures of the forest look like on its screen, and from how far.</summary>
internal static class ForestPictures
{
    public static void AddTo(SceneObject managers) => managers.AddChild(nameof(UIManager_Legacy)).Add(new UIManager_Legacy
    {
        // Trees hide what is farther away anyhow.
        enemyPanelRange = 45,
        foodPanelByGraphic = false,
        foodPanelRange = 22,
        itemSprites =
        [
            new(ItemTypeId.Flower, ForestIcons.Flower),
            new(ItemTypeId.Berries, ForestIcons.Berries),
            new(ItemTypeId.Mushroom, ForestIcons.Mushroom),
            new(ItemTypeId.InedibleMushroom, ForestIcons.InedibleMushroom),
        ],
        enemySprites =
        [
            new(ForestKinds.Hare.Id, BeastIcons.Hare),
            new(ForestKinds.Fox.Id, BeastIcons.Fox),
            new(ForestKinds.Boar.Id, BeastIcons.Boar),
            new(ForestKinds.Lynx.Id, BeastIcons.Lynx),
            new(ForestKinds.Bear.Id, BeastIcons.Bear),
            new(ForestKinds.Stag.Id, BeastIcons.Stag),
            new(ForestKinds.Deer.Id, BeastIcons.Deer),
        ],
        allySprites =
        [
            new(ForestKinds.Badger.Id, BeastIcons.Badger, Icons.Teeth, Icons.Star),
            new(ForestKinds.Beaver.Id, BeastIcons.Beaver, Icons.Heart, Icons.Star),
        ],
        spellSprites =
        [
            new("Fireball", SpellIcons.Fireball),
            new("Lightning", SpellIcons.Lightning),
            new("Shield", SpellIcons.Shield),
            new("NatureSpirits", SpellIcons.Spirits),
            new("WingsOfLight", SpellIcons.Wings),
        ],
        buffSprites = [new("Cheerfulness", SpellIcons.Cheerful)],
        NPCIconsSettings =
        [
            new(NPCIconType.Spouse, ForestIcons.Wolf, Importance.Low),
            new(NPCIconType.AdultChild, ForestIcons.Wolf, Importance.Low),
            new(NPCIconType.YoungChild, ForestIcons.Cub, Importance.Medium),
            new(NPCIconType.Companion, ForestIcons.Pack, Importance.Medium),
            new(NPCIconType.AWeak, BeastIcons.Hare, Importance.Low),
            new(NPCIconType.AMedium, BeastIcons.Fox, Importance.Medium),
            new(NPCIconType.AStrong, BeastIcons.Lynx, Importance.Medium),
            new(NPCIconType.AConvoy, BeastIcons.Deer, Importance.Medium),
            new(NPCIconType.AMiniBoss, BeastIcons.Bear, Importance.High),
            new(NPCIconType.ABoss, BeastIcons.Stag, Importance.High),
        ],
        importanceScales = [new(Importance.Low, 0.8f), new(Importance.Medium, 1), new(Importance.High, 1.3f)],
    });
}
