/// <summary>Whether somebody lies wounded in place of dying. Only family members can.</summary>
public sealed class IncapacitationModel
{
    private bool _isIncapacitated;

    public event EventHandler? Incapacitated;

    public event EventHandler? Recovered;

    public bool IsIncapacitated
    {
        get => _isIncapacitated;
        set
        {
            if (_isIncapacitated == value) { return; }
            _isIncapacitated = value;
            (value ? Incapacitated : Recovered)?.Invoke(this, EventArgs.Empty);
        }
    }

    /// <summary>At this health and below, who can be incapacitated is.</summary>
    public float IncapacitateHealthThreshold { get; set; }

    public bool CanBeIncapacitated { get; set; }
}
