/// <summary>Eats what is carried, or else the nearest food.</summary>
public sealed class PlayerEatCommand_Legacy : PlayerCommand
{
    public override PlayerCommandId Id => PlayerCommandId.Eat;

    public override void Update(float deltaTime) { }

    protected override void OnExecute() => throw new NotImplementedException();
}
