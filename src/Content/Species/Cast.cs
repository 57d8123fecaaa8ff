namespace Shoalkin.Content;

/// <summary>Everybody who lives in the sea.</summary>
[OutlivesWorld]
public static class Cast
{
    public static IReadOnlyList<Species> Heroes { get; } =
    [
        Content.Heroes.Garibaldi, Content.Heroes.Anthias, Content.Heroes.Mandarin, Content.Heroes.Lionfish,
        Content.Heroes.Leopardshark, Content.Heroes.Sailfish, Content.Heroes.Dragonfish,
    ];

    public static IReadOnlyList<Species> Wild { get; } =
    [
        WildKinds.Bannerfish, WildKinds.Turtle, WildKinds.Stingray, WildKinds.Barracuda, WildKinds.Moray, WildKinds.Shark,
    ];

    public static IReadOnlyList<Species> All { get; } = [.. Heroes, .. Wild];
}
