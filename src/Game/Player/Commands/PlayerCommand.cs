/// <summary>
/// Something that the player does for a while. It executes from <see cref="Execute"/> until it completes or is cancelled,
/// and can be executed again.
/// </summary>
public abstract class PlayerCommand
{
    public bool IsExecuting { get; protected set; }

    public abstract PlayerCommandId Id { get; }

    /// <summary>The commands that this one may interrupt.</summary>
    public virtual PlayerCommandId CancelMask => PlayerCommandId.None;

    public void Execute()
    {
        IsExecuting = true;
        OnExecute();
    }

    public virtual void Cancel()
    {
        if (IsExecuting) { CompleteExecution(); }
    }

    /// <summary>Progress, 0..1.</summary>
    public virtual float GetExecutedTimePart() => 0;

    /// <summary>Called every frame while the command executes.</summary>
    public abstract void Update(float deltaTime);

    protected abstract void OnExecute();

    protected virtual void CompleteExecution()
    {
        IsExecuting = false;
        OnEndExecution();
    }

    protected virtual void OnEndExecution() { }
}
