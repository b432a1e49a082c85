/*
 * Turns the command line into one immutable record. Parse walks the arguments in pairs of name and
 * value, and a pair that carries a setting gives a copy of the record with one property changed,
 * often after a small parser has checked the value. Unknown names, missing values and bad values
 * end the parsing with a FormatException, which Program shows together with the help text. Program
 * then uses the record to choose between help, services and game, and GameLoop uses it to take a
 * picture.
 */
using System.Globalization;
using Engine.Platform;
using Lattix.Util.Device;
using Lattix.Util.LocalNotifications;
using PDLX.Desktop.Machine;
using PDLX.TestLab;

namespace PDLX.Desktop;

/// <summary>What the command line asks for.</summary>
public sealed record LaunchOptions
{
    /// <summary>
    /// Nothing ties this text to the switch in Parse, so a new option needs an entry in both.
    /// </summary>
    public const string Help = """
        EmberFlats [OPTION VALUE]...

          --environment  the services to talk to: production unless given, or test
          --home         the folder for the game's files; a second one makes a second device
          --serve        runs only the online services, without a window, on this port of this machine
          --services     the address of services that were started with --serve, in place of the game's own
          --scene        starts in this scene and not with the game; in the environment test only
          --show         what the scene shows, where it has a choice: "Emberjack/launch/night" of the cars
          --size         size of the window in pixels
          --picture      saves what the window shows to this file, and ends
          --after        the seconds between the end of all loading and the picture; 3 unless given
          --link         opens a link with a promo code, also in a game that runs already
          --access-code  makes this machine a test device for good
          --notification starts as if the delivered notification with this ID had been clicked
          --scenario     runs a numbered scenario for a test harness, without touching the save game
        """;

    private const string TestEnvironment = "test";
    /// <summary>
    /// Applies to width and height alike, and is itself still allowed.
    /// </summary>
    private const int LargestSide = 16_384;

    public string Environment { get; private init; } = "production";

    public bool WantsHelp { get; private init; }

    /// <summary>Null for the place that the system has for application data.</summary>
    public string? Home { get; private init; }

    /// <summary>0 takes a free port; null plays the game.</summary>
    public int? ServePort { get; private init; }

    /// <summary>Null lets the game run its own services.</summary>
    public Uri? ServicesAddress { get; private init; }

    /// <summary>None starts the game as players see it.</summary>
    public string? Scene { get; private init; }

    /// <summary>None lets the screen decide.</summary>
    public (int Width, int Height)? Size { get; private init; }

    /// <summary>A link of the game's own kind, to open as soon as it runs.</summary>
    public string? Link { get; private init; }

    /// <summary>
    /// Null saves no picture and lets the game run on.
    /// </summary>
    public string? PictureFile { get; private init; }

    /// <summary>
    /// Has an effect only together with PictureFile. Zero or less makes the first loaded frame due.
    /// </summary>
    public double PictureAfterSeconds { get; private init; } = 3.0;

    /// <exception cref="FormatException">The command line makes no sense; the message says why.</exception>
    public static LaunchOptions Parse(IReadOnlyList<string> arguments)
    {
        var options = new LaunchOptions();
        // Steps over name and value together, so a value is never read as a name: in "--scene
        // --help" the scene is called "--help". A repeated option overwrites the earlier one,
        // though each value must pass its check.
        for (var i = 0; i < arguments.Count; i += 2)
        {
            // Comes before the check for a missing value, as help takes none. It returns at once,
            // so whatever follows is not checked, while a mistake in front of it is still
            // reported.
            if (arguments[i] is "--help" or "-h")
                return options with { WantsHelp = true };
            if (i + 1 == arguments.Count)
                throw new FormatException($"'{arguments[i]}' needs a value.");

            var value = arguments[i + 1];
            // The names that return the options unchanged are accepted here only so that they do
            // not count as unknown. Program hands the raw arguments to DesktopPlatform, which
            // offers them as LaunchArguments.
            options = arguments[i] switch
            {
                "--environment" => options with { Environment = ParseEnvironment(value) },
                "--home" => options with { Home = value },
                "--serve" => options with { ServePort = ParsePort(value) },
                "--services" => options with { ServicesAddress = ParseLocalAddress(value) },
                "--scene" => options with { Scene = value },
                "--size" => options with { Size = ParseSize(value) },
                "--picture" => options with { PictureFile = value },
                TestDevice.AccessCodeArgument or TestLabManager.ScenarioArgument or FileNotificationPlugin.OpenArgument or "--show" =>
                    options,
                IPlatform.LinkArgument => options with { Link = ParseLink(value) },
                "--after" => options with { PictureAfterSeconds = ParseSeconds(value) },
                _ => throw new FormatException($"'{arguments[i]}' is unknown."),
            };
        }

        // Checked after the loop, so "--scene" may stand before or after "--environment".
        return options.Scene is null || options.Environment == TestEnvironment
            ? options
            : throw new FormatException($"Scenes open only in the environment '{TestEnvironment}': add '--environment {TestEnvironment}'.");
    }

    /// <summary>
    /// The name becomes part of folder paths in HomeFolder, and only names of folders that ship
    /// with the game pass. The default does not come through here.
    /// </summary>
    private static string ParseEnvironment(string name) =>
        HomeFolder.Environments.Contains(name)
            ? name
            : throw new FormatException($"There is no environment '{name}', but {string.Join(" and ", HomeFolder.Environments)}.");

    /// <summary>
    /// The range of ushort is that of ports: 0 and 65535 pass, -1 and 65536 do not.
    /// </summary>
    private static int ParsePort(string text) =>
        ushort.TryParse(text, out var port) ? port : throw new FormatException($"'{text}' is no port.");

    /// <summary>The services speak plain HTTP, so tokens and passwords must not leave the machine.</summary>
    private static Uri ParseLocalAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address is { Scheme: "http", IsLoopback: true }
            ? address
            : throw new FormatException($"'{text}' is no address on this machine, such as http://127.0.0.1:5100.");

    /// <summary>
    /// LinkInbox puts a received link to the same test, so one that passes here is not dropped by a
    /// running game. The message leaves out the text, which may be very long or hold control
    /// characters.
    /// </summary>
    private static string ParseLink(string text) =>
        LinkInbox.IsLink(text) ? text : throw new FormatException("The link is too long, or holds characters that no link has.");

    /// <summary>
    /// The invariant culture reads "2.5" alike on every machine. NaN and infinity are refused
    /// because the loaded time could never reach them, and the picture would never be taken.
    /// </summary>
    private static double ParseSeconds(string text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out var seconds) && double.IsFinite(seconds)
            ? seconds
            : throw new FormatException($"'{text}' is no number of seconds.");

    private static (int Width, int Height) ParseSize(string text)
    {
        // Exactly two parts are needed, split at a lower-case x: "1280x720" gives (1280, 720),
        // while "1280", "1280x720x2" and "0x720" fail.
        var parts = text.Split('x');
        return
            parts.Length == 2
            && int.TryParse(parts[0], out var width)
            && int.TryParse(parts[1], out var height)
            && Math.Min(width, height) > 0
            && Math.Max(width, height) <= LargestSide
            ? (width, height)
            : throw new FormatException($"'{text}' is no size, such as 1280x720.");
    }
}
