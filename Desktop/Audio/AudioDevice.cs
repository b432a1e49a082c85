using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Audio;
using SDL;
using static SDL.SDL3;

namespace PDLX.Desktop.Audio;

/// <summary>
/// Plays the mix on the system's default output device, and on the next one when that device goes. A thread of its own opens and closes
/// it, because a sound server that hangs keeps its callers waiting. Create and dispose this on the window's thread.
/// </summary>
public sealed unsafe partial class AudioDevice : IDisposable
{
    private const int Channels = 2;

    /// <summary>43 ms. With the library's own size, half of it, the sound has holes while other programs keep the processor busy.</summary>
    private const string BufferFrames = "2048";

    /// <summary>
    /// Plays nothing, and always starts. If no driver did, the library would clean up at once, on the wrong thread.
    /// </summary>
    private const string Silence = "dummy";

    private static readonly TimeSpan TimeBetweenLooks = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan LongestClosing = TimeSpan.FromSeconds(2);

    private readonly Mixer mixer;
    private readonly ManualResetEventSlim isClosing = new();
    private readonly Thread thread;
    private float[] samples = [];

    public AudioDevice(Mixer mixer)
    {
        this.mixer = mixer;
        thread = new Thread(Run) { Name = "Sound device", IsBackground = true };
        thread.Start();
    }

    public void Dispose()
    {
        isClosing.Set();
        for (var watch = Stopwatch.StartNew(); !thread.Join(millisecondsTimeout: 5) && watch.Elapsed < LongestClosing; )
            SDL_PumpEvents();
    }

    private void Run()
    {
        SilenceDrivers();
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, BufferFrames);
        if (OperatingSystem.IsLinux() && SDL_GetHint(SDL_HINT_AUDIO_DRIVER) is null)
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, $"pulseaudio,pipewire,alsa,{Silence}");
        var self = GCHandle.ToIntPtr(GCHandle.Alloc(this));
        do
        {
            if (!SDL_Init(SDL_InitFlags.SDL_INIT_AUDIO))
                continue;

            Play(self);
            if (isClosing.IsSet)
                return;

            // Only a new start finds a restarted sound server. The window's events use what ends here, so it ends on their thread.
            SDL_RunOnMainThread(&End, 0, wait_complete: true);
        } while (!isClosing.Wait(TimeBetweenLooks));
    }

    /// <summary>Returns when there is no device, or no longer one.</summary>
    private void Play(nint self)
    {
        if (SDL_GetCurrentAudioDriver() == Silence)
            return;

        var format = new SDL_AudioSpec
        {
            format = SDL_AUDIO_F32,
            channels = Channels,
            freq = AudioClip.SampleRate,
        };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, self);
        if (stream is null)
            return;

        // A sound server that has gone comes back. ALSA, the next best, would reach it through a plug-in that crashes when it goes again.
        if (SDL_GetCurrentAudioDriver() is { } driver and not "alsa")
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, $"{driver},{Silence}");
        mixer.HasOutput = true;
        SDL_ResumeAudioStreamDevice(stream);
        while (HasDevice() && !isClosing.Wait(TimeBetweenLooks)) { }
        mixer.HasOutput = false;
        SDL_DestroyAudioStream(stream);
    }

    private static bool HasDevice()
    {
        using var devices = SDL_GetAudioPlaybackDevices();
        return devices is { Count: > 0 };
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void End(nint nothing) => SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint device, SDL_AudioStream* stream, int wantedBytes, int totalBytes)
    {
        var self = (AudioDevice)GCHandle.FromIntPtr(device).Target!;
        var count = wantedBytes / sizeof(float);
        if (self.samples.Length < count)
            self.samples = new float[count];
        self.mixer.Render(self.samples.AsSpan(0, count));
        fixed (float* first = self.samples)
            SDL_PutAudioStreamData(stream, (nint)first, wantedBytes);
    }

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
