/// <summary>Marks models that a panel in the world may follow.</summary>
public interface IExternalPanelTarget;
