using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What steers the wolf. Keys act through it.</summary>
internal static class WalkControls
{
    private static readonly Vector2 lowerRight = new(1, 0);

    public static void AddTo(SceneObject screen)
    {
        SwimControls.AddSteering(screen);
        AddJump(screen);
        var attack = SwimControls.AddControl(screen, "Attack", Icons.Teeth, "Keys/Act", KeyCode.F);
        attack.Rectangle.PinTo(lowerRight, new Vector2(-166, 100), new Vector2(132));
        attack.Down += static _ => Tovik.Input.OnAttack();
    }

    private static void AddJump(SceneObject screen)
    {
        var button = SwimControls.AddControl(screen, "Jump", Icons.Arrow, "Keys/Rise", KeyCode.Space);
        button.Rectangle.PinTo(lowerRight, new Vector2(-44, 178), new Vector2(92));
        var group = button.SceneObject.Add(new CanvasGroup { Alpha = 0.35f, Interactable = false, Enabled = false });
        var count = button.SceneObject.AddText("Count", 24, style: Theme.OverWater);
        count.Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, 12), new Vector2(60, 30));
        var jump = button.SceneObject.Add(new JumpButton { JumpCountText = count, Button = button, CanvasGroup = group });
        button.Down += _ => jump.Jump();
    }
}
