using System.IO;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Shoalkin.Desktop;

/// <summary>Reads the recorded sounds and music among the game's assets.</summary>
public static unsafe class SoundFile
{
    /// <summary>All samples of an ogg file, those of both ears in turn for two channels.</summary>
    public static short[] Read(string path)
    {
        var wave = Raylib.LoadWave(path);
        if (!Raylib.IsWaveValid(wave)) { throw new FileNotFoundException("This sound cannot be read.", path); }
        try
        {
            Raylib.WaveFormat(ref wave, (int)wave.SampleRate, 16, (int)wave.Channels);
            return new Span<short>(wave.Data, (int)(wave.SampleCount * wave.Channels)).ToArray();
        }
        finally
        {
            Raylib.UnloadWave(wave);
        }
    }
}
