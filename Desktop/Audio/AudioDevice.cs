using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Audio;
using Raylib_cs;

namespace PDLX.Desktop.Audio;

/// <summary>The audio output device. It pulls samples on its own thread, so long frames cause no dropouts.</summary>
internal sealed unsafe partial class AudioDevice : IAudioOutput, IDisposable
{
    private const int SampleBits = 32;
    private const int Channels = 2;

    /// <summary>The library plays each side of a centred stream at this share of its volume.</summary>
    private const float CentreLoss = 0.6875f;

    /// <summary>The library hands its callback no context.</summary>
    private static Mixer? playing;

    private readonly Mixer mixer;
    private readonly AudioStream stream;

    private AudioDevice(Mixer mixer)
    {
        this.mixer = mixer;
        stream = Raylib.LoadAudioStream(AudioClip.SampleRate, SampleBits, Channels);
        playing = mixer;
        mixer.Output = this;
        Raylib.SetAudioStreamVolume(stream, 1f / CentreLoss);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Returns null when there is no output device; the game then runs without sound.</summary>
    public static AudioDevice? Open(Mixer mixer)
    {
        SilenceDrivers();
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (Raylib.IsAudioDeviceReady())
            return new AudioDevice(mixer);

        EngineLog.Info("There is no sound device: the game is silent.");
        return null;
    }

    public void Start() => Raylib.ResumeAudioStream(stream);

    public void Stop() => Raylib.PauseAudioStream(stream);

    public void Dispose()
    {
        mixer.Output = null;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        playing = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* samples, uint frames) => playing?.Render(new Span<float>(samples, (int)frames * Channels));

    /// <summary>
    /// Installs an error handler for ALSA, which otherwise writes dozens of lines to the console when it finds no sound card.
    /// </summary>
    private static void SilenceDrivers()
    {
        if (!OperatingSystem.IsLinux())
            return;

        try
        {
            _ = SetAlsaErrorHandler(&IgnoreAlsaError);
        }
        catch (DllNotFoundException)
        {
            // ALSA is not installed.
        }
    }

    /// <summary>The native signature is variadic; the format arguments are ignored.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void IgnoreAlsaError(byte* file, int line, byte* function, int error, byte* text) { }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetAlsaErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);
}
