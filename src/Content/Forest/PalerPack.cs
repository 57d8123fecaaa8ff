namespace Shoalkin.Content;

/// <summary>Tints who wears the player's own coat: the wolf in pure colours is the player. The others keep theirs, in fights too: there blue wolves had turned brown, and red ones grey.</summary>
internal sealed class PalerPack : Component
{
    /// <summary>What is left of its own colours, and the haze over them: a black wolf brightens, and a white one turns the colour of sand, not grey.</summary>
    private static readonly Color dimming = new(1, 0.92f, 0.8f), haze = new(0.0035f, 0.003f, 0.0025f);

    private FamilyMember member = null!;

    protected override void OnStart() => member = SceneObject.Get<FamilyMember>();

    /// <summary>Each new look comes with a material of its own.</summary>
    protected override void OnLateUpdate()
    {
        if (PlayerSpawner_Legacy.Player is not { MeshRenderer.Material.Texture: var coat }) { return; }
        var worn = member.MeshRenderer.Material;
        var (color, rim) = worn.Texture == coat ? (dimming, haze) : (Color.White, default);
        if (worn.Color == color && worn.Rim == rim) { return; }
        var skin = member.MeshRenderer.OwnMaterial;
        // All over the body, and not only along its outline.
        (skin.Color, skin.Rim, skin.RimSharpness) = (color, rim, 0);
    }
}
