using Tovik;

namespace Shoalkin.Content;

/// <summary>Takes some of the colour from the family, which may wear the player's own look: the brightest fish is the player.</summary>
internal sealed class PalerLook : Component
{
    /// <summary>While the player fights, all swarm about, and the family is as blue as the sea behind it.</summary>
    private static readonly Color dimming = new(0.62f, 0.76f, 0.9f), inFight = new(0.44f, 0.74f, 1.2f);

    /// <summary>How quickly it changes, in a second.</summary>
    private const float ChangeRate = 3;

    private Npc npc = null!;
    private float strength;

    protected override void OnStart() => npc = SceneObject.Get<Npc>();

    /// <summary>Each new look comes with a material of its own.</summary>
    protected override void OnLateUpdate()
    {
        strength = MathUtils.LerpByExpDecay(strength, PlayerSpawner.Player is { HasOpponent: true } ? 1 : 0, ChangeRate, Time.Delta);
        // In steps that nobody sees.
        var color = Color.Lerp(dimming, inFight, MathF.Round(strength * 20) / 20);
        if (npc.MeshRenderer.Material.Color != color) { npc.MeshRenderer.OwnMaterial.Color = color; }
    }
}
