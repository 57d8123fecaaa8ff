/// <summary>A talent that the player learns at new levels, or that comes with a skin.</summary>
public class Talent : TalentBase
{
    private TalentManager talentManager = null!;

    public static event EventHandler<LevelChangedEventArgs>? LevelChanged;

    public static event EventHandler<LevelUpEventArgs>? LevelUpOccurred;

    /// <summary>Raised when a talent gets its first level.</summary>
    public static event EventHandler? Acquired;

    public override Quality Quality => talentManager.TalentToQuality.GetValueOrDefault(this);

    protected override Dictionary<string, int> TalentToLevel => talentManager.talentToLevel;

    public void Construct(TalentManager talentManager) => this.talentManager = talentManager;

    /// <summary>Makes what a talent promises happen for sure, as long as the talent says so.</summary>
    /// <param name="chance">In percent.</param>
    /// <param name="isCertain">False leaves the chance as it is without the talent.</param>
    protected void MakeCertain(ModChar chance, bool isCertain)
    {
        if (isCertain) { chance.SetModifier(Name, ModChar.ModLevel.Cur, ModChar.ValueType.Unit, 100); }
        else { chance.RemoveModifier(Name, ModChar.ModLevel.Cur); }
    }

    protected override void TellAcquired() => Acquired?.Invoke(this, EventArgs.Empty);

    protected override void TellLevelChanged(LevelChangedEventArgs args) => LevelChanged?.Invoke(this, args);

    protected override void TellLevelUp(LevelUpEventArgs args) => LevelUpOccurred?.Invoke(this, args);
}
