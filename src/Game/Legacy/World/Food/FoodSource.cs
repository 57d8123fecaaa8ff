/// <summary>Something with several portions of food, which can be reserved one by one.</summary>
public abstract class FoodSource : Component, IFood
{
    public Vector3 panelOffset;

    public static event Action<FoodSource>? changeActiveStateEvent;

    public static event Action<FoodSource>? changedFoodCountEvent;

    public static event Action<FoodSource>? updateHoldEvent;

    public static Dictionary<SceneObject, FoodSource> GOToFoodSource { get; } = [];

    /// <summary>How many portions each holder has reserved.</summary>
    public Dictionary<Holder, int> HoldedAmount { get; } = [];

    /// <summary>What each portion is.</summary>
    public abstract FoodTemplate_Legacy TemplateFood { get; }

    public string TemplateName => TemplateFood.StrId;

    public ItemTypeId Id => TemplateFood.Id;

    public float Satiety => 0;

    public float Health => TemplateFood.health;

    public float Experience => TemplateFood.experience;

    public int CurFoodAmount { get; private set; }

    /// <summary>It can be eaten from.</summary>
    public bool IsActive { get; private set; }

    public abstract Vector3 Position { get; }

    public abstract Vector3 Center { get; }

    public virtual float ReachTowards(Vector3 eater) => 0;

    public int HoldSlotsAvailable
    {
        get
        {
            // An inactive source counts as empty, yet its reservations are still subtracted, so
            // the result can be negative: 3 portions with 2 held give 1, and -2 once inactive.
            int free = IsActive ? CurFoodAmount : 0;
            foreach (int amount in HoldedAmount.Values) { free -= amount; }
            return free;
        }
    }

    public void Hold(Holder itemHolder)
    {
        HoldedAmount[itemHolder] = HoldedAmount.GetValueOrDefault(itemHolder) + 1;
        updateHoldEvent?.Invoke(this);
    }

    public void Unhold(Holder itemHolder)
    {
        // The holder must have an entry, or the lookup throws. The entry goes when its count
        // reaches zero, so a holder with nothing reserved is not kept as a key.
        if (--HoldedAmount[itemHolder] == 0) { HoldedAmount.Remove(itemHolder); }
        updateHoldEvent?.Invoke(this);
    }

    /// <summary>
    /// The reservation stays until Unhold is called. With 3 portions and 1 held, 2 are free; after
    /// eating 1 is free, and after Unhold 2 again.
    /// </summary>
    public void CountAsEaten() => ChangeFoodAmount(-1);

    /// <summary>Does nothing if there is not enough.</summary>
    public void ChangeFoodAmount(int delta)
    {
        if (CurFoodAmount + delta < 0) { return; }
        // A change down to exactly zero is allowed, and a delta of 0 still raises the event.
        CurFoodAmount += delta;
        changedFoodCountEvent?.Invoke(this);
    }

    public void ChangeActiveState(bool enabled)
    {
        bool wasActive = IsActive;
        IsActive = enabled;
        // Listeners hear only of a real change, and after the new value is set, so they can read
        // IsActive.
        if (IsActive == wasActive) { return; }
        changeActiveStateEvent?.Invoke(this);
    }

    /// <summary>
    /// Add throws on a duplicate key, so a scene object can have only one source registered at a
    /// time.
    /// </summary>
    protected override void OnCreate() => GOToFoodSource.Add(SceneObject, this);

    protected override void OnDestroy() => GOToFoodSource.Remove(SceneObject);
}
