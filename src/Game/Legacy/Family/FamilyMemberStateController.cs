/// <summary>Decides what a member of the family does, and lets it do one errand after another.</summary>
public sealed class FamilyMemberStateController : Component
{
    public delegate void ChangeStateHandler(FamilyMemberState.Id prevState, FamilyMemberState.Id nextState);

    public static event Action<FamilyMemberStateController>? commandExecutedEvent;

    public event ChangeStateHandler? changeStateEvent;

    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    /// <summary>None before the first.</summary>
    public FamilyMemberState? CurState { get; private set; }

    public FamilyMemberState.Id CurStateId => CurState?.GetId() ?? FamilyMemberState.Id.None;

    public float CurSpeed { get; private set; }

    public float MyAverageSpeed { get; private set; }

    /// <summary>Where it was when the present measurement of its speed began.</summary>
    public Vector3 StartSpeedMeasurementPos { get; private set; }

    /// <summary>How far from the player it may stroll.</summary>
    public float CurWalkSpace { get; private set; }

    /// <summary>In a jump over a gap.</summary>
    public float CurVerticalSpeed { get; private set; }

    public bool IsJumping { get; private set; }

    public bool IsTraversingNavLink => throw new NotImplementedException();

    public float NavAgentScaledRadius => FamilyMember.NavMeshAgent.Radius * Transform.Scale.X;

    public float NavAgentScaledHeight => FamilyMember.NavMeshAgent.Height * Transform.Scale.Y;

    /// <summary>Everywhere.</summary>
    public int MoveNavAreaMask => -1;

    public bool IsAsleep => CurState is FamilyMemberSleepState { IsAsleep: true };

    public bool IsNotBusy => CurStateId is FamilyMemberState.Id.Follow or FamilyMemberState.Id.Walk;

    public float AngularAcceleration => CurStateId switch
    {
        FamilyMemberState.Id.Follow => FamilyManager_Legacy.Instance.FollowAngularAcceleration,
        FamilyMemberState.Id.Combat => NPCManager_Legacy.Instance.Acceleration.GetValue(PlayerManager_Legacy.Instance.level),
        _ => FamilyManager_Legacy.Instance.CommonAngularAcceleration,
    };

    /// <summary>Sets all parts of the member up.</summary>
    public void Spawn() => throw new NotImplementedException();

    /// <param name="food">Will be eaten when its turn comes.</param>
    /// <param name="endCallback">Hears whether it was eaten.</param>
    public void Eat(IFood food, Action<bool, IFood>? endCallback) => throw new NotImplementedException();

    public bool HasEatInQueue() => throw new NotImplementedException();

    public bool HasFoodInEatQueue(ItemTypeId foodId) => throw new NotImplementedException();

    public IEnumerable<IFood> GetEatQueue() => throw new NotImplementedException();

    public float GetQueuedFoodTotalHealth() => throw new NotImplementedException();

    public void FinishEatingInstantly() => throw new NotImplementedException();

    public void Drink(Vector3 drinkPosition, FamilyMemberDrinkState.DrinkEndHandler? drinkEndCallback) => throw new NotImplementedException();

    public void Sleep(Vector3 positionToSleep) => throw new NotImplementedException();

    public void ExitSleep() => throw new NotImplementedException();

    public void TeleportToPlayer() => throw new NotImplementedException();

    public void StopTraverseNavLink() => throw new NotImplementedException();

    public bool IsInWalkSpace() => throw new NotImplementedException();

    public bool HasCommands() => throw new NotImplementedException();

    public bool CanSleep() => throw new NotImplementedException();
}
