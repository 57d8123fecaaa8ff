using Shoalkin.Engine.Interface;

/// <summary>Tells of coins or experience. More coins for the same reason are counted up in the same notice.</summary>
public sealed class NumberNotice : Notice
{
    private Tween? scaleAnimation;
    private Tween? countAnimation;
    private int curCount;
    private int targetCount;

    public enum Reason
    {
        Gratitude = 0,
        Defend = 1,
        Gift = 2,
        Chest = 3,
        Quest = 4,
        Other = 5,
    }

    public required Label CountText { get; init; }

    public required Image Symbol { get; init; }

    /// <summary>Seen when cheerfulness has added something.</summary>
    public required SceneObject CheerfulBoostIcon { get; init; }

    /// <summary>The look of the number, and its look when cheerfulness has added something.</summary>
    public required (TextStyle Simple, TextStyle Boosted) Styles { get; init; }

    /// <summary>Signs of what it was for. Not every reason has one.</summary>
    public List<ReasonPanel> ReasonPanels { get; init; } = [];

    public bool IsCoin { get; private set; }

    public Reason CurReason { get; private set; }

    private static NoticeSpawner Spawner => NoticeSpawner.Required;

    public void Setup(int count, int extraCount, Sprite symbol, bool isCoin, Reason reason)
    {
        (IsCoin, CurReason) = (isCoin, reason);
        CheerfulBoostIcon.SetActive(extraCount > 0);
        CountText.Style = extraCount > 0 ? Styles.Boosted : Styles.Simple;
        Symbol.Sprite = symbol;
        foreach (var (panelReason, panel) in ReasonPanels)
        {
            panel.SetActive(panelReason == reason);
        }

        count += Math.Max(extraCount, 0);
        // Coins are counted up from the first one.
        targetCount = isCoin && count > 1 ? 1 : count;
        Show(targetCount);
        if (targetCount < count) { Add(count - targetCount); }
    }

    /// <summary>Counts on, the longer the more it is, and grows with the number.</summary>
    public void Add(int amount)
    {
        targetCount += amount;
        float seconds = float.Lerp(Spawner.addTimeRange.min, Spawner.addTimeRange.max, PartOfRange(targetCount - curCount));
        if (Spawner.doScaleOnAdd)
        {
            scaleAnimation?.Kill();
            scaleAnimation = ChangeScale(seconds);
        }
        countAnimation?.Kill();
        if (!Spawner.smoothAdd)
        {
            Show(targetCount);
            return;
        }
        int start = curCount;
        countAnimation = Tween.Run(seconds, progress => Show((int)MathF.Round(float.Lerp(start, targetCount, progress)))).BoundTo(this);
    }

    protected override void OnUnspawn()
    {
        scaleAnimation?.Kill();
        countAnimation?.Kill();
        CountText.Transform.LocalScale = Vector3.One;
    }

    private Tween ChangeScale(float seconds)
    {
        var text = CountText.Transform;
        if (!Spawner.punchScaleOnAdd) { return text.ScaleTo(new Vector3(float.Lerp(1, Spawner.scaleOnAdd, PartOfRange(targetCount))), seconds); }
        text.LocalScale = Vector3.One;
        return text.PunchScale(new Vector3(Spawner.scaleOnAdd - 1), seconds);
    }

    private void Show(int count)
    {
        curCount = count;
        CountText.Text = count > 0 ? $"+{count}" : $"{count}";
    }

    private static float PartOfRange(int count)
    {
        var (least, most) = Spawner.addCountRange;
        return least == most ? 0 : Math.Clamp((float)(count - least) / (most - least), 0, 1);
    }

    public readonly record struct ReasonPanel(Reason reason, SceneObject panel);
}
