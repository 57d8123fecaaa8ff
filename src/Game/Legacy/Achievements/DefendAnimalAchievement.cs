/// <summary>Fights of allies that the player has ended.</summary>
public sealed class DefendAnimalAchievement : Achievement
{
    protected override void OnInitializeAchievement() => Squad_Legacy.SkirmishResolved += OnSkirmishResolved;

    protected override void OnDestroyAchievement() => Squad_Legacy.SkirmishResolved -= OnSkirmishResolved;

    private void OnSkirmishResolved(object? sender, EventArgs args) => CurProgress++;
}
