using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// Shows the player's creature beside a window as the menu does, in the best light: where the game has stopped it may be dark,
/// narrow or murky, and one would look at the creature from behind.
/// </summary>
internal sealed class MenuView : Component
{
    private MenuObjectsSwitcher? menu;
    private Transform? eye;

    /// <summary>So far to the left of its place in the menu stands the eye, metres: cards need more room than buttons.</summary>
    public float Aside { get; init; } = 0.35f;

    protected override void OnEnable()
    {
        menu = MenuObjectsSwitcher.Instance;
        if (menu is null) { return; }
        LookAt(menu.SceneObject.Scene);
        eye = Camera.Main?.Transform;
        Step(-Aside);
    }

    protected override void OnDisable()
    {
        Step(Aside);
        if (menu.Exists()) { LookAt(Scenes.Active); }
    }

    private void Step(float right)
    {
        if (eye.Exists()) { eye.Position += eye.Right * right; }
    }

    private void LookAt(Scene scene)
    {
        Scenes.Seen = scene;
        menu!.UpdateState();
        SceneGraphicSwitcher.Instance?.UpdateGraphic();
    }
}
