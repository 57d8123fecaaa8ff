/// <summary>
/// Something of an effect that has a mind of its own. The effect finds its actions once, starts and stops them with its
/// other parts, and waits for them before it ends.
/// </summary>
public interface IVFXAction
{
    /// <summary>It plays or is still about to stop.</summary>
    bool IsPlaying { get; }

    /// <summary>Called once; a forced stop follows at once.</summary>
    void Initialize(VFXEffect parentEffect);

    void Play(VFXTarget? sender, VFXTarget? target, VFXEffect effect);

    /// <param name="effect">Whose action this is.</param>
    /// <param name="force">At once, without a farewell. May come while nothing plays.</param>
    void Stop(VFXEffect effect, bool force);

    /// <summary>Asked once: particles, sounds and the like on its object and below belong to the action alone.</summary>
    bool IsHierarchyOwner();
}
