/// <summary>Gives the place that several buttons share to the first of them that wants it.</summary>
public sealed class XORButtonsController : Component, IInitializableUI
{
    private bool isInitialized;

    /// <summary>In the order of the siblings, which is their rank.</summary>
    public List<XORButton> XorButtons { get; } = [];

    public void OnInitializeUI()
    {
        SceneObject.FindAllInChildren(XorButtons, inactive: true);
        XorButtons.Sort(static (one, other) => one.Transform.SiblingIndex.CompareTo(other.Transform.SiblingIndex));
        isInitialized = true;
        UpdateButtonsState();
        SceneChanger.activeSceneChanged += OnActiveSceneChanged;
    }

    public void UpdateButtonsState()
    {
        if (!isInitialized) { return; }
        var chosen = XorButtons.Find(static button => button.NeedToBeEnabled());
        foreach (var button in XorButtons)
        {
            button.SceneObject.SetActive(button == chosen);
        }
    }

    protected override void OnEnable() => UpdateButtonsState();

    protected override void OnDestroy() => SceneChanger.activeSceneChanged -= OnActiveSceneChanged;

    private void OnActiveSceneChanged(SceneChanger.SceneId sceneId) => UpdateButtonsState();
}
