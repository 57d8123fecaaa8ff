namespace Shoalkin.Content;

/// <summary>Takes some of the colour from the family, which may wear the player's own look: the brightest fish is the player.</summary>
internal sealed class PalerLook : Component
{
    private static readonly Color dimming = new(0.62f, 0.76f, 0.9f);

    private Npc npc = null!;

    protected override void OnStart() => npc = SceneObject.Get<Npc>();

    /// <summary>Each new look comes with a material of its own.</summary>
    protected override void OnLateUpdate()
    {
        if (npc.MeshRenderer.Material.Color != dimming) { npc.MeshRenderer.OwnMaterial.Color = dimming; }
    }
}
