using System.Linq;
using System.Threading.Tasks;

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

    public static IReadOnlyList<Species> Wild { get; } = [.. WildLife.Kinds.Select(static kind => kind.Species)];

    /// <summary>In the order of their kinds, of which some may have none.</summary>
    public static IReadOnlyList<Species> Champions { get; } = [.. Wild.Select(Content.Champions.Of).Except(Wild)];

    /// <summary>Makes all bodies, skins and portraits in the background, so that none comes late when it is first seen.</summary>
    public static Task Prepare() => BackgroundThreads.Run(static () =>
    {
        ParallelWork.ForEachInBackground(All, static species => Looks.Of(species).Material.Texture!.Prepare());
        // These have time.
        Portrait.Prepare(All);
    });

    public static IReadOnlyList<Species> All { get; } = [.. Heroes, .. Wild, .. Champions];
}
