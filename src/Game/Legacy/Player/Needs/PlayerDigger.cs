/// <summary>How the older generation's player digs in heaps. Whatever is done stays done, so it can go on later.</summary>
public sealed class PlayerDigger : Component, IInitializable
{
    public VFXEffect? diggingVFXEffect;

    /// <summary>Metres from the middle of a heap at which the paws are in it.</summary>
    private const float arm = 0.62f;

    /// <summary>Metres from the middle of a chest at which nothing of the body is in it.</summary>
    private const float berth = 1.4f;

    /// <summary>Metres a second on the last steps to a heap, and on the first away from the chest that was in it.</summary>
    private const float stepSpeed = 3.2f;

    /// <summary>Seconds for which it tries to get past a trunk, or somebody who makes way, before it digs from where it is.</summary>
    private const float patience = 0.6f;

    /// <summary>Seconds that it takes at most to get out of a chest's way.</summary>
    private const float longestRetreat = 1;

    private readonly HashSet<Heap> nearHeaps = [];
    private readonly Timer retreatTimer = new(longestRetreat, Timer.StartState.Expired);
    private Player_Legacy player = null!;
    private Action? digEndCallback;
    private bool digStarted;
    private bool prevCanDig;
    private bool adAttempWasMade;

    /// <summary>From the heap before the last step that brought it nearer, metres.</summary>
    private float lastDistance;

    /// <summary>Seconds since then.</summary>
    private float heldUpFor;

    /// <summary>Where the last chest came up.</summary>
    private Vector3 chest;

    public delegate void DugHandler(Heap heap, bool isDugOut);

    /// <summary>The player has turned to the heap and begins.</summary>
    public static event Action? Digging;

    public static event DugHandler? Dug;

    public static event Action? DigProgressUpdated;

    public static event Action? DigAbilityUpdated;

    public bool CanDig => player is { Movement.IsGrounded: true } && !IsDigging && FindNearestHeap() is not null;

    public Heap? DiggingHeap { get; private set; }

    public bool IsDigging => DiggingHeap.Exists();

    public float DigNormalizedProgress => DiggingHeap?.DigProgressPart ?? 0;

    /// <summary>Seconds for a simple heap.</summary>
    private static float TimeToDigOut => PlayerManager_Legacy.Instance is { instantDig: false } manager ? manager.digTime : 0;

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        HeapSpawner.heapUnspawned += OnHeapUnspawned;
        Heap.ChestDug += OnChestDug;
    }

    /// <param name="endCallback">Called when the digging is over, whatever came of it.</param>
    public void Dig(Action? endCallback)
    {
        if (!CanDig)
        {
            endCallback?.Invoke();
            return;
        }
        digEndCallback = endCallback;
        DiggingHeap = FindNearestHeap();
        (lastDistance, heldUpFor) = (float.MaxValue, 0);
        adAttempWasMade = DigNormalizedProgress > 0.5f;
        DigAbilityUpdated?.Invoke();
    }

    public void CancelDig() => CompleteDig();

    public void CompleteDig()
    {
        if (DiggingHeap is not { } heap) { return; }
        diggingVFXEffect?.Stop();
        heap.CompleteExcavate();
        Dug?.Invoke(heap, heap.IsDugOut);
        DiggingHeap = null;
        digStarted = false;
        var callback = digEndCallback;
        digEndCallback = null;
        callback?.Invoke();
        DigAbilityUpdated?.Invoke();
    }

    protected override void OnUpdate()
    {
        if (player is null) { return; }
        FindNearHeaps();
        bool canDig = CanDig;
        if (canDig != prevCanDig)
        {
            prevCanDig = canDig;
            DigAbilityUpdated?.Invoke();
        }
        if (!retreatTimer.Expired && Time.Delta > 0) { StepBack(); }
        if (DiggingHeap is { } heap && Time.Delta > 0 && !player.Movement.RotateToward(heap.Transform.Position, Time.Delta) && !StepUpTo(heap)) { DigOn(heap); }
    }

    protected override void OnDestroy()
    {
        HeapSpawner.heapUnspawned -= OnHeapUnspawned;
        Heap.ChestDug -= OnChestDug;
    }

    private void FindNearHeaps()
    {
        if (HeapSpawner.Instance is not { } spawner) { return; }
        foreach (var heap in spawner.SpawnedObjects)
        {
            if ((heap.Transform.Position - Transform.Position).IsShorter(HeapManager.Required.InteractionRange)) { nearHeaps.Add(heap); }
            else { nearHeaps.Remove(heap); }
        }
    }

    private Heap? FindNearestHeap()
    {
        Heap? nearest = null;
        float least = float.MaxValue;
        foreach (var heap in nearHeaps)
        {
            float distance = Vector3.DistanceSquared(heap.Transform.Position, Transform.Position);
            if (!heap.IsDugOut && distance < least) { (nearest, least) = (heap, distance); }
        }
        return nearest;
    }

    /// <returns>Whether it is still on its way.</returns>
    private bool StepUpTo(Heap heap)
    {
        var way = WayTo(heap.Transform.Position);
        float step = stepSpeed * Time.Delta;
        if (digStarted || !way.IsLonger(arm)) { return false; }
        // What pushes it back does so between two steps.
        if (way.IsShorter(lastDistance - (step / 2))) { (lastDistance, heldUpFor) = (way.Length(), 0); }
        else if ((heldUpFor += Time.Delta) > patience) { return false; }
        player.Movement.Step(way.Normalized() * step);
        return true;
    }

    private void StepBack()
    {
        retreatTimer.Tick(Time.Delta);
        var way = WayTo(chest);
        if (way.IsShorter(berth)) { player.Movement.Step(-way.Normalized() * (stepSpeed * Time.Delta)); }
        else { retreatTimer.SetToZero(); }
    }

    private Vector3 WayTo(Vector3 place) => (place - Transform.Position) with { Y = 0 };

    private void DigOn(Heap heap)
    {
        if (!digStarted)
        {
            digStarted = true;
            Digging?.Invoke();
            diggingVFXEffect?.Play();
        }
        float time = TimeToDigOut * heap.Template.Complexity;
        heap.SetExcavateProgress(time <= 0 ? 1 : heap.DigProgressPart + (Time.Delta / time));
        if (!adAttempWasMade && heap.DigProgressPart > 0.5f && AdManager_Legacy.Required.digAd)
        {
            adAttempWasMade = true;
            AdManager_Legacy.Required.ShowSkippableAd();
        }
        DigProgressUpdated?.Invoke();
        if (heap.IsDugOut) { CompleteDig(); }
    }

    /// <summary>Its paws are where the chest comes up.</summary>
    private void OnChestDug(object? sender, EventArgs args)
    {
        chest = ((Heap)sender!).Transform.Position;
        retreatTimer.Restart();
    }

    /// <summary>Nobody digs on in a heap that has gone.</summary>
    private void OnHeapUnspawned(Heap heap)
    {
        nearHeaps.Remove(heap);
        if (heap == DiggingHeap) { CancelDig(); }
        DigAbilityUpdated?.Invoke();
    }
}
