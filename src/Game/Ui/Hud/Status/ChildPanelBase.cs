using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>
/// What the next child takes: a level first, then coins. While a child grows up it shows how far that is. A family that
/// has all its children needs it no more.
/// </summary>
public abstract class ChildPanelBase : Component
{
    /// <summary>Seconds after which the price has been seen. Whoever presses the key before does not know it.</summary>
    private const float glance = 0.7f;

    private (int Level, int Cost)? shownCondition;
    private float offeredAt;

    public Image GetChildIcon { get; set; } = null!;

    /// <summary>In its place while a child grows up.</summary>
    public Image GrowChildIcon { get; set; } = null!;

    public SceneObject LevelLockPanel { get; set; } = null!;

    /// <summary>The level that the next child needs.</summary>
    public Label LevelText { get; set; } = null!;

    public Tovik.UI.Button GetChildButton { get; set; } = null!;

    /// <summary>Around the price, which may be 0.</summary>
    public SceneObject GetChildCostPanel { get; set; } = null!;

    public Label GetChildCostText { get; set; } = null!;

    public Bar ChildExpBar { get; set; } = null!;

    protected abstract bool HasGrowingChild { get; }

    /// <summary>There is never a next child.</summary>
    protected abstract bool IsFamilyComplete { get; }

    protected abstract (int Level, int Cost) Condition { get; }

    protected abstract bool HasEnoughLevelForNewChild { get; }

    protected abstract bool CanMakeChild { get; }

    /// <summary>How far the growing child is, and how far it has to come.</summary>
    protected abstract (float Now, float Grown) Growth { get; }

    public virtual void GetChild()
    {
        if (Time.Now - offeredAt > glance) { Tovik.Input.OnMakeChildPressed(); }
    }

    protected override void OnUpdate()
    {
        bool isGrowing = HasGrowingChild;
        if (!isGrowing && IsFamilyComplete)
        {
            SceneObject.SetActive(false);
            return;
        }
        GetChildIcon.SceneObject.SetActive(!isGrowing);
        GrowChildIcon.SceneObject.SetActive(isGrowing);
        ShowCondition(Condition);
        LevelLockPanel.SetActive(!isGrowing && !HasEnoughLevelForNewChild);
        UpdateGetChildButton(!isGrowing && HasEnoughLevelForNewChild);
        UpdateChildExpBar(isGrowing);
    }

    private void ShowCondition((int Level, int Cost) condition)
    {
        if (shownCondition == condition) { return; }
        shownCondition = condition;
        LevelText.Text = $"{condition.Level}";
        GetChildCostText.Text = $"{condition.Cost}";
        GetChildCostPanel.SetActive(condition.Cost > 0);
    }

    private void UpdateGetChildButton(bool isOffered)
    {
        if (isOffered && !GetChildButton.SceneObject.IsActiveSelf) { offeredAt = Time.Now; }
        GetChildButton.SceneObject.SetActive(isOffered);
        bool canMakeChild = CanMakeChild;
        if (isOffered && GetChildButton.IsInteractable != canMakeChild) { GetChildButton.SetInteractable(canMakeChild); }
    }

    private void UpdateChildExpBar(bool isGrowing)
    {
        ChildExpBar.SceneObject.SetActive(isGrowing);
        if (!isGrowing) { return; }
        var (now, grown) = Growth;
        ChildExpBar.SetValueInstantly(now, grown);
    }
}
