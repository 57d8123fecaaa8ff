using Shoalkin.Engine.Graphics;

/// <summary>Overrides the frame rate that the player set.</summary>
public sealed class DG_UnlockFPS : Component
{
    public int targetFps = 60;

    protected override void OnStart() => Screen.TargetFrameRate = targetFps;
}
