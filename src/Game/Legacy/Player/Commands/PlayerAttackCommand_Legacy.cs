/// <summary>Turns to a target and strikes it.</summary>
public sealed class PlayerAttackCommand_Legacy : PlayerCommand
{
    /// <summary>Nobody pressed for it.</summary>
    public bool isAutoAttack;

    public override PlayerCommandId Id => PlayerCommandId.Attack;

    public override PlayerCommandId CancelMask => PlayerCommandId.Dig | PlayerCommandId.Drink | PlayerCommandId.Eat;

    /// <summary>The blow has landed; what is left of the attack can be broken off.</summary>
    public bool WasHitRegistered { get; private set; }

    public bool CanBeExecuted => PlayerSpawner_Legacy.Player!.DamageDealer.CanAttack();

    public override void Update(float deltaTime) => throw new NotImplementedException();

    protected override void OnExecute() => throw new NotImplementedException();
}
