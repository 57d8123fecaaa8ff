using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>
/// What the next child takes: a level first, then coins. While a child grows up it shows how far that is. A family that
/// has all its children needs it no more.
/// </summary>
public sealed class ChildPanel : Component
{
    private ChildBirthController childBirthController = null!;
    private PlayerModel playerModel = null!;
    private FamilyManager familyManager = null!;
    private MakeChildCondition? shownCondition;

    public required Image GetChildIcon { get; init; }

    /// <summary>In its place while a child grows up.</summary>
    public required Image GrowChildIcon { get; init; }

    public required SceneObject LevelLockPanel { get; init; }

    /// <summary>The level that the next child needs.</summary>
    public required Label LevelText { get; init; }

    public required Tovik.UI.Button GetChildButton { get; init; }

    /// <summary>Around the price, which may be 0.</summary>
    public required SceneObject GetChildCostPanel { get; init; }

    public required Label GetChildCostText { get; init; }

    public required Bar ChildExpBar { get; init; }

    private bool HasGrowingChild => childBirthController.HasGrowingChild();

    private bool HasEnoughLevelForNewChild => playerModel.progress.level >= childBirthController.GetChildCondition().level;

    public void Construct(ChildBirthController childBirthController, PlayerModel playerModel, FamilyManager familyManager)
    {
        this.childBirthController = childBirthController;
        this.playerModel = playerModel;
        this.familyManager = familyManager;
    }

    public void GetChild() => Tovik.Input.OnMakeChildPressed();

    protected override void OnUpdate()
    {
        bool isGrowing = HasGrowingChild;
        if (!isGrowing && childBirthController.CurChildCount == childBirthController.MaxChildCount)
        {
            SceneObject.SetActive(false);
            return;
        }
        GetChildIcon.SceneObject.SetActive(!isGrowing);
        GrowChildIcon.SceneObject.SetActive(isGrowing);
        ShowCondition(childBirthController.GetChildCondition());
        LevelLockPanel.SetActive(!isGrowing && !HasEnoughLevelForNewChild);
        UpdateGetChildButton(!isGrowing && HasEnoughLevelForNewChild);
        UpdateChildExpBar(isGrowing);
    }

    private void ShowCondition(MakeChildCondition condition)
    {
        if (shownCondition == condition) { return; }
        shownCondition = condition;
        LevelText.Text = $"{condition.level}";
        GetChildCostText.Text = $"{condition.cost}";
        GetChildCostPanel.SetActive(condition.cost > 0);
    }

    private void UpdateGetChildButton(bool isOffered)
    {
        GetChildButton.SceneObject.SetActive(isOffered);
        bool canMakeChild = childBirthController.CanMakeChild();
        if (isOffered && GetChildButton.IsInteractable != canMakeChild) { GetChildButton.SetInteractable(canMakeChild); }
    }

    private void UpdateChildExpBar(bool isGrowing)
    {
        ChildExpBar.SceneObject.SetActive(isGrowing);
        if (isGrowing) { ChildExpBar.SetValueInstantly(playerModel.family.GrowingChild!.xp, familyManager.childXpMaximum); }
    }
}
