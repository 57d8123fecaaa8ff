/// <summary>What a squad is busy with. Each time it begins with something it gets a new state.</summary>
public abstract class SquadState
{
    public enum Id : byte
    {
        /// <summary>Not in the world yet.</summary>
        Unspawned = 0,

        Patroling = 1,
        Combat = 2,
        Disappearing = 3,
        EscortingPlayer = 4,
        Incapacitated = 5,
        Eating = 6,
    }

    protected Squad Squad { get; private set; } = null!;

    public void Enter(Squad squad)
    {
        Squad = squad;
        OnEnter();
    }

    public void Exit() => OnExit();

    /// <param name="deltaTime">Seconds since the last frame.</param>
    /// <param name="time">Game time in seconds.</param>
    public abstract void Update(float deltaTime, float time);

    public abstract Id GetId();

    protected abstract void OnEnter();

    protected virtual void OnExit() { }
}
