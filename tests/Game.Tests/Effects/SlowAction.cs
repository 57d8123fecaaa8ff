/*
 * Counts how often it is played and updated, and takes the given number of seconds to stop, so
 * that tests can see how an effect waits for its parts.
 */
namespace Shoalkin.Game.Tests;

/// <summary>Part of an effect that needs its time to stop.</summary>
internal sealed class SlowAction(float stopDuration) : VFXSimpleAction
{
    public int Updates { get; private set; }

    public int Plays { get; private set; }

    protected override float StopDuration => stopDuration;

    protected override bool TargetActiveState => true;

    protected override void OnInitialize(VFXEffect parentEffect) { }

    protected override void OnPlay(VFXTarget? sender, VFXTarget? target, VFXEffect effect) => Plays++;

    protected override void OnStartStopping(VFXEffect effect) { }

    protected override void OnFinishStopping() { }

    protected override void OnPlayingUpdate() => Updates++;
}
