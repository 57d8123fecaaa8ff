/// <summary>Makes panels that follow something in the world.</summary>
public sealed class ExternalPanelFactory(Container container)
{
    public ExternalPanel Create(Template template, Transform parent) => container.Create(template, parent).Get<ExternalPanel>();

    /// <summary>Injects a panel that stood in the scene already.</summary>
    public void SetupPrefabPanel(ExternalPanel panel) => container.Inject(panel.SceneObject);
}
