namespace Shoalkin.Content;

/// <summary>Takes the colours from the pack while it fights, whatever coats all wear: the wolf in full colour is the player.</summary>
internal sealed class PalerPack : Component
{
    /// <summary>What is left of its own colours, and the haze over them: a white wolf darkens, a black one brightens.</summary>
    private static readonly Color dimming = new(0.74f, 0.73f, 0.74f), haze = new(0.012f, 0.011f, 0.01f);

    /// <summary>Of a coat like the player's own, without a fight.</summary>
    private static readonly Color beside = Color.Hex(0xB8B4B4);

    private FamilyMember member = null!;
    private StepBack stepBack;

    protected override void OnStart() => member = SceneObject.Get<FamilyMember>();

    /// <summary>Each new look comes with a material of its own.</summary>
    protected override void OnLateUpdate()
    {
        if (PlayerSpawner_Legacy.Player is not { MeshRenderer.Material.Texture: var coat } player) { return; }
        float now = stepBack.Update(player.HasOpponent);
        var color = Color.Lerp(member.MeshRenderer.Material.Texture == coat ? beside : Color.White, dimming, now);
        if (member.MeshRenderer.Material is { } worn && worn.Color == color && worn.Rim == haze * now) { return; }
        var skin = member.MeshRenderer.OwnMaterial;
        // All over the body, and not only along its outline.
        (skin.Color, skin.Rim, skin.RimSharpness) = (color, haze * now, 0);
    }
}
