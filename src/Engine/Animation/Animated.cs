namespace Shoalkin.Engine.Animation;

/// <summary>Something that moves on by itself once a frame, after the updates and before the late updates.</summary>
public abstract class Animated : Component
{
    private protected Animated() { }

    /// <summary>Goes on while the game's clock stands still, as menus do.</summary>
    public bool IsUnscaled { get; set; }

    /// <summary>Moves on by so many seconds at once. Does nothing while switched off.</summary>
    public abstract void Advance(float seconds);

    protected override void OnEnable() => AnimationPass.Join(this);

    internal bool IsListed;
}
