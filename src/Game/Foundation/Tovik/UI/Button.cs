using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Interface;

namespace Tovik.UI;

/// <summary>
/// Switches a button on its object between usable and greyed out, together with whatever moves on it. The canvas group
/// holds the greyed-out look: it is enabled while the button is not to be used.
/// </summary>
public sealed class Button : Component, IInitializableUI
{
    private readonly List<SceneObject> goWithAnimators = [];
    private bool isInitialized;
    private CanvasGroup? canvasGroup;
    private Shoalkin.Engine.Interface.Button? button;

    public bool IsInteractable
    {
        get
        {
            Initialize();
            return canvasGroup is not null ? !canvasGroup.Enabled : button is { Interactable: true };
        }
    }

    void IInitializableUI.OnInitializeUI() => Initialize();

    public void SetInteractable(bool interactable)
    {
        Initialize();
        if (canvasGroup is not null) { canvasGroup.Enabled = !interactable; }
        else if (button is not null) { button.Interactable = interactable; }
        foreach (var animated in goWithAnimators)
        {
            animated.SetActive(interactable);
        }
    }

    private void Initialize()
    {
        if (isInitialized) { return; }
        isInitialized = true;
        canvasGroup = Find<CanvasGroup>();
        if (canvasGroup is null)
        {
            button = Find<Shoalkin.Engine.Interface.Button>();
            Log.Error("Кнопка не имеет CanvasGroup");
        }
        // The window around the button may be closed.
        foreach (var child in Transform.IterateAllChildren(skipDisabled: true))
        {
            if (child.SceneObject.Find<Animator>() is not null) { goWithAnimators.Add(child.SceneObject); }
        }
    }
}
