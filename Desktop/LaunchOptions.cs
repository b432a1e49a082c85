using System.Globalization;
using Engine.Platform;
using Lattix.Util.Device;
using PDLX.TestLab;

namespace PDLX.Desktop;

/// <summary>What the command line asks for.</summary>
public sealed record LaunchOptions
{
    public const string Help = """
        EmberFlats [--environment NAME] [--scene NAME [--show WISH]] [--size WIDTHxHEIGHT] [--picture FILE.png [--after SECONDS]] [--link ADDRESS] [--access-code CODE] [--scenario NUMBER]

          --environment  the services to talk to: production unless given, or test
          --scene        starts in this scene and not with the game; in the environment test only
          --show         what the scene shows, where it has a choice: "Emberjack/launch/night" of the cars
          --size         size of the window in pixels
          --picture      saves what the window shows after some seconds (3 unless given), and ends
          --link         opens a link of the game's own kind, such as one with a promo code
          --access-code  makes this machine a test device for good
          --scenario     runs a numbered scenario for a test harness, without touching the save game
        """;

    private const string TestEnvironment = "test";

    public string Environment { get; private init; } = "production";

    /// <summary>None starts the game as players see it.</summary>
    public string? Scene { get; private init; }

    /// <summary>None lets the screen decide.</summary>
    public (int Width, int Height)? Size { get; private init; }

    public string? PictureFile { get; private init; }

    public double PictureAfterSeconds { get; private init; } = 3.0;

    /// <exception cref="FormatException">The command line makes no sense; the message says why.</exception>
    public static LaunchOptions Parse(IReadOnlyList<string> arguments)
    {
        var options = new LaunchOptions();
        for (var i = 0; i < arguments.Count; i += 2)
        {
            if (i + 1 == arguments.Count)
                throw new FormatException($"'{arguments[i]}' needs a value.");

            var value = arguments[i + 1];
            options = arguments[i] switch
            {
                "--environment" => options with { Environment = value },
                "--scene" => options with { Scene = value },
                "--size" => options with { Size = ParseSize(value) },
                "--picture" => options with { PictureFile = value },
                TestDevice.AccessCodeArgument or IPlatform.LinkArgument or TestLabManager.ScenarioArgument or "--show" => options,
                "--after" => options with { PictureAfterSeconds = double.Parse(value, CultureInfo.InvariantCulture) },
                _ => throw new FormatException($"'{arguments[i]}' is unknown."),
            };
        }

        return options.Scene is null || options.Environment == TestEnvironment
            ? options
            : throw new FormatException($"Scenes open only in the environment '{TestEnvironment}': add '--environment {TestEnvironment}'.");
    }

    private static (int Width, int Height) ParseSize(string text)
    {
        var parts = text.Split('x');
        return parts.Length == 2 && int.TryParse(parts[0], out var width) && int.TryParse(parts[1], out var height)
            ? (width, height)
            : throw new FormatException($"'{text}' is no size.");
    }
}
