/// <summary>What a squad of the older generation is doing. Each change makes a new one; only the squad changes its state.</summary>
public abstract class SquadState_Legacy
{
    public enum Id : byte
    {
        /// <summary>No state at all.</summary>
        Unspawned = 0,
        Patrol = 1,
        Combat = 2,

        /// <summary>Nobody flees yet: no state has this number.</summary>
        Escape = 3,
        Watch = 4,
        FollowPlayer = 5,
        Disappear = 6,
        WalkAroundPlayer = 7,
        Skirmish = 8,
        Eat = 9,
        BossIdle = 10,
        ExpressGratitudeState = 11,
        BossPrepareEscape = 12,
        ApproachPlayerOnJoin = 13,
        BossDeath = 14,
    }

    public Squad_Legacy Squad { get; private set; } = null!;

    /// <summary>What it was for is done: the same may begin anew.</summary>
    public virtual bool IsOver => false;

    public void Enter(Squad_Legacy squad, DefaultStateEnterArgs enterArgs)
    {
        Squad = squad;
        OnEnter(enterArgs);
    }

    public void Exit() => OnExit();

    /// <param name="deltaTime">Seconds.</param>
    /// <param name="time">Of the game.</param>
    public abstract void Update(float deltaTime, float time);

    public abstract Id GetId();

    protected abstract void OnEnter(DefaultStateEnterArgs enterArgs);

    protected abstract void OnExit();

    /// <summary>Lets a member go somewhere at its full speed. Says whether it can.</summary>
    protected bool Send(NPC_Legacy member, Vector3 place)
    {
        var agent = member.NavMeshAgent_Legacy;
        agent.StoppingDistance = 0;
        agent.AreaMask = Squad.MoveNavAreaMask;
        agent.Speed = member.SpeedMaximum;
        agent.IsStopped = false;
        if (NavMeshUtils.SamplePositionIterative(place, out var ground, 1, 20, 4, agent.AreaMask)) { return agent.SetDestination(ground.Position); }
        Log.Error("Позиция на навмеше не найдена");
        return false;
    }

    /// <summary>What a state has to know when it begins.</summary>
    public class DefaultStateEnterArgs
    {
        public static readonly DefaultStateEnterArgs Empty = new();
    }
}
