/*
 * Tints the edges of the screen by a phase that OnUpdate drives on and sets back to 0 once the
 * creature is fed or dead; Construct has to supply the player before the first update.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The edges of the screen throb while the player's creature starves.</summary>
public sealed class HungerEdges : Component
{
    private PlayerModel player = null!;
    private Image image = null!;
    private float throb;

    public static void AddTo(SceneObject screen)
    {
        var image = screen.AddImage("Hunger", Theme.ScreenEdges, Color.Clear);
        image.KeepsShape = false;
        image.Rectangle.Fill();
        image.SceneObject.Add(new HungerEdges { image = image });
    }

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnUpdate()
    {
        var health = player.combat.damageTaker;
        bool isStarving = health.IsAlive && player.satiety.IsStarving;
        // The nearer death is, the faster.
        throb = isStarving ? throb + (Time.Delta * (6 - (0.03f * health.CurHealthPerc))) : 0;
        // The bracket runs from 0 to 2, so alpha swings between 0 and 0.5 and starts from nothing.
        // At full health the phase grows by 3 a second, a throb of about 2.1 seconds; close to
        // death by 6, about 1 second.
        image.Color = Theme.Coral.WithAlpha(0.25f * (1 - MathF.Cos(throb)));
    }
}
