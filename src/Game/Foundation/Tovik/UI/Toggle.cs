using Shoalkin.Engine.Interface;

namespace Tovik.UI;

/// <summary>A switch with one picture for on and one for off.</summary>
public abstract class Toggle : Component, IInitializableUI
{
    public Sprite? onSprite;
    public Sprite? offSprite;
    public Image? toggleImage;

    protected bool IsToggleOn { get; set; }

    /// <summary>Whether the switch is on when the interface begins.</summary>
    protected abstract bool StartState { get; }

    void IInitializableUI.OnInitializeUI()
    {
        IsToggleOn = StartState;
        OnInitializeUI();
        UpdateUI();
    }

    public void Switch() => SetState(!IsToggleOn);

    /// <summary>Tells of the state even if it is the same as before.</summary>
    public void SetState(bool state)
    {
        IsToggleOn = state;
        OnSwitch(state);
        UpdateUI();
    }

    protected abstract void OnInitializeUI();

    protected abstract void OnSwitch(bool isToggleOn);

    protected void UpdateUI()
    {
        if (toggleImage is not null) { toggleImage.Sprite = IsToggleOn ? onSprite : offSprite; }
    }
}
