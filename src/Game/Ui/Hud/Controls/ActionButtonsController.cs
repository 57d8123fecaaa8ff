using System.Linq;

/// <summary>Gives the place that several buttons share to the one of them that wants it most.</summary>
public sealed class ActionButtonsController : Component, IInitializableUI
{
    private readonly List<ActionButton> actionButtons = [];

    public void OnInitializeUI()
    {
        SceneObject.FindAllInChildren(actionButtons, inactive: true);
        UpdateButtonsState();
    }

    public void UpdateButtonsState()
    {
        var chosen = actionButtons.Where(static button => button.WantToEnable()).MinBy(static button => button.Priority);
        foreach (var button in actionButtons)
        {
            button.SceneObject.SetActive(button == chosen);
        }
    }
}
