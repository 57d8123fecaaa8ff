/*
 * Shows a row of round buttons, one for each look, whose state is read anew from SkinWindow's shop
 * at each update. AddTo builds the row and calls AddPlace for each species. OnUpdate then goes
 * through the places and the shop's skins side by side, and a press hands the skin to SkinWindow.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Portraits of all looks; a press shows one on the creature. Those that the player does not own yet are dim and say what they cost.</summary>
internal sealed class SkinRow : Component
{
    private const float Size = 112;

    /// <summary>
    /// Entry i stands for skin i of the shop, so looks must come in the shop's order and may not
    /// outnumber its skins, or OnUpdate would read past their end.
    /// </summary>
    private readonly List<(Image Portrait, SceneObject Frame, SceneObject Lock, Label Price)> places = [];

    /// <param name="looks">In the order in which the skins are.</param>
    public static void AddTo(SceneObject screen, Vector2 place, IEnumerable<Species> looks)
    {
        var row = screen.AddChild("Skins").Add(new HorizontalLayout { Spacing = 12, Alignment = new Vector2(0.5f), FillsAcross = false });
        row.Rectangle.PinTo(new Vector2(0.5f), place, new Vector2(1000, Size));
        var skins = row.SceneObject.Add<SkinRow>();
        foreach (var species in looks) { skins.AddPlace(species); }
    }

    protected override void OnUpdate()
    {
        var skins = SkinWindow.Shop.Skins;
        for (int i = 0; i < places.Count; i++)
        {
            var (skin, (portrait, frame, padlock, price)) = (skins[i], places[i]);
            portrait.Color = skin.IsAcquired ? Color.White : Color.White.WithAlpha(0.55f);
            frame.SetActive(SkinWindow.Shop.Browsed == skin);
            padlock.SetActive(skin.IsBlocked && !skin.IsAcquired);
            // An unowned skin of price 300 shows 300; one that is owned or costs 0 shows nothing.
            price.Text = skin.IsAcquired || skin.price == 0 ? "" : $"{skin.price}";
        }
    }

    private void AddPlace(Species species)
    {
        // Taken before the entry is added, so it is this entry's own index; the skin is looked up
        // by it only when the button is pressed.
        int place = places.Count;
        var button = SceneObject.AddChild(species.Id).AddPressable();
        button.Rectangle.SizeDelta = new Vector2(Size);
        button.SceneObject.Add(new Image { Sprite = Theme.GlassDisc });
        var frame = button.SceneObject.AddImage("Frame", Theme.Ring, Theme.Sun);
        frame.Rectangle.Fill(new Edges(-5));
        var portrait = button.SceneObject.AddImage("Portrait", Portrait.Of(species), size: Size * 0.8f);
        var padlock = button.SceneObject.AddImage("Lock", Icons.Lock, size: 40);
        padlock.Rectangle.PinTo(new Vector2(1, 0), Vector2.Zero, new Vector2(40));
        var price = button.SceneObject.AddText("Price", 28, style: Theme.Golden);
        (price.Font, price.Wraps) = (Fonts.Bold, false);
        price.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, -36), new Vector2(Size, 34));
        button.Clicked += () => SkinWindow.Required.ShowSkin(SkinWindow.Shop.Skins[place]);
        places.Add((portrait, frame.SceneObject, padlock.SceneObject, price));
    }
}
