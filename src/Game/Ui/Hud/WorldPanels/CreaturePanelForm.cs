using Shoalkin.Engine.Interface;

/// <summary>One of the two forms that the panel over a creature takes.</summary>
public sealed record CreaturePanelForm(RectangleTransform Rectangle, ExternalPanelParameters Parameters)
{
    /// <summary>One mark for each level of reinforcement.</summary>
    public List<SceneObject> ReinforceMarks { get; init; } = [];

    public SceneObject? MinibossMark { get; init; }

    public bool IsShown => Rectangle.SceneObject.IsActiveSelf;

    public void ShowRank(int reinforceLevel, bool isMiniboss)
    {
        for (int i = 0; i < ReinforceMarks.Count; i++)
        {
            ReinforceMarks[i].SetActive(i == reinforceLevel - 1);
        }
        MinibossMark?.SetActive(isMiniboss);
    }
}
