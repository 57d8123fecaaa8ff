using Tovik;

namespace Shoalkin.Content;

/// <summary>Tints who wears the player's own coat, and twice as much in fights: the wolf in pure colours is the player. The others keep theirs: in fights blue wolves had turned brown, and red ones grey.</summary>
internal sealed class PalerPack : Component
{
    /// <summary>What is left of its own colours, and the haze over them: a black wolf brightens, and a white one turns the colour of sand, not grey.</summary>
    private static readonly Color dimming = new(1, 0.84f, 0.6f), haze = new(0.007f, 0.006f, 0.005f);

    /// <summary>How quickly it changes, in a second.</summary>
    private const float ChangeRate = 3;

    private FamilyMember member = null!;
    private float strength;

    protected override void OnStart() => member = SceneObject.Get<FamilyMember>();

    /// <summary>Each new look comes with a material of its own.</summary>
    protected override void OnLateUpdate()
    {
        if (PlayerSpawner_Legacy.Player is not { MeshRenderer.Material.Texture: var coat } player) { return; }
        var worn = member.MeshRenderer.Material;
        strength = MathUtils.LerpByExpDecay(strength, player.HasOpponent ? 1 : 0.5f, ChangeRate, Time.Delta);
        // In steps that nobody sees.
        float now = worn.Texture == coat ? MathF.Round(strength * 20) / 20 : 0;
        var color = Color.Lerp(Color.White, dimming, now);
        if (worn.Color == color && worn.Rim == haze * now) { return; }
        var skin = member.MeshRenderer.OwnMaterial;
        // All over the body, and not only along its outline.
        (skin.Color, skin.Rim, skin.RimSharpness) = (color, haze * now, 0);
    }
}
