/// <summary>Enemies defeated by the player or its family.</summary>
public sealed class DefeatAnyAchievement : Achievement
{
    private PlayerProgressModel progress = null!;

    public void Construct(PlayerProgressModel progress) => this.progress = progress;

    protected override void OnInitializeAchievement() => progress.XpGained += OnXpGained;

    protected override void OnDestroyAchievement() => progress?.XpGained -= OnXpGained;

    /// <summary>Every victory teaches something.</summary>
    private void OnXpGained(object? sender, PlayerProgressModel.GotExperienceArgs args)
    {
        if (args.origin == XpOrigin.Enemy) { CurProgress++; }
    }
}
