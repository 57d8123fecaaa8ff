using Shoalkin.Engine.Interface;

/// <summary>A button that shares its place with others: the first among the siblings that wants the place has it.</summary>
public abstract class XORButton : Component
{
    private XORButtonsController? controller;
    private Button? button;
    private CanvasGroup? canvasGroup;
    private bool isAskingOthers;

    /// <summary>It is seen, and not greyed out.</summary>
    public bool IsEnabled => SceneObject.IsActiveSelf && !CanvasGroup.Enabled;

    public bool IsInteractable => Button.Interactable && (!CanvasGroup.Enabled || CanvasGroup.Interactable);

    protected XORButtonsController Controller => controller ??= Transform.Parent!.SceneObject.FindInChildren<XORButtonsController>(inactive: true)!;

    private Button Button => button ??= FindInChildren<Button>(inactive: true)!;

    /// <summary>Holds the greyed-out look: it is switched on while the button cannot be used.</summary>
    private CanvasGroup CanvasGroup => canvasGroup ??= SceneObject.Get<CanvasGroup>();

    /// <summary>Whether the button wants the place now.</summary>
    public abstract bool NeedToBeEnabled();

    public void SetInteractable(bool interactable)
    {
        Button.Interactable = CanvasGroup.BlocksPointers = interactable;
        CanvasGroup.Enabled = !interactable;
    }

    /// <summary>No other button wants the place, or none after this one. Who asks that at the moment does not want it either.</summary>
    protected bool AreOtherButtonsDisabled(bool onlyLater = false)
    {
        isAskingOthers = true;
        bool areDisabled = true;
        foreach (var other in Controller.XorButtons)
        {
            if (other.isAskingOthers || (onlyLater && other.Transform.SiblingIndex < Transform.SiblingIndex)) { continue; }
            areDisabled &= !other.NeedToBeEnabled();
        }
        isAskingOthers = false;
        return areDisabled;
    }

    /// <summary>To be called whenever the button may want something else than before.</summary>
    protected void UpdateActiveState() => Controller.UpdateButtonsState();
}
