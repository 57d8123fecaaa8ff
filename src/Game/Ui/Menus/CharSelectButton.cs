using Shoalkin.Engine.Interface;

/// <summary>The parts of a button that chooses whom to dress.</summary>
public sealed class CharSelectButton : Component
{
    public SceneObject? panelGO;
    public SceneObject? enabledBack;
    public SceneObject? disabledBack;
    public SceneObject? buttonSelectedBack;
    public SceneObject? iconSelectedBack;
    public Image? playerIcon;
    public Image? partnerIcon;
    public Image? childIcon;
    public Image? disabledIcon;
    public Tovik.UI.Button? button;
}
