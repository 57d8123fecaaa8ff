/// <summary>Always there: who is not expected strikes hardest. It is grey while the wolf swims, where nobody bites, unless it leads to somebody.</summary>
public sealed class AttackButton_Legacy : HeldButton, IInitializableUI
{
    public void OnInitializeUI() => UpdateActiveState();

    public override bool NeedToBeEnabled() => true;

    protected override void OnUpdate()
    {
        SetInteractable(PlayerSpawner_Legacy.Player.OrNull() is not { WaterFinder.IsSwimming: true } wolf || wolf.InputHandler.attackCommand.CanBeExecuted);
        base.OnUpdate();
    }

    protected override void Act() => Input.OnAttack();
}
