namespace Shoalkin.Content;

/// <summary>A ring of light around the feet of whoever the player's wolf would bite now. It is pale: red ones warn.</summary>
public sealed class PreyRing : Component
{
    /// <summary>Seconds in which it closes around another animal.</summary>
    private const float CloseTime = 0.18f;

    /// <summary>Close to its flanks: on a slope a round one would lie before a long animal, and not around it.</summary>
    private const float Breadth = 0.65f;

    private GroundRing ring = null!;
    private DamageTaker_Legacy? prey;
    private float seconds;

    protected override void OnCreate() => ring = new GroundRing(SceneObject, "Prey ring", Color.Hex(0xE6F4FF));

    protected override void OnLateUpdate()
    {
        var quarry = PlayerSpawner_Legacy.Player.OrNull()?.DamageDealer.Quarry as NPCDamageTaker_Legacy;
        if (quarry != prey) { (prey, seconds) = (quarry, 0); }
        if (quarry is null)
        {
            ring.Hide();
            return;
        }
        seconds += Time.Delta;
        float closed = Smooth.Step(0, CloseTime, seconds);
        float radius = 0.35f + (1.5f * quarry.Npc.StateController.ScaledNavAgentRadius);
        float width = radius * (1.5f - (0.5f * closed)) * (1 + (0.03f * MathF.Sin(seconds * 5)));
        ring.Lay(quarry.Npc, width, breadth: Breadth);
    }
}
