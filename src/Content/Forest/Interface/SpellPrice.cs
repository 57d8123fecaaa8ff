using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>On the button to give up a smaller line for whoever has spells: they are lost with that.</summary>
internal sealed class SpellPrice : Component
{
    private Label decline = null!;
    private SceneObject price = null!;

    protected override void OnCreate()
    {
        decline = SceneObject.FindInChildren<Label>()!;
        price = ChestScreen.AddPrice(SceneObject.Get<Button>(), "SecondBreath/SpellPrice", 16, 16);
    }

    protected override void OnEnable()
    {
        bool isDue = WolfTalents.HasMagic();
        price.SetActive(isDue);
        decline.Rectangle.Fill(isDue ? ChestScreen.AbovePrice(16, 16) : Widgets.TextRoom);
    }
}
