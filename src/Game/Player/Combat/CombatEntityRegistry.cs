/// <summary>Leads from one model of a combatant to its others, and to its component.</summary>
public sealed class CombatEntityRegistry
{
    /// <summary>
    /// DamageDealer.DealDamage finds the component to hurt here; a target without an entry takes no
    /// damage.
    /// </summary>
    public Dictionary<DamageTakerModel, DamageTaker> DamageTakerModelControllerMap { get; } = [];

    public Dictionary<DamageTakerModel, IMovementModel> DamageTakerToMovementModel { get; } = [];

    /// <summary>
    /// Keyed by the movement model, so the way from a DamageTakerModel leads through
    /// DamageTakerToMovementModel first.
    /// </summary>
    public Dictionary<IMovementModel, IGroundOffsetModel> MovementToGroundOffsetModel { get; } = [];

    public Dictionary<DamageTakerModel, NavigationModel> DamageTakerNavigationModelMap { get; } = [];

    public Dictionary<DamageTakerModel, DamageDealerModel> DamageTakerDealerModelMap { get; } = [];

    /// <summary>
    /// The reverse of DamageTakerDealerModelMap; both have to be filled and emptied together.
    /// </summary>
    public Dictionary<DamageDealerModel, DamageTakerModel> DamageDealerTakerModelMap { get; } = [];

    /// <summary>
    /// Leads from a collider to its owner. A combatant without a hit box has no entry here but
    /// stands in the other maps.
    /// </summary>
    public Dictionary<Collider, DamageTakerModel> HitBoxDamageTakerMap { get; } = [];

    /// <summary>
    /// Registering the same keys again replaces their values without an error. Entries under a
    /// former movement model, dealer or hit box stay until Unregister is given those.
    /// </summary>
    public void Register(
        DamageTakerModel damageTakerModel,
        DamageDealerModel damageDealerModel,
        IMovementModel movementModel,
        IGroundOffsetModel groundOffsetModel,
        NavigationModel navigationModel,
        DamageTaker damageTaker,
        Collider? hitBox)
    {
        DamageTakerModelControllerMap[damageTakerModel] = damageTaker;
        DamageTakerToMovementModel[damageTakerModel] = movementModel;
        MovementToGroundOffsetModel[movementModel] = groundOffsetModel;
        DamageTakerNavigationModelMap[damageTakerModel] = navigationModel;
        DamageTakerDealerModelMap[damageTakerModel] = damageDealerModel;
        DamageDealerTakerModelMap[damageDealerModel] = damageTakerModel;
        if (hitBox is not null) { HitBoxDamageTakerMap[hitBox] = damageTakerModel; }
    }

    /// <summary>Whatever the combatant lacks is passed over.</summary>
    public void Unregister(
        DamageTakerModel? damageTakerModel,
        DamageDealerModel? damageDealerModel,
        IMovementModel? movementModel,
        Collider? hitBox)
    {
        // These four maps share this key, so it is enough to clear them all.
        if (damageTakerModel is not null)
        {
            DamageTakerModelControllerMap.Remove(damageTakerModel);
            DamageTakerToMovementModel.Remove(damageTakerModel);
            DamageTakerNavigationModelMap.Remove(damageTakerModel);
            DamageTakerDealerModelMap.Remove(damageTakerModel);
        }
        // The remaining maps have keys of their own, which are not looked up from the
        // DamageTakerModel. The caller has to pass the same objects as at registration; for a null
        // one the entry stays and keeps its models referenced.
        if (damageDealerModel is not null) { DamageDealerTakerModelMap.Remove(damageDealerModel); }
        if (movementModel is not null) { MovementToGroundOffsetModel.Remove(movementModel); }
        if (hitBox is not null) { HitBoxDamageTakerMap.Remove(hitBox); }
    }
}
