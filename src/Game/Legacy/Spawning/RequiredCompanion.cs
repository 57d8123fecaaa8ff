/// <summary>The kind of ally whose company something asks for.</summary>
public sealed class RequiredCompanion(string allySchemeId)
{
    /// <summary>
    /// Set by the first companion that joins, whatever the outcome, so that a missing scheme is
    /// logged once per instance.
    /// </summary>
    private bool isValidityChecked;

    public event EventHandler? Joined;

    public event EventHandler? Left;

    public AllyScheme? Scheme => AllyManager.Required.IdToScheme.GetValueOrDefault(allySchemeId);

    /// <summary>Such an ally is with the player.</summary>
    public bool IsJoined
    {
        get
        {
            if (AllySpawner.Instance is not { } allies) { return false; }
            foreach (var (squad, timer) in allies.CompanionSquadTimers)
            {
                if (IsOfScheme(squad) && !timer.Expired) { return true; }
            }
            return false;
        }
    }

    /// <summary>
    /// The events are static and hold on to this object until Release. A second call without
    /// Release in between would raise Joined and Left twice per change.
    /// </summary>
    public void Initialize()
    {
        AllySpawner.CompanionJoined += OnCompanionJoined;
        AllySpawner.CompanionLeft += OnCompanionLeft;
    }

    public void Release()
    {
        AllySpawner.CompanionJoined -= OnCompanionJoined;
        AllySpawner.CompanionLeft -= OnCompanionLeft;
    }

    /// <summary>
    /// The first living member decides. A squad with nobody alive matches nothing, and an unknown
    /// scheme id matches no squad, since the pattern demands a scheme that is there.
    /// </summary>
    private bool IsOfScheme(Squad_Legacy squad) => squad.AliveMembers is [{ AllyScheme: { } scheme }, ..] && scheme == Scheme;

    private void OnCompanionJoined(object? sender, AllySpawner.SquadEventArgs args)
    {
        if (!isValidityChecked && Scheme is null) { Log.Error($"Не найден союзник со схемой {allySchemeId}"); }
        isValidityChecked = true;
        if (IsOfScheme(args.squad)) { Joined?.Invoke(this, EventArgs.Empty); }
    }

    private void OnCompanionLeft(object? sender, AllySpawner.CompanionLeftEventArgs args)
    {
        if (IsOfScheme(args.squad)) { Left?.Invoke(this, EventArgs.Empty); }
    }
}
