namespace Shoalkin.Content;

/// <summary>Takes some of the colour from the family, which may wear the player's own look: the brightest fish is the player.</summary>
internal sealed class PalerLook : Component
{
    private static readonly Color dimming = new(0.62f, 0.76f, 0.9f);

    /// <summary>While the player fights, all swarm about, and the family looks as if it were farther off in the sea. It keeps its own colours: in blue or grey it was taken for other fish.</summary>
    private static readonly Color inFight = new(0.72f, 0.7f, 0.68f), haze = new(0.004f, 0.012f, 0.016f);

    private Npc npc = null!;
    private StepBack stepBack;

    protected override void OnStart() => npc = SceneObject.Get<Npc>();

    /// <summary>Each new look comes with a material of its own.</summary>
    protected override void OnLateUpdate()
    {
        float now = stepBack.Update(PlayerSpawner.Player is { HasOpponent: true });
        var color = Color.Lerp(dimming, inFight, now);
        if (npc.MeshRenderer.Material is { } worn && worn.Color == color && worn.Rim == haze * now) { return; }
        var skin = npc.MeshRenderer.OwnMaterial;
        // All over the body, and not only along its outline.
        (skin.Color, skin.Rim, skin.RimSharpness) = (color, haze * now, 0);
    }
}
