/// <summary>One kind of heap.</summary>
public sealed class HeapTemplate : Component
{
    public HeapType Type { get; set; }
}
