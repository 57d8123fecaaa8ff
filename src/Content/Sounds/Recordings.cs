using Shoalkin.Content.Synthesis;

namespace Shoalkin.Content;

/// <summary>
/// Music and the sounds of the sea and the forest: made from their scores by tools/Sounds, because that takes longer than a player would
/// wait, and read from assets/music. All of them loop.
/// </summary>
[OutlivesWorld]
public static class Recordings
{
    public static readonly AudioClip Sea = Read("sea", Tape.LengthOf(SeaSound.Seconds));

    public static readonly AudioClip Forest = Read("forest", Tape.LengthOf(ForestSound.Seconds));

    public static readonly AudioClip Dawn = Read(Songs.Dawn);
    public static readonly AudioClip Shelf = Read(Songs.Shelf);
    public static readonly AudioClip Drift = Read(Songs.Drift);
    public static readonly AudioClip Kelp = Read(Songs.Kelp);
    public static readonly AudioClip Teeth = Read(Songs.Teeth);
    public static readonly AudioClip Undertow = Read(Songs.Undertow);
    public static readonly AudioClip Lullaby = Read(Songs.Lullaby);

    public static readonly AudioClip Glade = Read(ForestSongs.Glade);
    public static readonly AudioClip Elders = Read(ForestSongs.Elders);
    public static readonly AudioClip Hunt = Read(ForestSongs.Hunt);

    public static IReadOnlyList<AudioClip> All => [Sea, Dawn, Shelf, Drift, Kelp, Teeth, Undertow, Lullaby, Forest, Glade, Elders, Hunt];

    private static AudioClip Read(Song song) => Read(song.Name, song.Frames);

    private static AudioClip Read(string name, int frames) =>
        new(name, Tape.Rate, 2, frames, () => Seam.Close(Audio.ReadFile(Assets.PathOf($"music/{name}.ogg")), frames));
}
