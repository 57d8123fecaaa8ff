/// <summary>Lets the older generation's player dig in a heap.</summary>
public sealed class DigButton : XORButton_Legacy
{
    public static DigButton? Instance { get; private set; }

    public override void OnInitializeUI()
    {
        Instance = this;
        PlayerDigger.DigAbilityUpdated += OnChanged;
        base.OnInitializeUI();
    }

    public override bool NeedToBeEnabled() => !IsInCombat && Player is { Digger.CanDig: true };

    protected override void Act() => Input.OnDig();

    protected override void OnDestroy()
    {
        // The event belongs to the type and outlives the button, so the handler has to come off
        // here, or a destroyed button would still be called.
        PlayerDigger.DigAbilityUpdated -= OnChanged;
        base.OnDestroy();
    }
}
