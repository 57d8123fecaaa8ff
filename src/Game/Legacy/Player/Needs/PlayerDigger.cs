/// <summary>How the older generation's player digs in heaps.</summary>
public sealed class PlayerDigger : Component
{
    public VFXEffect? diggingVFXEffect;

    public delegate void DugHandler(Heap heap, bool isDugOut);

    /// <summary>The player has turned to the heap and begins.</summary>
    public static event Action? Digging;

    public static event DugHandler? Dug;

    public static event Action? DigProgressUpdated;

    public static event Action? DigAbilityUpdated;

    public bool CanDig { get; internal set; }

    public Heap? DiggingHeap { get; private set; }

    public bool IsDigging => DiggingHeap.Exists();

    public float DigNormalizedProgress => DiggingHeap?.DigProgressPart ?? 0;

    /// <param name="endCallback">Called when the digging is over, whatever came of it.</param>
    public void Dig(Action? endCallback) => throw new NotImplementedException();

    public void CancelDig() => throw new NotImplementedException();

    public void CompleteDig() => throw new NotImplementedException();
}
