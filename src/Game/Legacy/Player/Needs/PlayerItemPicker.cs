/// <summary>What the older generation's player carries in its mouth.</summary>
public sealed class PlayerItemPicker : ActorPicker, IInitializable
{
    /// <summary>Metres above the water from which things fall into it.</summary>
    private const float aboveWater = 0.01f;

    private Player_Legacy player = null!;
    /// <summary>
    /// What UpdateAbilities found last; it raises an event only where the new value differs.
    /// </summary>
    private bool prevCanPick;
    private bool prevCanDrop;

    public event Action? updatePickAbilityEvent;

    public event Action? updateDropAbilityEvent;

    /// <summary>
    /// It needs a free item within reach, so the answer can change without the player doing
    /// anything; that is why OnUpdate asks again.
    /// </summary>
    public override bool CanPick => base.CanPick && player.ItemFinder.HasFreePickableItems && HasFooting && !player.Eater.IsEating;

    /// <summary>The dead let go of everything, wherever they are.</summary>
    public override bool CanDrop => base.CanDrop && (HasFooting || player.DamageTaker.CurLifeState == DamageTaker_Legacy.LifeState.Dead);

    protected override Transform PickSlot => player.PickSlot;

    protected override Holder ItemHolder => player.Holder;

    protected override Quaternion Rotation => player.GraphicGO.Transform.Rotation;

    protected override Vector3 Forward => player.Movement.Forward;

    protected override Vector3 DropSourcePosition
    {
        get
        {
            var mouth = player.PickSlot.Position;
            // With the surface at 2.00, a mouth at 1.70 drops from 2.01 and one at 2.30 from where
            // it is. From below the surface the way down would miss the water.
            if (player.WaterFinder.IsInWater) { mouth.Y = Math.Max(mouth.Y, player.WaterFinder.WaterSurfaceY + aboveWater); }
            return mouth;
        }
    }

    protected override Vector3 DropDirection => -player.Movement.Up;

    protected override Vector3 LowestDropPosition => player.LowestDropPosition.Position;

    /// <summary>
    /// Water counts as a surface to land on, just as the ground does.
    /// </summary>
    protected override LayerMask DropSurfaceLayerMask => PlayerManager_Legacy.Required.ColliderLayerMask | PlayerManager_Legacy.Required.WaterLayerMask;

    /// <summary>
    /// False only in the air, as when jumping or falling; a swimmer has footing too.
    /// </summary>
    private bool HasFooting => player.Movement.IsGrounded || player.WaterFinder.IsInWater;

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        player.DamageTaker.respawnEvent += OnRespawned;
        FoodSpawner_Legacy.Unspawned += OnItemUnspawned;
    }

    /// <summary>Lets go of whatever it carries, and leaves it to others.</summary>
    public void PutDown()
    {
        // Drop gives back what was carried, or null if there was nothing to let go of; only then
        // is there something for the holder to release.
        if (Drop() is { } item) { ItemHolder.Unhold(item); }
    }

    protected override void OnUpdate()
    {
        if (player is not null) { UpdateAbilities(); }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Static, so it is unsubscribed even if Initialize never found a player.
        FoodSpawner_Legacy.Unspawned -= OnItemUnspawned;
        if (player is not null) { player.DamageTaker.respawnEvent -= OnRespawned; }
    }

    /// <summary>
    /// Picking and dropping report at once and do not wait for the next update.
    /// </summary>
    protected override void OnPick() => UpdateAbilities();

    protected override void OnDrop(Item item) => UpdateAbilities();

    private void UpdateAbilities()
    {
        // Both new values are stored before either event is raised, so a listener that leads back
        // here finds nothing changed and raises no event twice. From (true, false) to (false,
        // true) both events are raised, picking first.
        var before = (prevCanPick, prevCanDrop);
        (prevCanPick, prevCanDrop) = (CanPick, CanDrop);
        if (prevCanPick != before.prevCanPick) { updatePickAbilityEvent?.Invoke(); }
        if (prevCanDrop != before.prevCanDrop) { updateDropAbilityEvent?.Invoke(); }
    }

    private void OnRespawned()
    {
        // Whoever may not drop at this moment keeps what it carries.
        if (CanDrop) { PutDown(); }
    }

    private void OnItemUnspawned(Item item)
    {
        // What has been unspawned is only forgotten, not dropped. Other items' ends are ignored.
        if (item == PickedItem) { Forget(); }
    }
}
