/*
 * Builds a card from a panel, a glow, an icon and three texts, and hands them to an
 * EntityViewActionPanel, which the caller gets back and through which the card is filled. The icon
 * starts without a sprite. AddTake is called on that result, and only for cards that need a
 * button; without it the room at the lower edge stays empty.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>A card that shows a talent or a find, with room for a button below.</summary>
internal static class EntityCard
{
    private static readonly Vector2 size = new(440, 600);

    /// <param name="parent">The card hangs in its middle.</param>
    /// <param name="name">Of the card.</param>
    /// <param name="place">From there.</param>
    public static EntityViewActionPanel AddEntityCard(this SceneObject parent, string name, Vector2 place)
    {
        var ground = parent.AddPanel(name);
        ground.Rectangle.PinTo(new Vector2(0.5f), place, size);
        var card = ground.SceneObject;
        // Offsets count from the upper edge, so lower means more negative. The title begins at 236
        // and is 54 high, which ends at 290, where the rarity begins; the description runs from
        // 330 to 476. Whoever makes one of them higher has to move those below it.
        var top = new Vector2(0.5f, 1);
        var back = card.AddImage("Glow", Theme.Glow);
        back.Rectangle.PinTo(top, new Vector2(0, 10), new Vector2(290));
        var icon = card.AddImage("Icon", null);
        icon.KeepsShape = true;
        icon.Rectangle.PinTo(top, new Vector2(0, -44), new Vector2(180));
        var title = card.AddText("Title", 40);
        title.Font = Fonts.Bold;
        title.Rectangle.PinTo(top, new Vector2(0, -236), new Vector2(size.X - 50, 54));
        var rarity = card.AddText("Rarity", 26);
        rarity.Color = Theme.Mist;
        rarity.Rectangle.PinTo(top, new Vector2(0, -290), new Vector2(size.X - 50, 36));
        var description = card.AddText("Description", 28);
        description.Rectangle.PinTo(top, new Vector2(0, -330), new Vector2(size.X - 60, 146));
        return card.Add(new EntityViewActionPanel
        {
            TitleText = title,
            RarityText = rarity,
            DescriptionText = description,
            DescriptionLocParams = description.SceneObject.Add<TextParameters>(),
            Image = icon,
            QualityGlowBacks = [back],
            QualityGlowColors = Theme.QualityGlows,
        });
    }

    public static Button AddTake(this EntityViewActionPanel card, string term, Action pressed)
    {
        var take = card.SceneObject.AddButton("Take", term, pressed);
        // Reaches from 24 to 104 above the lower edge. The description ends 600 - 476 = 124 above
        // it, so 20 stay free between them.
        take.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 24), new Vector2(300, 80));
        return take;
    }
}
