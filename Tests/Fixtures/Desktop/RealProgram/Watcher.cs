using System.IO.Pipes;
using System.Text.Json;
using Engine.UI.Graphics;
using PDLX.Gameplay.Race;
using Tests.Play;

namespace Tests.Desktop.RealProgram;

/// <summary>
/// The test's eyes inside the real program. It reports each frame and holds the game until the test has moved the mouse, so the
/// test plays the same on a busy machine. It gives the game no input, and writes the logged errors to the standard error stream.
/// </summary>
public sealed class Watcher(World world, Stream pipe)
{
    public const string PipeVariable = "WATCHER_PIPE";

    /// <summary>However long a picture takes, the game moves on by no more than this.</summary>
    private const double LongestFrameSeconds = 1.0 / 20.0;

    private readonly Finger finger = new(world);
    private readonly HeadlessDriver driver = new();

    public static void Attach()
    {
        var pipe = new NamedPipeClientStream(Environment.GetEnvironmentVariable(PipeVariable)!);
        pipe.Connect();
        EngineLog.Written += static line =>
        {
            if (line.IsError)
                Console.Error.WriteLine($"{line.Text}\n{line.StackTrace}");
        };
        Task.Run(() =>
        {
            SpinWait.SpinUntil(static () => World.IsRunning);
            World.Current.MainThread.Post(_ => new Watcher(World.Current, pipe).Begin(), null);
        });
    }

    private void Begin()
    {
        world.Clock.LongestFrameSeconds = LongestFrameSeconds;
        world.PicturePrepares += Report;
    }

    private void Report()
    {
        try
        {
            pipe.Write([.. JsonSerializer.SerializeToUtf8Bytes(Look()), (byte)'\n']);
            pipe.ReadByte();
        }
        catch (IOException)
        {
            // The test has ended.
            world.RequestQuit();
        }
    }

    private Sight Look() =>
        new()
        {
            Controls =
            [
                .. from found in ReachableControl.FindAll(world)
                let texts = TextsOf(found.Control.SceneObject.GetComponentsInChildren<Label>())
                select new SeenControl([found.Control.Name, .. texts], ToMouse(found.Place)),
            ],
            Texts = [.. TextsOf(world.Scenes.FindAll<Label>())],
            Driver = Drive(),
        };

    private Mouse? Drive()
    {
        if (world.Scenes.Find<RacingGameManager>() is not { PlayerHumanCar: not null } race)
            return null;

        driver.Act(race, finger);
        return ToMouse(finger.Place) with { IsPressed = finger.IsPressed };
    }

    private Mouse ToMouse(Vector2 place) => new((int)place.X, world.Platform.Screen.Height - (int)place.Y);

    private static IEnumerable<string> TextsOf(IEnumerable<Label> labels) =>
        labels
            .Where(static label => label is { IsActiveAndEnabled: true, Text.Length: > 0 })
            .Select(static label => label.Layout.ShownText);
}
