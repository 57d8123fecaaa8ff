/*
 * Composes the effects that WolfTalents hands to its talents as templates. Each static property
 * calls Effects.Blow once, when the class is initialised, and keeps the result, so talents that
 * name the same property share one template: LastBite serves both the last bite and the badger's
 * justice. The builders layer ripples, sparks and one sound, mostly in two shared colours.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The wolf's blows that a talent makes special.</summary>
internal static class TalentLooks
{
    /// <summary>
    /// The colours must stand above the templates: static initialisers run from top to bottom, and
    /// a builder run at once would otherwise see default colours.
    /// </summary>
    private static readonly Color dusk = Color.Hex(0xA08CFF);
    private static readonly Color gold = Color.Hex(0xFFD45A);

    public static Template FromHiding { get; } = Effects.Blow("Bite from hiding", static effect =>
    {
        effect.AddRipple(dusk.WithAlpha(0.8f), 1.3f, 0.42f);
        effect.AddSparks(dusk, 7, new Spread(1.5f, 3.5f), new Spread(0.2f, 0.4f));
        effect.AddSound(Sounds.Hits, pitch: 0.8f);
    });

    public static Template CriticalFromHiding { get; } = Effects.Blow("Critical bite from hiding", static effect =>
    {
        // The delay lets the gold ripple start first, though this one is added before it.
        effect.AddRipple(dusk, 2.6f, 0.6f, delay: 0.08f, isOnGround: true);
        effect.AddRipple(gold, 1.8f, 0.45f);
        effect.AddSparks(gold, 10, new Spread(3, 7), new Spread(0.25f, 0.55f));
        effect.AddSound([Sounds.CriticalHit], 0.8f, 0.9f);
    });

    /// <summary>The wolf comes down, and the ground shakes.</summary>
    public static Template Stamp { get; } = Effects.Blow("Stamp", static effect =>
    {
        effect.AddRipple(gold, 6, 0.5f, isOnGround: true);
        effect.AddRipple(Color.White.WithAlpha(0.7f), 3.4f, 0.4f, isOnGround: true);
        effect.AddSparks(gold, 12, new Spread(3, 7), new Spread(0.2f, 0.5f));
        effect.AddSound([Sounds.CriticalHit], pitch: 0.6f);
    });

    /// <summary>The bite at the end of a long run.</summary>
    public static Template Charge { get; } = Effects.Blow("Charge", static effect =>
    {
        effect.AddRipple(gold, 2.4f, 0.4f);
        effect.AddSparks(gold, 12, new Spread(3, 7), new Spread(0.25f, 0.5f));
        effect.AddSound([Sounds.CriticalHit], 0.9f, 0.8f);
    });

    /// <summary>Ends a fight at once.</summary>
    public static Template LastBite { get; } = Effects.Blow("Last bite", static effect =>
    {
        effect.AddRipple(Color.White, 3.2f, 0.6f, delay: 0.1f, isOnGround: true);
        effect.AddRipple(gold, 2, 0.45f);
        effect.AddSparks(Color.White, 14, new Spread(3, 8), new Spread(0.25f, 0.6f));
        effect.AddSound([Sounds.CriticalHit], pitch: 0.7f);
    });
}
