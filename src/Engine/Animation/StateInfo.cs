namespace Shoalkin.Engine.Animation;

/// <summary>How far an animator is in a state. Without a state all values are 0, which no name's hash ever is.</summary>
/// <param name="NormalizedTime">Rounds since the state was entered: 1 is the end of the first, and it counts on.</param>
/// <param name="Length">Seconds that one round takes at the present speed.</param>
/// <param name="Speed">Times as fast as the clip was made.</param>
public readonly record struct StateInfo(AnimationState? State, float NormalizedTime, float Length, float Speed)
{
    public int NameHash => State?.NameHash ?? 0;

    /// <summary>The hash of the controller's name and the state's, joined by a dot.</summary>
    public int FullNameHash => State?.FullNameHash ?? 0;

    public int TagHash => State?.TagHash ?? 0;
}
