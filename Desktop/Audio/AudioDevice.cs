using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Audio;
using SDL;
using static SDL.SDL3;

namespace PDLX.Desktop.Audio;

/// <summary>The audio output device. It pulls samples on its own thread, so long frames cause no dropouts.</summary>
internal sealed unsafe partial class AudioDevice : IAudioOutput, IDisposable
{
    private const int Channels = 2;

    private readonly Mixer mixer;
    private readonly SDL_AudioStream* stream;
    private readonly GCHandle self;
    private float[] samples = [];

    private AudioDevice(Mixer mixer)
    {
        this.mixer = mixer;
        self = GCHandle.Alloc(this);
        var format = new SDL_AudioSpec
        {
            format = SDL_AUDIO_F32,
            channels = Channels,
            freq = AudioClip.SampleRate,
        };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(self));
    }

    /// <summary>Returns null when there is no output device; the game then runs without sound.</summary>
    public static AudioDevice? Open(Mixer mixer)
    {
        SilenceDrivers();
        if (SDL_Init(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            var device = new AudioDevice(mixer);
            if (device.stream is not null)
            {
                mixer.Output = device;
                device.Start();
                return device;
            }

            device.Dispose();
        }

        EngineLog.Info("There is no sound device: the game is silent.");
        return null;
    }

    public void Start() => SDL_ResumeAudioStreamDevice(stream);

    public void Stop() => SDL_PauseAudioStreamDevice(stream);

    public void Dispose()
    {
        mixer.Output = null;
        SDL_DestroyAudioStream(stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint device, SDL_AudioStream* stream, int wantedBytes, int totalBytes)
    {
        var self = (AudioDevice)GCHandle.FromIntPtr(device).Target!;
        var count = wantedBytes / sizeof(float);
        if (self.samples.Length < count)
            self.samples = new float[count];
        var span = self.samples.AsSpan(0, count);
        self.mixer.Render(span);
        fixed (float* first = span)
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
