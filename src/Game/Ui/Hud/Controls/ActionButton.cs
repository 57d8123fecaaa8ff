/// <summary>A button that shares its place with others by a number: the lowest that wants the place has it.</summary>
public abstract class ActionButton : Component
{
    public int priority;

    public virtual int Priority => priority;

    public abstract bool WantToEnable();
}
