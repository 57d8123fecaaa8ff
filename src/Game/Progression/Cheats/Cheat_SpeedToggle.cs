/// <summary>The player is much faster.</summary>
public sealed class Cheat_SpeedToggle : CheatToggle
{
    protected override void OnSwitch(bool isToggleOn) => CheatManager.Required.SwitchSpeed(isToggleOn);
}
