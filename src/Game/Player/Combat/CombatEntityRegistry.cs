/// <summary>Leads from one model of a combatant to its others, and to its component.</summary>
public sealed class CombatEntityRegistry
{
    public Dictionary<DamageTakerModel, DamageTaker> DamageTakerModelControllerMap { get; } = [];

    public Dictionary<DamageTakerModel, IMovementModel> DamageTakerToMovementModel { get; } = [];

    public Dictionary<IMovementModel, IGroundOffsetModel> MovementToGroundOffsetModel { get; } = [];

    public Dictionary<DamageTakerModel, NavigationModel> DamageTakerNavigationModelMap { get; } = [];

    public Dictionary<DamageTakerModel, DamageDealerModel> DamageTakerDealerModelMap { get; } = [];

    public Dictionary<DamageDealerModel, DamageTakerModel> DamageDealerTakerModelMap { get; } = [];
}
