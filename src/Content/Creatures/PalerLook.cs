namespace Shoalkin.Content;

/// <summary>Takes some of the colour from the family, which may wear the player's own look: the brightest fish is the player.</summary>
internal sealed class PalerLook : Component
{
    /// <summary>While the player fights, all swarm about, and the family is as blue as the sea behind it.</summary>
    private static readonly Color dimming = new(0.62f, 0.76f, 0.9f), inFight = new(0.44f, 0.74f, 1.2f);

    private Npc npc = null!;
    private StepBack stepBack;

    protected override void OnStart() => npc = SceneObject.Get<Npc>();

    /// <summary>Each new look comes with a material of its own.</summary>
    protected override void OnLateUpdate()
    {
        var color = Color.Lerp(dimming, inFight, stepBack.Update(PlayerSpawner.Player is { HasOpponent: true }));
        if (npc.MeshRenderer.Material.Color != color) { npc.MeshRenderer.OwnMaterial.Color = color; }
    }
}
