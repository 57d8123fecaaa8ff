/// <summary>Always there: who is not expected strikes hardest.</summary>
public sealed class AttackButton_Legacy : HeldButton, IInitializableUI
{
    public void OnInitializeUI() => UpdateActiveState();

    public override bool NeedToBeEnabled() => true;

    protected override void Act() => Input.OnAttack();
}
