/// <summary>Jumps, and breaks off what keeps the player on the spot.</summary>
public sealed class PlayerJumpCommand : PlayerCommand
{
    public override PlayerCommandId Id => PlayerCommandId.Jump;

    public override PlayerCommandId CancelMask => PlayerCommandId.Dig | PlayerCommandId.Drink | PlayerCommandId.Eat;

    public override void Update(float deltaTime) { }

    protected override void OnExecute()
    {
        PlayerSpawner_Legacy.Player!.Movement.Jump();
        CompleteExecution();
    }
}
