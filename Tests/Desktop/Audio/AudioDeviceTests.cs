/*
 * Tests AudioDevice against a PulseAudio process that the test starts, kills and freezes itself.
 * The server listens on a socket in a temporary folder, and PULSE_SERVER has to point there before
 * a device is made. StartServer and EndServer share the process field, and Dispose ends whatever
 * server is left before it deletes the folder. The second test runs with no server at all and
 * watches only the window's events.
 */
using System.Diagnostics;
using Engine.Audio;
using PDLX.Desktop.Audio;
using SDL;

namespace Tests.Desktop.Audio;

/// <summary>Plays on a sound server of its own, which no loudspeaker hears.</summary>
[Collection(WindowFixture.Collection)]
public sealed class AudioDeviceTests(WindowFixture fixture) : IDisposable
{
    /// <summary>
    /// Waiting for the output may take this long; closing beside a hanging server may take half of
    /// it.
    /// </summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(30);

    private readonly DirectoryInfo home = Directory.CreateTempSubdirectory();
    private Process? server;

    public void Dispose()
    {
        EndServer();
        home.Delete(recursive: true);
    }

    [Fact]
    public void The_game_sounds_again_after_the_sound_server_was_restarted_and_closes_while_it_hangs() =>
        fixture.Run(window =>
        {
            NativeEnvironment.Set("PULSE_SERVER", $"unix:{home}/socket");

            // While the server starts, ALSA would be found in its place.
            SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "pulseaudio,dummy");
            var mixer = new Mixer();
            StartServer();
            using var device = new AudioDevice(mixer);
            Expect(hasOutput: true);

            // A busy processor may leave the mixer waiting for that long.
            Assert.InRange(ReadBufferMilliseconds(), 30, 50);

            EndServer();
            // The loss must be noticed first; otherwise the next wait could be met by the output
            // of the killed server.
            Expect(hasOutput: false);
            StartServer();
            Expect(hasOutput: true);

            // A stopped process keeps its socket open but answers nothing, which differs from a
            // server that is gone.
            Process.Start("sh", ["-c", $"kill -STOP {server!.Id}"]).WaitForExit();
            var closing = Stopwatch.StartNew();
            // The using declaration disposes the device once more at the end, so Dispose has to
            // bear a second call.
            device.Dispose();
            Assert.InRange(closing.Elapsed, TimeSpan.Zero, LongestWait / 2);
            EndServer();

            void Expect(bool hasOutput)
            {
                // The window's events are read between the looks, so the wait does not hold up the
                // event queue.
                for (var watch = Stopwatch.StartNew(); mixer.HasOutput != hasOutput; window.ReadEvents([]))
                    Assert.True(watch.Elapsed < LongestWait, $"HasOutput never became {hasOutput}.");
            }
        });

    [Fact]
    public void Looking_for_a_sound_server_in_vain_does_not_disturb_the_events_of_the_window() =>
        fixture.Run(window =>
        {
            NativeEnvironment.Set("PULSE_SERVER", $"unix:{home}/nothing");
            SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);
            // Twenty devices live for about 100 ms each while events are read, which gives a
            // disturbance many chances to show.
            for (var looks = 0; looks < 20; looks++)
            {
                using var device = new AudioDevice(new Mixer());
                for (var watch = Stopwatch.StartNew(); watch.ElapsedMilliseconds < 100; )
                    window.ReadEvents([]);
            }
        });

    private static unsafe int ReadBufferMilliseconds()
    {
        using var outputs = SDL3.SDL_GetAudioPlaybackDevices();
        SDL_AudioSpec format;
        int frames;
        Assert.True(SDL3.SDL_GetAudioDeviceFormat(outputs![0], &format, &frames));
        // Frames become whole milliseconds, rounded down: 2048 frames at 48000 Hz give 42.
        return frames * 1000 / format.freq;
    }

    private void StartServer()
    {
        string[] options =
        [
            "-n",
            "--daemonize=no",
            "--use-pid-file=no",
            "--exit-idle-time=-1",
            "--load=module-null-sink",
            $"--load=module-native-protocol-unix auth-anonymous=1 socket={home}/socket",
        ];
        var start = new ProcessStartInfo("pulseaudio", options)
        {
            RedirectStandardError = true,
            Environment = { ["HOME"] = home.FullName, ["XDG_RUNTIME_DIR"] = home.FullName },
        };
        try
        {
            server = Process.Start(start)!;
            server.BeginErrorReadLine();
        }
        catch (System.ComponentModel.Win32Exception)
        {
            // Process.Start throws this when the program cannot be started, and the test is then
            // skipped instead of failed.
            Assert.Skip("There is no sound server: install PulseAudio to run this test.");
        }
    }

    private void EndServer()
    {
        server?.Kill();
        server?.WaitForExit();
        server?.Dispose();
        server = null;
        // A killed server cannot remove its socket, and a leftover file could hinder the next
        // start. Deleting a file that is not there does nothing.
        File.Delete($"{home}/socket");
    }
}
