/// <summary>Makes the player's commands.</summary>
public sealed class PlayerCommandFactory(Container container)
{
    public T Create<T>(Player player) where T : PlayerCommand => container.Create<T>(player);
}
