/*
 * Builds a row of pressable portraits, one for each hero of the cast, and keeps it in step with
 * SkinManager. AddTo makes the row and fills it through AddPlace, which stores the parts that
 * change later. While the component is enabled, both events of SkinManager lead to OnChanged,
 * which goes over the whole list again. A press opens the skin in SkinWindow and changes nothing
 * in the row itself.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Portraits of all looks; a press shows one on the creature. Those that the player does not own yet are dim.</summary>
internal sealed class SkinRow : Component
{
    private const float Size = 112;

    /// <summary>
    /// Id is also the key into IdToSkin. The portrait is kept as an image because its colour
    /// changes, the other two as objects because they are switched on and off.
    /// </summary>
    private readonly List<(string Id, Image Portrait, SceneObject Frame, SceneObject Lock)> places = [];

    public static void AddTo(SceneObject screen, Vector2 place)
    {
        var row = screen.AddChild("Skins").Add(new HorizontalLayout { Spacing = 12, Alignment = new Vector2(0.5f), FillsAcross = false });
        row.Rectangle.PinTo(new Vector2(0.5f), place, new Vector2(1000, Size));
        var skins = row.SceneObject.Add<SkinRow>();
        foreach (var species in Cast.Heroes) { skins.AddPlace(species); }
    }

    protected override void OnEnable()
    {
        SkinManager.BrowsedSkinChanged += OnChanged;
        SkinManager.SkinAcquired += OnChanged;
    }

    protected override void OnDisable()
    {
        // The events belong to the type, not to an instance, so a handler left behind would keep
        // this row reachable and still be called.
        SkinManager.BrowsedSkinChanged -= OnChanged;
        SkinManager.SkinAcquired -= OnChanged;
    }

    private void AddPlace(Species species)
    {
        var button = SceneObject.AddChild(species.Id).AddPressable();
        button.Rectangle.SizeDelta = new Vector2(Size);
        button.SceneObject.Add(new Image { Sprite = Theme.GlassDisc });
        var frame = button.SceneObject.AddImage("Frame", Theme.Ring, Theme.Sun);
        frame.Rectangle.Fill(new Edges(-5));
        var portrait = button.SceneObject.AddImage("Portrait", Portrait.Of(species), size: Size * 0.8f);
        var padlock = button.SceneObject.AddImage("Lock", Icons.Lock, size: 40);
        padlock.Rectangle.PinTo(new Vector2(1, 0), Vector2.Zero, new Vector2(40));
        // The skin is looked up at the press, not while the row is built.
        button.Clicked += () => SkinWindow.Instance.ShowSkin(SkinManager.Instance.IdToSkin[species.Id]);
        places.Add((species.Id, portrait, frame.SceneObject, padlock.SceneObject));
    }

    private void OnChanged(object? sender, EventArgs args)
    {
        foreach (var (id, portrait, frame, padlock) in places)
        {
            var skin = SkinManager.Instance.IdToSkin[id];
            portrait.Color = skin.IsAcquired ? Color.White : Color.White.WithAlpha(0.55f);
            frame.SetActive(SkinManager.Instance.BrowsedSkin.Skin == skin);
            // A skin that is neither owned nor blocked is dim but has no padlock.
            padlock.SetActive(skin.IsBlocked && !skin.IsAcquired);
        }
    }
}
