/// <summary>A talent of the older generation.</summary>
public class Talent_Legacy : TalentBase
{
    public static event EventHandler<LevelChangedEventArgs>? LevelChanged;

    public static event EventHandler<LevelUpEventArgs>? LevelUpOccurred;

    /// <summary>Raised when a talent gets its first level.</summary>
    public static event EventHandler? Acquired;

    /// <summary>Whether the player has what this acts on, for one that acts on something that comes and goes.</summary>
    public Func<bool>? hasObject;

    public virtual bool IsUsable => hasObject?.Invoke() != false;

    public override Quality Quality => TalentManager_Legacy.Required.TalentToQuality.GetValueOrDefault(this);

    protected override Dictionary<string, int> TalentToLevel => TalentManager_Legacy.Required.talentToLevel;

    protected override void TellAcquired() => Acquired?.Invoke(this, EventArgs.Empty);

    protected override void TellLevelChanged(LevelChangedEventArgs args) => LevelChanged?.Invoke(this, args);

    protected override void TellLevelUp(LevelUpEventArgs args) => LevelUpOccurred?.Invoke(this, args);
}
