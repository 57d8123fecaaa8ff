/// <summary>Nobody beats the player.</summary>
public sealed class Cheat_Deadpool : CheatToggle
{
    protected override void OnSwitch(bool isToggleOn) => CheatManager.Required.SwitchDeadpool(isToggleOn);
}
