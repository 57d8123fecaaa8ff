using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// Uses a thing as soon as it is pressed: by the time the key is let go, the button may stand for another one. That is used
/// as well by whoever goes on holding the key.
/// </summary>
internal sealed class HeldUse : Component
{
    /// <summary>Seconds. After a shorter press the next thing that the key can do is not begun as well.</summary>
    private const float HoldTime = 0.25f;

    private float left;

    public required Action Use { get; init; }

    public static void AddTo(Button button, Action use)
    {
        var held = button.SceneObject.Add(new HeldUse { Use = use });
        button.Down += pointer =>
        {
            if (pointer.IsStillDown) { held.left = HoldTime; }
            else { use(); }
        };
        button.Up += _ => held.left = 0;
    }

    protected override void OnUpdate()
    {
        if (left > 0 && (left -= Time.Delta) <= 0) { Use(); }
    }

    protected override void OnDisable() => left = 0;
}
