/// <summary>One kind of heap.</summary>
public sealed class HeapTemplate : Component
{
    /// <summary>Carries a <see cref="Heap"/>.</summary>
    public Template objectTemplate = null!;

    public HeapType Type { get; set; }

    /// <summary>How much longer it takes to dig it out.</summary>
    public float Complexity { get; set; } = 1;

    /// <summary>Percent, before luck.</summary>
    public float ChestChance { get; set; } = 7;

    /// <summary>Comes on top of what all heaps hold.</summary>
    public List<DropResource> DropResourcesAdd { get; set; } = [];
}
