using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Tells, over every window, that nothing is saved at present. It goes away by itself once there is room on the disk.</summary>
internal sealed class SaveWarning : Component
{
    private CanvasGroup card = null!;

    public static void AddTo(SceneObject canvas)
    {
        var ground = canvas.AddPanel("Save warning");
        ground.CatchesPointers = false;
        ground.Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -20), new Vector2(860, 96));
        ground.SceneObject.AddImage("Sign", Icons.Exclamation, Theme.Sun, 56).Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(24, 0), new Vector2(56));
        var text = ground.SceneObject.AddTerm("SaveWarning/Text", 26).SceneObject.Get<Label>();
        text.Alignment = HorizontalAlignment.Left;
        text.Rectangle.Fill(new Edges(100, 10, 28, 10));
        ground.SceneObject.Add(new SaveWarning { card = ground.SceneObject.Add(new CanvasGroup { Alpha = 0, BlocksPointers = false }) });
    }

    protected override void OnUpdate() => card.Alpha = SaveStore.Instance.IsFailing ? 1 : 0;
}
