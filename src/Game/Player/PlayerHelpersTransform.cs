/// <summary>Turns what hangs on the player's root, which never turns itself, along with the visible body.</summary>
public sealed class PlayerHelpersTransform : Component
{
    private IPlayerBody body = null!;

    protected override void OnStart() => body = FindInParents<IPlayerBody>()!;

    protected override void OnUpdate() => Transform.Rotation = body.GraphicGo.Transform.Rotation;
}
