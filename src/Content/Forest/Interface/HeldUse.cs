using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Uses a thing at a short press, and also for whoever holds the key down, as one does to bite: nothing happened until they let go.</summary>
internal sealed class HeldUse : Component
{
    /// <summary>Seconds. After a shorter press the next thing that the key can do is not begun as well.</summary>
    private const float HoldTime = 0.25f;

    private float left;
    private bool isReleased;

    public required Action Use { get; init; }

    public static void AddTo(Button button, Action use)
    {
        var held = button.SceneObject.Add(new HeldUse { Use = use });
        button.Down += _ => (held.left, held.isReleased) = (HoldTime, false);
        button.Up += _ => held.isReleased = true;
        button.Clicked += held.End;
    }

    protected override void OnUpdate()
    {
        if (left <= 0) { return; }
        // Not on the button, or it would be used by now.
        if (isReleased) { left = 0; }
        else if ((left -= Time.Delta) <= 0) { Use(); }
    }

    protected override void OnDisable() => left = 0;

    private void End()
    {
        if (left > 0) { Use(); }
        left = 0;
    }
}
