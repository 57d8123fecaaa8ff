/// <summary>Hands what is carried to an ally.</summary>
public sealed class PlayerGiveGiftCommand : PlayerCommand
{
    public override PlayerCommandId Id => PlayerCommandId.GiveGift;

    public override void Update(float deltaTime) { }

    protected override void OnExecute()
    {
        PlayerSpawner_Legacy.Player!.GiftGiver.GiveGift();
        CompleteExecution();
    }
}
