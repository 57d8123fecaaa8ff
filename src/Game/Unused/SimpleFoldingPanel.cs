/// <summary>Shows or hides its content at once.</summary>
public sealed class SimpleFoldingPanel : FoldingPanel
{
    public required SceneObject FoldingPanelGo { get; init; }

    protected override void UpdateFolding(float deltaTime, ref State curState)
    {
        if (curState == TargetState) { return; }
        FoldingPanelGo.SetActive(TargetState == State.Opened);
        // Written back through the ref, so the content is switched once for each change of target.
        curState = TargetState;
    }
}
