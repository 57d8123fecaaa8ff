/// <summary>Something to dig in, in the older generation.</summary>
public sealed class Heap : Component
{
    /// <summary>There was a chest in a heap.</summary>
    public static event EventHandler? ChestDug;
}
