using Engine.Platform;

namespace PDLX.Desktop.Machine;

/// <summary>
/// Where one environment keeps its files. Each has folders of its own, so that trying something out never touches the
/// player's progress.
/// </summary>
public sealed class HomeFolder
{
    /// <param name="environment">The name of the folder with the files that ship for it.</param>
    /// <param name="home">Null for the place that the system has for application data.</param>
    /// <exception cref="LaunchException">The folders cannot be created.</exception>
    public HomeFolder(string environment, string? home = null)
    {
        home ??= Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            "EmberFlats"
        );
        ShippedAssetsPath = Path.Combine(EnvironmentsPath, environment);
        DataPath = Create("Data");
        ServicesPath = Create("Services");
        CachePath = Create("Cache");
        PrivateFile.Restrict(DataPath);

        string Create(string name)
        {
            var path = Path.Combine(home, environment, name);
            try
            {
                return Directory.CreateDirectory(path).FullName;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
            {
                throw new LaunchException($"The game cannot create its folder {path}: {failure.Message}");
            }
        }
    }

    /// <summary>The names of the environments that ship with the game.</summary>
    public static IEnumerable<string> Environments =>
        new DirectoryInfo(EnvironmentsPath).GetDirectories().Select(folder => folder.Name).Order();

    public string ShippedAssetsPath { get; }

    /// <summary>The save game, the sign-in and the settings.</summary>
    public string DataPath { get; }

    /// <summary>The state of the services on this machine. The game itself does not know this place.</summary>
    public string ServicesPath { get; }

    public string CachePath { get; }

    private static string EnvironmentsPath => Path.Combine(AppContext.BaseDirectory, "Environments");

    /// <summary>Keeps other programs out of one of the folders until the result is disposed, or this process ends.</summary>
    /// <exception cref="LaunchException">Another program holds the folder, or nobody can write to it.</exception>
    public static IDisposable Lock(string folder) =>
        TryLock(folder)
        ?? throw new LaunchException(
            $"The game is already running with the folder {folder}. Close it, or give this one another with --home."
        );

    /// <exception cref="LaunchException">Nobody can write to the folder.</exception>
    public static bool IsLocked(string folder)
    {
        using var attempt = TryLock(folder);
        return attempt is null;
    }

    private static FileStream? TryLock(string folder)
    {
        var path = $"{folder}.lock";
        try
        {
            return PatientFile.Try(() => new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException refusal) when (PatientFile.IsHeld(refusal))
        {
            return null;
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            throw new LaunchException($"The game cannot write to its folder: {refusal.Message}");
        }
    }
}
