/// <summary>Makes panels that follow something in the world.</summary>
public sealed class ExternalPanelFactory(Container container)
{
    public T Create<T>(Template template, Transform parent) where T : Component => container.Create(template, parent).Get<T>();

    /// <summary>Injects a panel that stood in the scene already.</summary>
    public void SetupPrefabPanel(Component panel) => container.Inject(panel.SceneObject);
}
