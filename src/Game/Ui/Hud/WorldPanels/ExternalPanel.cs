/// <summary>A panel that follows a creature, food or a member of the family by its model.</summary>
public abstract class ExternalPanel : ExternalPanelBase<IExternalPanelTarget>;
