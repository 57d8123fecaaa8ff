namespace Shoalkin.Content;

/// <summary>A ring of light around the feet of whoever the player's wolf would bite now. It is pale: red ones warn.</summary>
public sealed class PreyRing : Component
{
    /// <summary>Seconds in which it closes around another animal.</summary>
    private const float CloseTime = 0.18f;

    /// <summary>Close to its flanks: on a slope a round one would lie before a long animal, and not around it.</summary>
    private const float Breadth = 0.65f;

    private GroundRing ring = null!;
    private NPC_Legacy? prey;
    private float seconds;

    protected override void OnCreate() => ring = new GroundRing(SceneObject, "Prey ring", Color.Hex(0xE6F4FF));

    protected override void OnLateUpdate()
    {
        var marked = PlayerSpawner_Legacy.Player.OrNull()?.Opponent.Marked;
        if (marked != prey) { (prey, seconds) = (marked, 0); }
        if (prey is null)
        {
            ring.Hide();
            return;
        }
        seconds += Time.Delta;
        float closed = Smooth.Step(0, CloseTime, seconds);
        float radius = 0.35f + (1.5f * prey.StateController.ScaledNavAgentRadius);
        float width = radius * (1.5f - (0.5f * closed)) * (1 + (0.03f * MathF.Sin(seconds * 5)));
        ring.Lay(prey, width, breadth: Breadth);
    }
}
