/// <summary>Turns what hangs on the player's root, which never turns itself, along with the visible body.</summary>
public sealed class PlayerHelpersTransform : Component
{
    private Player player = null!;

    protected override void OnStart() => player = FindInParents<Player>()!;

    protected override void OnUpdate() => Transform.Rotation = player.GraphicGo.Transform.Rotation;
}
