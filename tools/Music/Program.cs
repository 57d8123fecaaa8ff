/*
 * Performs the chosen songs one after another, brings each to 16-bit samples through Master.Ring
 * and writes it as a stereo WAV file, then prints its length and the time it took.
 */
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using Shoalkin.Content.Sounds;

// Plays the game's songs into files. Usage: Music WAV_FOLDER [name ...]
string folder = args[0];
Directory.CreateDirectory(folder);
// With the folder alone every song is made; otherwise names must match exactly, case included, and
// unknown ones are passed over silently.
foreach (var song in Songs.All.Where(song => args.Length == 1 || args.Contains(song.Name)))
{
    var watch = Stopwatch.StartNew();
    short[] samples = Master.Ring(song.Perform(), -20);
    WriteWave(Path.Combine(folder, song.Name + ".wav"), 2, samples);
    Console.WriteLine($"{song.Name}: {song.Frames / (float)Tape.Rate:0.0} s, made in {watch.Elapsed.TotalSeconds:0.0} s");
}

static void WriteWave(string path, int channels, short[] samples)
{
    using var writer = new BinaryWriter(File.Create(path));
    writer.Write("RIFF"u8);
    // Counts the bytes after this field: 36 of header plus two per sample, so 1000 samples give
    // 2036.
    writer.Write(36 + samples.Length * 2);
    writer.Write("WAVEfmt "u8);
    writer.Write(16);
    writer.Write((short)1);
    writer.Write((short)channels);
    writer.Write(Tape.Rate);
    writer.Write(Tape.Rate * channels * 2);
    writer.Write((short)(channels * 2));
    writer.Write((short)16);
    writer.Write("data"u8);
    writer.Write(samples.Length * 2);
    writer.Write(MemoryMarshal.AsBytes<short>(samples));
}
