using Lattix.DesignConsole;
using PDLX.AsyncMultiplayer;

namespace PDLX.DesignConsole.Multiplayer;

/// <summary>Lists the races stored on this device, and chooses which of them may be raced against.</summary>
internal sealed class LocalBackingScreen : CheatScreen
{
    protected override void Build()
    {
        AddScreenButton("Select Games To Play Against", CreateReplaySelectionScreen);
        AddSpace();
        AddButton("Refresh", Rebuild);
        AddSpace();

        var files = GetLocalFiles();
        if (files.Length == 0)
            AddText("no local files found");
        foreach (var path in files)
            AddScreenButton(Path.GetFileName(path), () => new LocalFileScreen(path));
    }

    private static string[] GetLocalFiles() =>
        LocalAsyncMultiplayerAPIServiceBacking.GetGameDir() is var folder && Directory.Exists(folder)
            ? Directory.GetFiles(folder, "*.json")
            : [];

    /// <summary>Until this is first opened every file counts; from then on only those that are ticked.</summary>
    private DesignConsoleScreen CreateReplaySelectionScreen()
    {
        var chosen = Constants.ValidLocalAsyncReplays ??= [];
        var screen = new DesignConsoleScreen();
        foreach (var path in GetLocalFiles())
            screen.AddToggle(Path.GetFileName(path), () => chosen.Contains(path), isChosen => Choose(path, isChosen));
        return screen;

        void Choose(string path, bool isChosen)
        {
            chosen.Remove(path);
            if (isChosen)
                chosen.Add(path);
        }
    }
}
