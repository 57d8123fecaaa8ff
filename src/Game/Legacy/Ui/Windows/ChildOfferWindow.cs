/*
 * Turns a level-up into an offer without interrupting play. The level-up handler sets
 * NeedToBeShown; the base class looks at that flag every frame, opens the window once the player
 * has been free for FreeTime, and asks IsAvailable again just before. A new family member
 * withdraws an offer that is still waiting.
 */
using Shoalkin.Engine.Interface;

/// <summary>Reminds the older generation's player at a new level that it could have a child.</summary>
public sealed class ChildOfferWindow : OfferWindow_Legacy<ChildOfferWindow>
{
    public SceneObject? CostPanel { get; init; }

    public Label? CostText { get; init; }

    protected override float FreeTime => GuideManager_Legacy.Required.playerFreeDefaultTime;

    /// <summary>
    /// Asked after the flag has been cleared, so if a child has become impossible while the offer
    /// waited, it is dropped until another level-up.
    /// </summary>
    protected override bool IsAvailable => CanMakeChild;

    private static bool CanMakeChild => PlayerSpawner_Legacy.Player.OrNull() is { } player && player.FamilyCreator.CanMakeChild();

    private static bool IsChildMaximumReached => FamilyManager_Legacy.Required.CurChildCount == FamilyManager_Legacy.Required.MaxChildCount;

    public void MakeChild()
    {
        Input.OnMakeChildPressed();
        if (IsOpened) { Back(); }
    }

    protected override void OnWindowInitialize()
    {
        base.OnWindowInitialize();
        PlayerManager_Legacy.LevelUpOccurred += OnLevelUpOccurred;
        FamilyManager_Legacy.FamilyMemberAdded += OnFamilyMemberAdded;
    }

    protected override void OnWindowDestroy()
    {
        base.OnWindowDestroy();
        PlayerManager_Legacy.LevelUpOccurred -= OnLevelUpOccurred;
        FamilyManager_Legacy.FamilyMemberAdded -= OnFamilyMemberAdded;
    }

    protected override void OnOpen()
    {
        int cost = FamilyManager_Legacy.Required.NewChildCost;
        // At a cost of 0 the panel is hidden, though its text is still set.
        CostPanel?.SetActive(cost > 0);
        CostText?.Text = $"{cost}";
    }

    /// <summary>
    /// Assigns rather than only raises: a level-up with a full family also cancels an offer still
    /// waiting.
    /// </summary>
    private void OnLevelUpOccurred(object? sender, PlayerManager_Legacy.LevelUpEventArgs args) => NeedToBeShown = !IsChildMaximumReached && CanMakeChild;

    private void OnFamilyMemberAdded(object? sender, FamilyManager_Legacy.FamilyMemberAddedEventArgs args) => NeedToBeShown = false;
}
