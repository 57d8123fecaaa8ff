/*
 * Makes the long recordings in parallel, then, only when listening, the game's clips one by one.
 * Both modes render through Master.Ring; listening keeps that result as WAV, while the normal run
 * passes it through Seam.Open and has oggenc encode it, with the WAV as a passing step. The names
 * filter both groups through IsWanted.
 */
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using Shoalkin.Content;
using Shoalkin.Content.Synthesis;
using Shoalkin.Engine;

// Records the music, the sea and the forest into assets/music. With a folder, writes every sound of the game there as WAV instead,
// to be listened to. Names limit it to some: Sounds [--wav FOLDER] [name ...]
string? listen = args is ["--wav", _, ..] ? args[1] : null;
string folder = listen ?? Assets.PathOf("music");
// Skips the option and its folder, so that neither is taken for a name.
string[] names = args[(listen is null ? 0 : 2)..];
Directory.CreateDirectory(folder);

var recordings = Songs.All.Select(song => (song.Name, Play: (Func<Stereo>)song.Perform, Loudness: -23f)).Append(("sea", SeaSound.Listen, -33f)).Append(("forest", ForestSound.Listen, -35f));
// Blocks until all recordings are done, so the clips below start afterwards. Each recording writes
// to a file of its own name, which keeps the parallel runs apart.
Parallel.ForEach(recordings.Where(recording => IsWanted(recording.Name)), new ParallelOptions { MaxDegreeOfParallelism = 3 }, recording =>
{
    short[] ring = Master.Ring(recording.Play(), recording.Loudness);
    string wave = Path.Combine(folder, recording.Name + ".wav");
    if (listen is not null)
    {
        WriteWave(wave, 2, ring);
        return;
    }
    WriteWave(wave, 2, Seam.Open(ring));
    // From Debian's package vorbis-tools.
    using var encoder = Process.Start("oggenc", ["--quiet", "--quality", "3", "--serial", "1", wave]);
    // The encoder reads the WAV while it runs, so the file may be deleted only after it exits.
    encoder.WaitForExit();
    // Comes before the exit code is checked, so a failed encoding leaves no WAV behind either.
    File.Delete(wave);
    if (encoder.ExitCode != 0) { throw new IOException($"oggenc could not write {recording.Name}."); }
});

if (listen is not null)
{
    ForestNoises.Announce();
    foreach (var clip in Sounds.All.Where(clip => IsWanted(clip.Name)))
    {
        WriteWave(Path.Combine(folder, clip.Name + ".wav"), clip.Channels, await clip.Prepare());
    }
}

// An empty list of names means everything is wanted.
bool IsWanted(string name) => names.Length == 0 || names.Contains(name);

static void WriteWave(string path, int channels, short[] samples)
{
    using var writer = new BinaryWriter(File.Create(path));
    writer.Write("RIFF"u8);
    writer.Write(36 + samples.Length * 2);
    writer.Write("WAVEfmt "u8);
    writer.Write(16);
    writer.Write((short)1);
    writer.Write((short)channels);
    writer.Write(Tape.Rate);
    writer.Write(Tape.Rate * channels * 2);
    // Bytes in one frame across the channels: 2 for mono, 4 for stereo.
    writer.Write((short)(channels * 2));
    writer.Write((short)16);
    writer.Write("data"u8);
    // The array holds the samples of all channels together, so its length is not multiplied by
    // channels again.
    writer.Write(samples.Length * 2);
    writer.Write(MemoryMarshal.AsBytes<short>(samples));
}
