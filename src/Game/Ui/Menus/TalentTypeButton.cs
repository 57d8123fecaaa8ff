/// <summary>Chooses the quality of the talents that are listed.</summary>
public sealed class TalentTypeButton : Component
{
    public required SceneObject ButtonSelectedBack { get; init; }

    public required SceneObject IconSelectedBack { get; init; }

    public void Select() => TalentsWindow.Required.SelectTalentType(this);

    public void SetSelectState(bool isSelected)
    {
        ButtonSelectedBack.SetActive(isSelected);
        IconSelectedBack.SetActive(isSelected);
    }
}
