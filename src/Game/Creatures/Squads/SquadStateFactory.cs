/// <summary>Makes the states of squads.</summary>
public sealed class SquadStateFactory(Container container)
{
    public T Create<T>() where T : SquadState => container.Create<T>();
}
