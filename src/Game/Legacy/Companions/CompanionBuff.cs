/// <summary>What a companion does for the player as long as it is there. It sits on the object of the companion's kind.</summary>
public class CompanionBuff : Component
{
    /// <summary>
    /// TurnOff goes through this same list, so an entry taken out while the buff is active would
    /// keep its effect.
    /// </summary>
    public List<PlayerBuff.Modifier> modifiers = [];

    /// <summary>
    /// Shared by all buffs, with the sender telling which one changed. Raised after IsActive and
    /// the hook, so handlers see the finished change.
    /// </summary>
    public static event EventHandler? StateChanged;

    public bool IsActive { get; private set; }

    /// <summary>None before the buff has started.</summary>
    public RequiredCompanion? RequiredCompanion { get; private set; }

    public string BuffName => Name;

    /// <summary>
    /// Kept from first use, so that TurnOff removes under the very name that TurnOn applied, even
    /// if Name changes in between. "Wolf" gives "Wolf Buff".
    /// </summary>
    protected string ModifierName => field ??= BuffName + " Buff";

    public void TurnOn()
    {
        // Keeps a repeated Joined from applying the modifiers twice.
        if (IsActive) { return; }
        foreach (var modifier in modifiers)
        {
            modifier.Apply(ModifierName);
        }
        IsActive = true;
        OnTurnOn();
        StateChanged?.Invoke(this, EventArgs.Empty);
    }

    public void TurnOff()
    {
        if (!IsActive) { return; }
        foreach (var modifier in modifiers)
        {
            modifier.Remove(ModifierName);
        }
        IsActive = false;
        OnTurnOff();
        StateChanged?.Invoke(this, EventArgs.Empty);
    }

    protected override void OnStart()
    {
        RequiredCompanion = new RequiredCompanion(SceneObject.Get<AllyScheme>().Id);
        RequiredCompanion.Initialize();
        RequiredCompanion.Joined += OnJoined;
        RequiredCompanion.Left += OnLeft;
    }

    protected override void OnDestroy()
    {
        if (RequiredCompanion is null) { return; }
        // Released while OnLeft still listens, so a Left raised during the release can still turn
        // the buff off.
        RequiredCompanion.Release();
        RequiredCompanion.Joined -= OnJoined;
        RequiredCompanion.Left -= OnLeft;
    }

    protected virtual void OnTurnOn() { }

    protected virtual void OnTurnOff() { }

    private void OnJoined(object? sender, EventArgs args)
    {
        if (RequiredCompanion!.IsJoined) { TurnOn(); }
    }

    private void OnLeft(object? sender, EventArgs args)
    {
        // The event is only a prompt, and IsJoined decides: while it still holds, the buff stays
        // on.
        if (!RequiredCompanion!.IsJoined) { TurnOff(); }
    }
}
