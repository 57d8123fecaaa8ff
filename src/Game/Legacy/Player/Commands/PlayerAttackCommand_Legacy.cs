/// <summary>Turns to a target and strikes it.</summary>
public sealed class PlayerAttackCommand_Legacy : PlayerAttackCommandBase
{
    /// <summary>Nobody pressed for it.</summary>
    public bool isAutoAttack;

    private DamageTaker_Legacy? attackTarget;

    public override bool CanBeExecuted => Player.DamageDealer.CanAttack();

    protected override PlayerMovement Movement => Player.Movement;

    protected override DualStickControlManager Controls => DualStickControlManager.Required;

    protected override Vector3 TargetDirection =>
        attackTarget.Exists() ? attackTarget.Transform.Position - Player.Transform.Position : Movement.Forward;

    protected override bool IsHeldUp => Player.StunController.IsStunned;

    protected override bool HasLostTarget =>
        attackTarget is not null && Player.DamageDealer.DamageTakerToInfo.GetValueOrDefault(attackTarget) is not { IsInAttackBox: true };

    private static Player_Legacy Player => PlayerSpawner_Legacy.Player!;

    protected override void ChooseTarget()
    {
        if (PlayerManager_Legacy.Required.DropItemInCombat) { Player.PutDown(); }
        attackTarget = Player.DamageDealer.AttackTarget;
    }

    /// <summary>Joining in with each blow would cost more than the blow.</summary>
    public void Listen(PlayerDamageDealer_Legacy dealer)
    {
        dealer.AttackEnded += OnAttackOver;
        dealer.HitOccured += OnHitOccured;
    }

    protected override void Strike()
    {
        var dealer = Player.DamageDealer;
        // By now it may have lost the ground.
        if (!dealer.CanAttack())
        {
            CompleteExecution();
            return;
        }
        dealer.Attack(attackTarget, DamageTaker_Legacy.DamageTypes.Physical);
    }

    protected override void OnEndExecution()
    {
        base.OnEndExecution();
        isAutoAttack = false;
        attackTarget = null;
    }

    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs hit) => WasHitRegistered = true;
}
