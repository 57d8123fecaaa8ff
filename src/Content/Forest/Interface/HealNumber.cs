/*
 * Shows how much the spirits have healed, as a number that rises and fades. AddTo builds one label
 * with its timeline once; OnHealed then only changes the text and plays it. While nothing is shown
 * the label stays in place with an alpha of 0.
 */
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Rises above the wolf when spirits heal much of it at once, as an answered prayer does.</summary>
internal sealed class HealNumber : Component
{
    private const float Seconds = 2.4f;

    /// <summary>Of the whole health. What they heal little by little one sees from the bar.</summary>
    private const float LeastShare = 0.05f;

    private static readonly TextStyle style = Theme.OverWater with { Top = Color.Hex(0xE2FFC8), Bottom = Theme.Kelp };

    private readonly Label number;
    private readonly Timeline rising;

    private HealNumber(Label number, Timeline rising) => (this.number, this.rising) = (number, rising);

    public static void AddTo(SceneObject screen)
    {
        var number = screen.AddText("Healed", 76, style: style);
        (number.Font, number.Wraps) = (Fonts.Bold, false);
        number.SceneObject.AddImage("Leaf", Icons.Leaf).Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(-10, 0), new Vector2(72));
        var group = number.SceneObject.Add(new CanvasGroup { Alpha = 0, BlocksPointers = false });
        // Visible within 0.2 seconds, full until 1.7 and gone at 2.4. Meanwhile it leaps from 40
        // to 90 in 0.3 seconds and drifts on to 150.
        var rising = new Timeline(Seconds) { PlaysWhenEnabled = false }
            .Follow(new Curve((0, 0), (0.2f, 1), (1.7f, 1), (Seconds, 0)), alpha => group.Alpha = alpha)
            .Follow(new Curve((0, 40), (0.3f, 90), (Seconds, 150)), height => number.Rectangle.PinTo(new Vector2(0.5f), new Vector2(0, height), new Vector2(300, 90)));
        number.SceneObject.Add(rising);
        screen.Add(new HealNumber(number, rising));
    }

    protected override void OnCreate() => NatureSpiritsSpell.Healed += OnHealed;

    /// <summary>
    /// The event is static and outlives the screen, so it would go on calling a destroyed
    /// component.
    /// </summary>
    protected override void OnDestroy() => NatureSpiritsSpell.Healed -= OnHealed;

    private void OnHealed(object sender, DamageTaker_Legacy healed, float health)
    {
        // With a health of 200 the least is 10: a heal of 10 shows "+10", one of 9 nothing.
        if (healed is not PlayerDamageTaker_Legacy || health < healed.MaxHealth * LeastShare) { return; }
        number.Text = $"+{health:0}";
        rising.Play();
    }
}
