/// <summary>A button that shares its place with others by a number: the lowest that wants the place has it.</summary>
public abstract class ActionButton : Component
{
    public int priority;

    public required ActionButtonsController Controller { get; init; }

    public virtual int Priority => priority;

    public abstract bool WantToEnable();

    /// <summary>To be called whenever the button may want something else than before.</summary>
    protected void UpdateButtonState() => Controller.UpdateButtonsState();
}
