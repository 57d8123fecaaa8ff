/// <summary>Decides every frame what a squad is busy with, and lets it go on with that.</summary>
public sealed class SquadStateMachine : Component
{
    private SquadStateFactory squadStateFactory = null!;
    private PlayerModel playerModel = null!;
    private EscortPlayerConfig escortPlayerConfig = null!;
    /// <summary>
    /// Null until the first ChangeState, which CurrentStateId reports as Unspawned.
    /// </summary>
    private SquadState? currentState;

    public SquadState.Id CurrentStateId => currentState?.GetId() ?? SquadState.Id.Unspawned;

    public Squad Squad { get; private set; } = null!;

    private SquadModel SquadModel => Squad.SquadModel;

    public void Construct(SquadStateFactory squadStateFactory, PlayerModel playerModel, EscortPlayerConfig escortPlayerConfig)
    {
        this.escortPlayerConfig = escortPlayerConfig;
        this.squadStateFactory = squadStateFactory;
        this.playerModel = playerModel;
        Squad = SceneObject.Get<Squad>();
    }

    /// <summary>Lets the squad begin to live, in peace.</summary>
    public void Launch() => ChangeState(Squad.IsFamilyMember ? SquadState.Id.EscortingPlayer : SquadState.Id.Patroling);

    protected override void OnUpdate()
    {
        // The owner and the members are only known once the squad is set up, and the choice below
        // depends on both.
        if (!Squad.IsSetuped) { return; }
        var wanted = Squad.IsFamilyMember ? ChooseFamilyState() : ChooseState();
        // A state is replaced only when the id differs, so what it has gathered, such as the
        // progress of a meal, lasts as long as the choice stays the same.
        if (wanted != CurrentStateId) { ChangeState(wanted); }
        // Set after the change, so that it fits the new state. A family member also counts as
        // fighting while the player does, whatever it is busy with itself.
        SquadModel.IsInCombat = CurrentStateId == SquadState.Id.Combat || (Squad.IsFamilyMember && playerModel.combat.IsInCombat);
        currentState!.Update(Time.Delta, Time.Now);
    }

    private SquadState.Id ChooseState() =>
        SquadModel.hasDetectedCombatTarget ? SquadState.Id.Combat : SquadState.Id.Patroling;

    /// <summary>Wounds come before fights, and fights before meals.</summary>
    private SquadState.Id ChooseFamilyState()
    {
        // With nobody to judge by, the squad stays with what it is doing.
        if (SquadModel.members is not [var member, ..]) { return CurrentStateId; }
        if (member.combat.incapacitation.IsIncapacitated) { return SquadState.Id.Incapacitated; }
        // Whoever has recovered first comes back to the player.
        if (CurrentStateId == SquadState.Id.Incapacitated) { return SquadState.Id.EscortingPlayer; }
        // The player may fight on far away from here, and needs its family there: whoever was left behind comes back first.
        float reach = escortPlayerConfig.teleportDistance * (CurrentStateId == SquadState.Id.Combat ? 1 : 0.6f);
        // The shorter reach outside combat prevents flickering at the border: with a teleport
        // distance of 50 a member joins a fight only within 30 of the player, but leaves it only
        // beyond 50.
        bool isLeftBehind = (member.movement.Position - playerModel.movement.Position).IsLonger(reach);
        if (SquadModel.hasDetectedCombatTarget && !isLeftBehind) { return SquadState.Id.Combat; }
        // Once begun, a meal itself says when it is over; the food counts only for starting one.
        // After a meal the squad escorts the player for at least a frame before it can eat again.
        bool isHungry = currentState is SquadEatState meal ? !meal.HasFinishedEating : FamilyMember.satiety.HasFood;
        return isHungry ? SquadState.Id.Eating : SquadState.Id.EscortingPlayer;
    }

    private FamilyMemberModel FamilyMember => playerModel.family.squadToFamilyMemberModel[SquadModel];

    /// <summary>
    /// The old state leaves before the new one enters, so its clean-up cannot undo the new
    /// settings. During Enter, CurrentStateId still names the old state.
    /// </summary>
    private void ChangeState(SquadState.Id id)
    {
        currentState?.Exit();
        var nextState = Create(id);
        nextState.Enter(Squad);
        currentState = nextState;
    }

    /// <summary>
    /// The case for growing children must stand before the general one for combat, or it would
    /// never be reached. Ids without a case of their own end up patrolling.
    /// </summary>
    private SquadState Create(SquadState.Id id) => id switch
    {
        SquadState.Id.Combat when Squad.IsFamilyMember && !FamilyMember.IsAdult => squadStateFactory.Create<GrowingChildCombatState>(),
        SquadState.Id.Combat => squadStateFactory.Create<SquadCombatState>(),
        SquadState.Id.EscortingPlayer => squadStateFactory.Create<SquadEscortPlayerState>(),
        SquadState.Id.Incapacitated => squadStateFactory.Create<SquadIncapacitatedState>(),
        SquadState.Id.Eating => squadStateFactory.Create<SquadEatState>(),
        _ => squadStateFactory.Create<SquadPatrolState>(),
    };
}
