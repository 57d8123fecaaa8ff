/// <summary>Turns what the player does with the controls into movement and commands. At most one command is current.</summary>
public sealed class PlayerInputHandler : Component
{
    private PlayerModel playerModel = null!;
    private PlayerCommandFactory commandFactory = null!;
    private Player player = null!;
    private PlayerAttackCommand attackCommand = null!;
    private PlayerEatCommand eatCommand = null!;

    public event Action<PlayerCommand>? beforeStartCommandEvent;

    public event Action<PlayerCommand>? startCommandEvent;

    public event Action<PlayerCommand>? endCommandEvent;

    /// <summary>A finished one stays until the end of the frame.</summary>
    public PlayerCommand? CurCommand { get; private set; }

    public bool HasActiveCommand => CurCommand is not null;

    public bool IsCommandExecuting => CurCommand is { IsExecuting: true };

    private PlayerMovement Movement => player.Movement;

    private bool IsActive => playerModel.combat.damageTaker.CurLifeState == EntityLifeState.Active;

    private bool IsStunned => playerModel.combat.stun.IsStunned;

    public void Construct(PlayerModel playerModel, PlayerCommandFactory commandFactory)
    {
        this.playerModel = playerModel;
        this.commandFactory = commandFactory;
    }

    /// <returns>False if the command was refused.</returns>
    public bool ExecuteCommand(PlayerCommand command)
    {
        if (command == CurCommand || !IsActive || IsStunned) { return false; }
        if (CurCommand is { IsExecuting: true } current)
        {
            if ((command.CancelMask & current.Id) == 0) { return false; }
            CancelCommand();
        }

        beforeStartCommandEvent?.Invoke(command);
        CurCommand = command;
        command.Execute();
        if (command.IsExecuting) { startCommandEvent?.Invoke(command); }
        else { CurCommand = null; }
        return true;
    }

    public void CancelCommand()
    {
        if (CurCommand is not { } command) { return; }
        endCommandEvent?.Invoke(command);
        command.Cancel();
    }

    protected override void OnStart()
    {
        player = SceneObject.Get<Player>();
        attackCommand = commandFactory.Create<PlayerAttackCommand>(player);
        eatCommand = commandFactory.Create<PlayerEatCommand>(player);
        playerModel.combat.damageTaker.LifeStateChanged += OnLifeStateChanged;
        Input.attackPressedEvent += OnAttackPressed;
        Input.eatPressedEvent += OnEatPressed;
    }

    protected override void OnUpdate()
    {
        if (player.DamageDealer.CanAutoAttack && attackCommand.CanBeExecuted) { ExecuteCommand(attackCommand); }
        Move();
        UpdateCommand();
    }

    protected override void OnDestroy()
    {
        CancelCommand();
        playerModel.combat.damageTaker.LifeStateChanged -= OnLifeStateChanged;
        Input.attackPressedEvent -= OnAttackPressed;
        Input.eatPressedEvent -= OnEatPressed;
    }

    private void Move()
    {
        bool isBusy = IsCommandExecuting && CurCommand != attackCommand;
        if (!IsActive || isBusy || IsStunned)
        {
            Movement.ApplyMovement(0, 0, 0);
            return;
        }
        var stick = Input.MoveInput;
        Movement.ApplyMovement(stick.Y, stick.X, Input.isAscending ? 1 : Input.isDescending ? -1 : 0);
    }

    private void UpdateCommand()
    {
        if (CurCommand is not { } command) { return; }
        if (command.IsExecuting) { command.Update(Time.Delta); }
        if (command.IsExecuting) { return; }
        endCommandEvent?.Invoke(command);
        CurCommand = null;
    }

    private void OnAttackPressed() => ExecuteCommand(attackCommand);

    private void OnEatPressed() => ExecuteCommand(eatCommand);

    private void OnLifeStateChanged(object? sender, DamageTakerModel.LifeStateChangedArgs args)
    {
        if (IsCommandExecuting) { CancelCommand(); }
    }
}
