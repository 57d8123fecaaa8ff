/// <summary>Digs in a heap.</summary>
public sealed class PlayerDigCommand : PlayerCommand
{
    public override PlayerCommandId Id => PlayerCommandId.Dig;

    public override void Update(float deltaTime) { }

    protected override void OnExecute() => throw new NotImplementedException();
}
