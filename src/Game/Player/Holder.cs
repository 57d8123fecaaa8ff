using System.Linq;

/// <summary>Reserves things for its actor, so that no two go for the same. Some things take several reservations.</summary>
public sealed class Holder : Component, IInitializable, IReleasable
{
    public static event Action<Holder, IHoldable>? holdEvent;

    public static event Action<Holder, IHoldable>? unholdEvent;

    /// <summary>How often all holders together have reserved each thing.</summary>
    public static Dictionary<IHoldable, int> HeldTotal { get; } = [];

    /// <summary>How often this one has.</summary>
    public Dictionary<IHoldable, int> HeldLocally { get; } = [];

    public static bool CanHold(IHoldable holdable) => holdable.HoldSlotsAvailable > 0;

    public void Initialize()
    {
        Release();
        FoodSpawner_Legacy.Unspawned += OnUnspawnItem;
        FoodSource.changeActiveStateEvent += OnFoodSourceSwitched;
    }

    /// <summary>Ends what <see cref="Initialize"/> began, for an actor that leaves the world.</summary>
    public void Release()
    {
        FoodSpawner_Legacy.Unspawned -= OnUnspawnItem;
        FoodSource.changeActiveStateEvent -= OnFoodSourceSwitched;
    }

    public bool CheckIsHeld(IHoldable holdable) => HeldLocally.ContainsKey(holdable);

    public bool Hold(IHoldable holdable)
    {
        if (!CanHold(holdable))
        {
            Log.Error($"Ошибка занятия предмета {(holdable as Component)?.Name}. Количество свободных слотов {holdable.HoldSlotsAvailable}");
            return false;
        }
        Count(HeldTotal, holdable, 1);
        Count(HeldLocally, holdable, 1);
        holdable.Hold(this);
        holdEvent?.Invoke(this, holdable);
        return true;
    }

    /// <summary>Makes sure of a thing that may be its own already. Says whether it is now.</summary>
    public bool TryHold(IHoldable holdable) => CheckIsHeld(holdable) || (CanHold(holdable) && Hold(holdable));

    /// <summary>Gives up one reservation, if there is any.</summary>
    public bool Unhold(IHoldable holdable)
    {
        if (!CheckIsHeld(holdable)) { return false; }
        holdable.Unhold(this);
        Count(HeldTotal, holdable, -1);
        Count(HeldLocally, holdable, -1);
        unholdEvent?.Invoke(this, holdable);
        return true;
    }

    public void UnholdAll()
    {
        while (HeldLocally.Count > 0)
        {
            Unhold(HeldLocally.Keys.First());
        }
    }

    protected override void OnDestroy() => Release();

    private static void Count(Dictionary<IHoldable, int> counts, IHoldable holdable, int change)
    {
        int count = counts[holdable] = counts.GetValueOrDefault(holdable) + change;
        if (count <= 0) { counts.Remove(holdable); }
    }

    private void OnUnspawnItem(Item item) => Unhold(item);

    private void OnFoodSourceSwitched(FoodSource source)
    {
        while (!source.IsActive && Unhold(source)) { }
    }
}
