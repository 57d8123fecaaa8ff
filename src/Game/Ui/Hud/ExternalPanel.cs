/// <summary>A panel on the screen that follows something in the world.</summary>
public abstract class ExternalPanel : Component
{
    public IExternalPanelTarget? ExternalTarget { get; private set; }

    public virtual void Spawn(IExternalPanelTarget target) => throw new NotImplementedException();

    public virtual void Unspawn() => throw new NotImplementedException();
}
