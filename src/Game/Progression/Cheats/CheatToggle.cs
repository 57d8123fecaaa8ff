using Tovik.UI;

/// <summary>A cheat that lasts until it is switched off.</summary>
public abstract class CheatToggle : Toggle
{
    protected override bool StartState => false;

    protected override void OnInitializeUI() { }
}
