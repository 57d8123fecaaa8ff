/// <summary>A talent of the older generation that works in company.</summary>
public class CompanionTalent : Talent_Legacy
{
    public RequiredCompanion requiredCompanion = new("");

    public override bool IsUsable => requiredCompanion.IsJoined;

    protected override bool TargetActiveState => IsAcquired && IsUsable;

    protected override void OnStart()
    {
        // Subscribed before Initialize, so that a companion reported during it is heard. The
        // update afterwards settles the state even if nothing was reported.
        requiredCompanion.Joined += OnCompanionChanged;
        requiredCompanion.Left += OnCompanionChanged;
        requiredCompanion.Initialize();
        UpdateActiveState();
    }

    protected override void OnDestroy()
    {
        // Released while the handlers are still attached; they go afterwards, and a subclass
        // overriding this has to call it.
        requiredCompanion.Release();
        requiredCompanion.Joined -= OnCompanionChanged;
        requiredCompanion.Left -= OnCompanionChanged;
    }

    private void OnCompanionChanged(object? sender, EventArgs args) => UpdateActiveState();
}
