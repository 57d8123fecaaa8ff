/// <summary>What a companion of the older generation's player is doing. It is a squad of its own.</summary>
public abstract class CompanionState : SquadState_Legacy
{
    /// <summary>Also after it has fallen.</summary>
    protected NPC_Legacy Companion { get; private set; } = null!;

    protected NavAgent Agent => Companion.NavMeshAgent_Legacy;

    public sealed override void Update(float deltaTime, float time)
    {
        if (deltaTime > 0) { OnUpdate(deltaTime); }
    }

    protected sealed override void OnEnter(DefaultStateEnterArgs enterArgs)
    {
        Companion = Squad.AliveMembers[0];
        OnBegin(enterArgs);
    }

    protected abstract void OnBegin(DefaultStateEnterArgs enterArgs);

    protected abstract void OnUpdate(float deltaTime);

    protected void StopWithoutPath()
    {
        Agent.ResetPath();
        Agent.IsStopped = true;
    }
}
