using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik.UI;

/// <summary>What somebody of the older generation asks for, and how long a growing child still will.</summary>
public sealed class DemandPanel_Legacy : Component
{
    private bool isChildDemand;
    private Label? words;

    /// <summary>The picture of what is asked for.</summary>
    public required Image Icon { get; init; }

    /// <summary>In place of a picture for a dig.</summary>
    public required Sprite DigSprite { get; init; }

    /// <summary>The same as the picture, for whoever cannot read that.</summary>
    public LocalisedLabel? Words { get; init; }

    /// <summary>What is left of the time.</summary>
    public required Bar Bar { get; init; }

    public required CanvasGroup CanvasGroup { get; init; }

    /// <summary>Seen while the player carries it.</summary>
    public SceneObject? CarriedSign { get; init; }

    public bool IsShown => SceneObject.IsActiveSelf;

    private static FamilyMember? GrowingChild =>
        FamilyManager_Legacy.Required.GrowingChild is { } child ? FamilySpawner_Legacy.Instance?.SaveDataToFamilyMember.GetValueOrDefault(child) : null;

    public void SetDemand(ItemTypeId demandId, bool isChildDemand) => Show($"{demandId}", UIManager_Legacy.Required.GetItemSprite(demandId), isChildDemand);

    /// <param name="demandId">A thing, "Dig", a kind of enemy or an archetype.</param>
    /// <param name="isChildDemand">Its time is the growing child's.</param>
    public void SetDemand(string demandId, bool isChildDemand)
    {
        if (FamilyMemberDemandsController.IsFoodDemand(demandId)) { SetDemand(Enum.Parse<ItemTypeId>(demandId), isChildDemand); }
        else { Show(demandId, demandId == FamilyMemberDemandsController.DigDemandId ? DigSprite : UIManager_Legacy.Required.GetEnemySprite(demandId), isChildDemand); }
    }

    /// <summary>What a panel covers together with the wish that hangs over it, and its words.</summary>
    public Rect Join(Rect panel)
    {
        if (!IsShown) { return panel; }
        var wish = Transform.Rectangle!;
        var (min, max) = (wish.Rect.Min, wish.Rect.Max);
        if (words is { SceneObject.IsActiveSelf: true })
        {
            var line = words.Layout.Size;
            // A third line stands above their rectangle.
            float higher = MathF.Max(line.Y - words.Rectangle.Rect.Height, 0);
            min.X = MathF.Min(min.X, -line.X / 2);
            max = Vector2.Max(max, new Vector2(line.X / 2, max.Y + words.Rectangle.AnchoredPosition.Y + higher));
        }
        return panel.Union(Rect.Between(wish.AnchoredPosition + min, wish.AnchoredPosition + max));
    }

    public void RemoveDemand() => SceneObject.SetActive(false);

    protected override void OnCreate() => words = Words?.SceneObject.Get<Label>();

    protected override void OnUpdate()
    {
        var demands = isChildDemand ? GrowingChild?.DemandsController : null;
        bool isRunning = demands is { IsDemandTimerActive: true };
        Bar.SceneObject.SetActive(isRunning);
        if (isRunning) { Bar.SetValue(demands!.DemandTimer.TimeLeft, demands.DemandTimer.Interval); }
    }

    private void Show(string demandId, Sprite? picture, bool isChildDemand)
    {
        if (Words is not null) { Words.Term = $"Wishes/{demandId}"; }
        this.isChildDemand = isChildDemand;
        Icon.Sprite = picture;
        SceneObject.SetActive(true);
    }
}
