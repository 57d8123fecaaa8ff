/// <summary>The player bites much harder.</summary>
public sealed class Cheat_HitPowerToggle : CheatToggle
{
    protected override void OnSwitch(bool isToggleOn) => CheatManager.Required.SwitchHitPower(isToggleOn);
}
