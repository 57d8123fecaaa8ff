using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>The edges of the screen turn red when the player's creature is hurt, and throb while it starves.</summary>
public sealed class DangerEdges : Component
{
    /// <summary>How red a loss of the whole health would be.</summary>
    private const float painPerHealth = 4;

    private static readonly Color blood = Color.Hex(0xC41818);

    private static readonly Sprite edges = new(
        "danger edges",
        new Vector2(192, 108),
        new SpriteLayer(Shape.Box(new Rect(-40, -40, 272, 188), 0) - Shape.Box(new Rect(4, 4, 184, 100), 40), Color.White) { Softness = 34 });

    private PlayerModel player = null!;
    private Image image = null!;
    private float health;
    private float pain;
    private float throb;

    public static void AddTo(SceneObject screen)
    {
        var image = screen.AddImage("Danger", edges, Color.Clear);
        image.KeepsShape = false;
        image.Rectangle.Fill();
        image.SceneObject.Add(new DangerEdges { image = image });
    }

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnUpdate()
    {
        float now = player.combat.damageTaker.CurHealthPerc / 100;
        pain = MathUtils.LerpByExpDecay(pain, 0, 2, Time.Delta) + (MathF.Max(health - now, 0) * painPerHealth);
        health = now;

        bool isAlive = player.combat.damageTaker.CurLifeState == EntityLifeState.Active;
        // The nearer death is, the faster.
        throb = isAlive && player.satiety.IsStarving ? throb + (Time.Delta * (6 - (3 * now))) : 0;
        image.Color = blood.WithAlpha(Math.Clamp(MathF.Max(pain, 0.25f * (1 - MathF.Cos(throb))), 0, 0.75f));
    }
}
