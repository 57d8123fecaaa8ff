/// <summary>What a member of the family is doing. There is a new one for each time.</summary>
public abstract class FamilyMemberState
{
    protected const int defaultAvoidancePriority = 50;

    /// <summary>Places are looked for from so high above, so that those on a bridge are found.</summary>
    protected static readonly Vector3 sampleOffset = new(0, 2, 0);

    public enum Id : byte
    {
        None = 0,
        Follow = 1,
        Walk = 2,
        Combat = 3,
        Injured = 4,
        Eat = 5,
        Drink = 6,
        Sleep = 7,
        Teleport = 8,
        LearnDig = 9,
        Greet = 10,
    }

    public FamilyMember FamilyMember { get; private set; } = null!;

    protected NavAgent Agent => FamilyMember.NavMeshAgent;

    protected FamilyMemberAnimator Animator => FamilyMember.AnimatorController;

    protected static FamilyManager_Legacy Manager => FamilyManager_Legacy.Required;

    protected static Player_Legacy Player => PlayerSpawner_Legacy.Player!;

    protected Vector3 Position => FamilyMember.Position;

    /// <summary>Nothing moves it on, and it has come to rest.</summary>
    protected bool IsAtRest => Agent.Velocity.LengthSquared() < 1e-4f;

    public void Enter(FamilyMember familyMember)
    {
        FamilyMember = familyMember;
        OnEnter();
    }

    public void Exit() => OnExit();

    public abstract Id GetId();

    public abstract void Update(float deltaTime);

    protected abstract void OnEnter();

    protected virtual void OnExit() { }

    protected void StopWithoutPath()
    {
        Agent.ResetPath();
        Agent.IsStopped = true;
    }

    protected void UpdateSpeed(float speedMaximum, float deltaTime) =>
        NavMeshAgentUtils.UpdateSpeedCustom(Agent, speedMaximum, Manager.Acceleration, Manager.Deceleration, deltaTime);
}
