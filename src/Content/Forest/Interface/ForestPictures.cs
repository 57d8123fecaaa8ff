/*
 * Fills the tables in which UIManager_Legacy looks up pictures for the forest: things, enemies,
 * allies, resources, spells, effects and the signs of creatures, along with the ranges of their
 * panels. All of it is set in one initializer when AddTo puts the manager below the others;
 * nothing here runs later. Portraits are taken from the kinds themselves, so a creature looks the
 * same on each of these signs.
 */
using System.Linq;
using static UIManager_Legacy;

namespace Shoalkin.Content;

/// <summary>What things and creatures of the forest look like on its screen, and from how far.</summary>
internal static class ForestPictures
{
    /// <summary>
    /// Enemies are listed from ForestSquads.Kinds, so a kind added to the squads gets its picture
    /// by itself. The other tables are written by hand: a new ally, thing or spell needs its own
    /// entry. Spells and effects are keyed by plain text, which no compiler checks against their
    /// ids. Importance works in two steps: an icon names its level, and the last table turns the
    /// level into a scale. A bear is High and gets 1.3, a hare is Low and gets 0.8.
    /// </summary>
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
            new(ItemTypeId.Meat, Icons.Meat),
        ],
        enemySprites = [.. ForestSquads.Kinds.Select(static kind => new EnemySprite(kind.Id, Portrait.Of(kind)))],
        allySprites =
        [
            new(ForestKinds.Badger.Id, Portrait.Of(ForestKinds.Badger), Icons.Teeth, Icons.Star),
            new(ForestKinds.Beaver.Id, Portrait.Of(ForestKinds.Beaver), ForestIcons.Coin, Icons.Star),
        ],
        resourceSprites = [new(ResourceType.Coin, ForestIcons.Coin), new(ResourceType.Key, ForestIcons.Key), new(ResourceType.Scroll, ForestIcons.Scroll)],
        spellSprites =
        [
            new("Fireball", SpellIcons.Fireball),
            new("Lightning", SpellIcons.Lightning),
            new("Shield", SpellIcons.Shield),
            new("NatureSpirits", SpellIcons.Spirits),
            new("WingsOfLight", SpellIcons.Wings),
        ],
        buffSprites = [new("Cheerfulness", SpellIcons.Cheerful), new("Freshness", ForestIcons.Water)],
        NPCIconsSettings =
        [
            new(NPCIconType.Spouse, Portrait.Of(ForestKinds.Mate), Importance.Low),
            new(NPCIconType.AdultChild, Portrait.Of(ForestKinds.Mate), Importance.Low),
            new(NPCIconType.YoungChild, ForestIcons.Cub, Importance.Medium),
            new(NPCIconType.Companion, ForestIcons.Pack, Importance.Medium),
            new(NPCIconType.AWeak, Portrait.Of(ForestKinds.Hare), Importance.Low),
            new(NPCIconType.AMedium, Portrait.Of(ForestKinds.Fox), Importance.Medium),
            new(NPCIconType.AStrong, Portrait.Of(ForestKinds.Lynx), Importance.Medium),
            new(NPCIconType.AConvoy, Portrait.Of(ForestKinds.Deer), Importance.Medium),
            new(NPCIconType.AMiniBoss, Portrait.Of(ForestKinds.Bear), Importance.High),
            new(NPCIconType.ABoss, Portrait.Of(ForestKinds.Stag), Importance.High),
        ],
        importanceScales = [new(Importance.Low, 0.8f), new(Importance.Medium, 1), new(Importance.High, 1.3f)],
    });
}
