using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Tells in a title how much harder the player bites with the new level, and how much more it can take.</summary>
internal sealed class GrowthTitle : Component
{
    private (int Bite, int MoreBite, int Health, int MoreHealth) shown;
    private TextParameters values = null!;

    /// <summary>Bite and health before and after.</summary>
    public required Func<(float OldBite, float Bite, float OldHealth, float Health)> Measure { get; init; }

    protected override void OnCreate() => values = SceneObject.Get<TextParameters>();

    /// <summary>Several levels may be gained at once, each with talents to choose from.</summary>
    protected override void OnLateUpdate()
    {
        var now = Measure();
        var (bite, health) = (Round(now.Bite), Round(now.Health));
        var numbers = (bite, bite - Round(now.OldBite), health, health - Round(now.OldHealth));
        if (shown == numbers) { return; }
        shown = numbers;
        values.Set("bite", $"{shown.Bite}");
        values.Set("moreBite", $"{shown.MoreBite}");
        values.Set("health", $"{shown.Health}");
        values.Set("moreHealth", $"{shown.MoreHealth}");
    }

    private static int Round(float value) => (int)MathF.Round(value);
}
