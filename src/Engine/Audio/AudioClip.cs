using System.Threading.Tasks;

namespace Shoalkin.Engine;

/// <summary>
/// A sound to play. Its length is known from the beginning; the samples may be made or read in the background when
/// somebody first wants to hear it.
/// </summary>
[OutlivesWorld]
public sealed class AudioClip
{
    private readonly Func<short[]> make;
    private Task<short[]>? making;
    private bool isFaultTold;

    /// <param name="frames">Number of samples for each ear.</param>
    /// <param name="make">Gives the samples, those of both ears in turn for two channels. Runs on another thread.</param>
    public AudioClip(string name, int rate, int channels, int frames, Func<short[]> make)
    {
        (Name, Rate, Channels, Frames, LoopEnd) = (name, rate, channels, frames, frames);
        this.make = make;
    }

    public AudioClip(string name, int rate, int channels, short[] samples) : this(name, rate, channels, samples.Length / channels, () => samples)
    {
        making = Task.FromResult(samples);
    }

    public string Name { get; }

    /// <summary>Samples a second for each ear.</summary>
    public int Rate { get; }

    public int Channels { get; }

    public int Frames { get; }

    /// <summary>In seconds.</summary>
    public float Length => Frames / (float)Rate;

    /// <summary>Where a looping source goes on after <see cref="LoopEnd"/>, in frames.</summary>
    public int LoopStart { get; init; }

    public int LoopEnd { get; init; }

    /// <summary>Makes the samples now, so that the first play is not late.</summary>
    public Task<short[]> Prepare() => making ??= BackgroundThreads.Run(make);

    /// <summary>Null as long as the samples are being made.</summary>
    internal short[]? Samples
    {
        get
        {
            var task = Prepare();
            if (task.IsCompletedSuccessfully) { return task.Result; }
            if (task.IsFaulted && !isFaultTold)
            {
                isFaultTold = true;
                Log.Exception(task.Exception.InnerException!, $"Sound \"{Name}\"");
            }
            return null;
        }
    }
}
