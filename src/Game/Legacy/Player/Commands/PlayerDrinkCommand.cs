/// <summary>Drinks at a shore.</summary>
public sealed class PlayerDrinkCommand : PlayerCommand
{
    public override PlayerCommandId Id => PlayerCommandId.Drink;

    public override void Update(float deltaTime) { }

    protected override void OnExecute() => throw new NotImplementedException();
}
