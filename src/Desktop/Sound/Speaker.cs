using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Shoalkin.Desktop;

/// <summary>Sends what the world plays to the sound device. Without one the game is silent.</summary>
public sealed unsafe class Speaker : IDisposable
{
    // The device asks for samples on a thread of its own, through a function that has no owner.
    private static AudioOutput? output;

    private readonly AudioStream stream;

    public Speaker()
    {
        MuteDriver();
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Warning("There is no sound device: the game is silent.");
            return;
        }
        Audio.ReadFile = SoundFile.Read;
        Audio.Output = output = new AudioOutput();
        stream = Raylib.LoadAudioStream((uint)output.Rate, sampleSize: 32, channels: 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
        // Saving takes long enough for the last sounds to fade.
        Loop.Quitting += () => Pause(true);
    }

    /// <summary>Silence while the game is in the background.</summary>
    public void Pause(bool paused)
    {
        if (output is not null) { output.IsPaused = paused; }
    }

    public void Dispose()
    {
        if (output is null) { return; }
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        Audio.Output = output = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames) => output?.Render(new Span<float>(buffer, (int)frames * 2));

    /// <summary>Looking for a device, ALSA fills the terminal with complaints; our one line in the log says it all.</summary>
    private static void MuteDriver()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out nint alsa)) { return; }
        if (!NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out nint setHandler)) { return; }
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore() { }
}
