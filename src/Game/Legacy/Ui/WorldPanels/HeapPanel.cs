using Tovik.UI;

/// <summary>Marks a heap, and shows how much of it is left to dig.</summary>
public sealed class HeapPanel : ExternalPanel_Legacy
{
    /// <summary>Metres by which it rises over whoever digs: it would lie on its face.</summary>
    private const float diggerHeight = 0.75f;

    private Heap? heap;

    public required Bar DigProgressBar { get; init; }

    /// <summary>Its top: from within the heap nothing can be seen.</summary>
    protected override Vector3 TargetPosition => base.TargetPosition + new Vector3(0, heap!.Height, 0);

    protected override Vector3 WorldPositionOffset => new(0, UIManager_Legacy.Required.heapPanelOffset + (IsBeingDug ? diggerHeight : 0), 0);

    private bool IsBeingDug => heap is not null && PlayerSpawner_Legacy.Player.OrNull()?.Digger.DiggingHeap == heap;

    public override void Spawn(SceneObject target)
    {
        heap = HeapSpawner.Required.GOToHeap[target];
        base.Spawn(target);
        DigProgressBar.SetValueInstantly(1 - heap.DigProgressPart, 1);
    }

    public override void Unspawn()
    {
        heap = null;
        base.Unspawn();
    }

    public override bool DefineTargetActiveState(SceneObject target)
    {
        float range = UIManager_Legacy.Required.heapPanelRange;
        return target.IsActive && HeapSpawner.Required.GOToHeap.TryGetValue(target, out var found) && !found.IsDugOut && GetSqrDistanceToCamera(target) < range * range;
    }

    protected override float GetGraphicRangeOfTarget(SceneObject target) => HeapManager.Required.GraphicRange;

    protected override void OnUpdate()
    {
        if (heap is not null) { DigProgressBar.SetValueInstantly(1 - heap.DigProgressPart, 1); }
    }
}
