namespace Shoalkin.Engine;

/// <summary>The tweens that belong to an object, for others to make and play. Each function makes a new one.</summary>
public sealed class TweenAnimation : Component
{
    public List<Func<Tween>> Tweens { get; } = [];
}
