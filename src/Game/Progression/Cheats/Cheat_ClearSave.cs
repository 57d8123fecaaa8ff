/// <summary>Deletes the saved game. As long as it is on, nothing is saved.</summary>
public sealed class Cheat_ClearSave : CheatToggle
{
    protected override void OnSwitch(bool isToggleOn) => CheatManager.Required.SwitchClearSave(isToggleOn);
}
