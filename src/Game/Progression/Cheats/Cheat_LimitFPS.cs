using Shoalkin.Engine.Graphics;

/// <summary>30 frames a second in place of 60.</summary>
public sealed class Cheat_LimitFPS : CheatToggle
{
    protected override void OnSwitch(bool isToggleOn) => Screen.TargetFrameRate = isToggleOn ? 30 : 60;
}
