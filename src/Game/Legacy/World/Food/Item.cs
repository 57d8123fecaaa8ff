/// <summary>
/// Something that the older generation carries about: it grows somewhere, is carried in a mouth, dropped, thrown to whom it
/// is for, and bobs on water.
/// </summary>
public class Item : Component, IHoldable
{
    // How deep it sinks in water, in parts of its height.
    public FloatRange swimDepthRange = new(0.1f, 0.3f);

    public Vector3 panelOffsetOnSpawn;
    public Vector3 panelOffsetOnDrop;

    private Holder? holder;
    private ItemState curState;

    /// <summary>Somebody may be able to pick it up now, or no longer.</summary>
    public static event Action<Item>? updatePickableStateEvent;

    public static event Action<Item>? changeHolderEvent;

    public enum ItemState
    {
        None = 0,
        Unspawned = 1,
        OnStartPosition = 2,
        Picked = 3,
        Dropped = 4,
        Transfering = 5,
    }

    /// <summary>What kind of thing it is.</summary>
    public FoodTemplate_Legacy FoodTemplate { get; internal set; } = null!;

    public ItemTypeId Id => FoodTemplate.Id;

    public ItemState CurState
    {
        get => curState;
        private set
        {
            if (curState == value) { return; }
            curState = value;
            updatePickableStateEvent?.Invoke(this);
        }
    }

    /// <summary>Who has reserved it.</summary>
    public Holder? Holder
    {
        get => holder;
        private set
        {
            holder = value;
            updatePickableStateEvent?.Invoke(this);
        }
    }

    public bool IsHeld => Holder.Exists();

    public int HoldSlotsAvailable => IsHeld ? 0 : 1;

    /// <summary>Game time.</summary>
    public float DropTime { get; private set; }

    /// <summary>Where it grew.</summary>
    public Vector3 SpawnPosition { get; private set; }

    public ScaleVisibilityController GraphicSwitcher { get; private set; } = null!;

    /// <summary>What is seen of it.</summary>
    public SceneObject GraphicGO => field ??= Transform.Children[0].SceneObject;

    public Collider? Trigger => field ??= FindInChildren<Collider>(inactive: true);

    public Vector3 ExternalPanelOffset => CurState == ItemState.Dropped ? panelOffsetOnDrop : panelOffsetOnSpawn;

    public bool CanBePicked(Holder picker) =>
        CurState is ItemState.Dropped or ItemState.OnStartPosition && (!IsHeld || Holder == picker);

    public void Hold(Holder itemHolder)
    {
        Holder = itemHolder;
        changeHolderEvent?.Invoke(this);
    }

    public void Unhold(Holder itemHolder)
    {
        if (itemHolder != Holder) { Log.Error($"Освобождение пищи не тем, кто её занимал ({itemHolder.Name})"); }
        Holder = null;
        changeHolderEvent?.Invoke(this);
    }

    /// <summary>From now on it goes where its carrier goes.</summary>
    public void Pick(Transform pickSlot)
    {
        Transform.SetParent(pickSlot);
        Transform.SetPose(pickSlot.Position, pickSlot.Rotation);
    }

    public void Drop(Vector3 position, Quaternion rotation)
    {
        Transform.SetParent(null);
        Transform.SetPose(position, rotation);
    }

    public void Unspawn() => throw new NotImplementedException();

    /// <summary>Moves what lies about.</summary>
    public void Move(Vector3 position) => throw new NotImplementedException();

    public void SwitchGraphic(bool enabled) => throw new NotImplementedException();

    /// <summary>Throws it to somebody.</summary>
    /// <param name="getDestination">Asked every frame.</param>
    /// <param name="endCallback">Called once, when it has arrived or has left the world.</param>
    public void Transfer(Func<Vector3> getDestination, Action? endCallback) => throw new NotImplementedException();
}
