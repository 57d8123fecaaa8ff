/// <summary>How the older generation's player digs in heaps.</summary>
public sealed class PlayerDigger : Component
{
    public delegate void DugHandler(Heap heap, bool isDugOut);

    public static event DugHandler? Dug;

    public static event Action? DigAbilityUpdated;

    public bool CanDig { get; set; }
}
