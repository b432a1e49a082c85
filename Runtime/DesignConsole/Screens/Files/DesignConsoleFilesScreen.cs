/*
 * Shows where the game keeps its data and lets a tester browse those folders or try to write to
 * them. The constructor collects the paths and adds all the controls; each browse button creates a
 * FolderScreen when it is pressed. The write tests share one line of text at the bottom, which
 * shows the latest result.
 */
using Lattix.DesignConsole.Controls;
using Lattix.Util.Device;

namespace Lattix.DesignConsole.Screens.Files;

/// <summary>Names the game's folders, opens them, and tests whether they are writable.</summary>
public sealed class DesignConsoleFilesScreen : DesignConsoleScreen
{
    private readonly bool allowNavigation;
    private readonly DesignConsoleTextControl testResults;

    /// <param name="allowNavigation">False lists only the files of each folder.</param>
    public DesignConsoleFilesScreen(bool allowNavigation)
        : base("Files")
    {
        this.allowNavigation = allowNavigation;
        var platform = World.Current.Platform;
        // The base directory ends with a separator. It also serves as the root that titles leave
        // out, so without the trim a subfolder would be titled "sub" here but "/sub" elsewhere.
        var program = Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory);
        var data = ApplicationUtils.PersistentDataPath;

        // A phone's system gives each app a private folder, which also holds its preferences. Here both lie in this one.
        var privateData = platform.PersistentDataPath;

        AddText($"<b>Data Path:</b>\n{program}");
        AddText($"<b>Persistent Data Path:</b>\n{data}");
        AddText($"<b>(Device Reported):</b>\n{platform.PersistentDataPath}");
        AddText($"<b>Streaming Assets Path:</b>\n{platform.ShippedAssetsPath}");
        AddText($"<b>Temporary Cache Path:</b>\n{ApplicationUtils.TemporaryCachePath}");
        AddText($"<b>(Device Reported):</b>\n{platform.TemporaryCachePath}");

        AddBrowseButton("Browse App Data", program);
        AddBrowseButton("Browse Persistent Data", data);
        // GetDirectoryName gives null for the root of a drive, in which case the folder itself is
        // listed.
        AddBrowseButton("Browse Persistent Data Root", Path.GetDirectoryName(data) ?? data);
        AddBrowseButton("Browse Cache", ApplicationUtils.TemporaryCachePath);
        AddBrowseButton("Browse Android App Data", privateData);
        AddBrowseButton("Browse Preferences", privateData);

        AddButton("Test Write Access (persistentDataPath)", () => TestWriteAccess(platform.PersistentDataPath));
        AddButton("Test Write Access (AppUtils)", () => TestWriteAccess(data));
        AddButton("Test Write Access (/data/data)", () => TestWriteAccess(Path.Combine(privateData, "files")));
        // Assigned after the test buttons are added, which works because they read the field only
        // when pressed.
        testResults = AddText("No Test Results");
    }

    public void BrowseDirectory(string path, IDesignConsoleDisplayer displayer) => displayer.PushScreen(CreateListing(path));

    /// <summary>
    /// The listing is created on the press, so a folder that doesn't exist causes no exception
    /// while this page is being built.
    /// </summary>
    private void AddBrowseButton(string title, string path) => AddScreenButton(title, () => CreateListing(path));

    private FolderScreen CreateListing(string path) => new(new DirectoryInfo(path), path, allowNavigation);

    private void TestWriteAccess(string basePath)
    {
        var path = Path.Combine(basePath, "testFile");
        try
        {
            // Creates a missing folder first, so that its absence alone doesn't fail the test. The
            // test file stays behind, and the next test overwrites it.
            Directory.CreateDirectory(basePath);
            File.WriteAllText(path, "Hello, file!");
            testResults.Text = $"Success! Wrote to {path}";
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            testResults.Text = $"Caught exception: {failure}\nWhile writing to path: {path}";
        }
    }
}
