/// <summary>Something to dig in, in the older generation.</summary>
public sealed class Heap : Component
{
    /// <summary>There was a chest in a heap.</summary>
    public static event EventHandler? ChestDug;

    public static Dictionary<Collider, Heap> ColliderToHeap { get; } = [];

    /// <summary>How far it is dug out, 0..1.</summary>
    public float DigProgressPart { get; private set; }

    public bool IsDugOut => DigProgressPart.NearlyEqual(1);

    public HeapTemplate Template { get; internal set; } = null!;

    public HeapType Type => Template.Type;

    public void SetExcavateProgress(float progressPart) => throw new NotImplementedException();

    /// <summary>What was dug out comes to light.</summary>
    public void CompleteExcavate() => throw new NotImplementedException();

    public void Unspawn() => throw new NotImplementedException();
}
