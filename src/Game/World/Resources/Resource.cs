/// <summary>A coin or another find in the world.</summary>
public sealed class Resource : Component
{
    public event Action? StateChanged;

    public event EventHandler? Spawned;

    public enum State : byte
    {
        Unspawned = 0,
        Dropping = 1,
        Picking = 2,
        Idle = 3,
    }

    public ResourceType Type { get; set; }

    public ResourceOrigin Origin { get; private set; }

    public State CurState { get; private set; }

    public State PrevState { get; private set; } = State.Idle;

    public bool CanBePicked() => CurState == State.Idle;

    public bool AtPickDistance() => throw new NotImplementedException();

    public void Unspawn() => throw new NotImplementedException();
}
