/// <summary>Makes panels that follow something in the world.</summary>
public sealed class ExternalPanelFactory
{
    public ExternalPanel Create(Template template, Transform parent) => throw new NotImplementedException();

    /// <summary>Injects a panel that stood in the scene already.</summary>
    public void SetupPrefabPanel(ExternalPanel panel) => throw new NotImplementedException();
}
