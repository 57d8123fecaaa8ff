using Shoalkin.Engine.Graphics;

/// <summary>Lets a scene run at full speed that has no settings to say otherwise.</summary>
public sealed class UnlockFps : Component
{
    protected override void OnCreate()
    {
        Screen.VerticalSync = false;
        Screen.TargetFrameRate = 60;
    }
}
