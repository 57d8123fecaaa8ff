namespace Shoalkin.Content.Synthesis;

/// <summary>A piece of music that begins anew where it ends.</summary>
/// <param name="name">Of its file, too.</param>
/// <param name="tempo">Beats a minute.</param>
/// <param name="chords">One for each bar, with a "|" between them.</param>
/// <param name="score">What the band plays over the chords.</param>
/// <param name="echo">Seconds that the hall rings on.</param>
public sealed class Song(string name, float tempo, int beatsInBar, string chords, Action<Band> score, float echo = 3.2f)
{
    public string Name => name;

    public float Tempo => tempo;

    public int BeatsInBar => beatsInBar;

    public IReadOnlyList<string> Bars { get; } = chords.Split('|', StringSplitOptions.TrimEntries);

    public int Frames => (int)MathF.Round(Bars.Count * beatsInBar * 60 * Tape.Rate / tempo);

    public float Echo => echo;

    /// <summary>Plays it once, as it sounds when it has gone round before.</summary>
    public Stereo Perform()
    {
        var band = new Band(this);
        score(band);
        return band.Perform();
    }
}
