namespace Lattix.DesignConsole.Screens.Files;

/// <summary>Lists one folder in the order of the file system.</summary>
internal sealed class FolderScreen : DesignConsoleScreen
{
    /// <param name="root">The part of the path that the title leaves out.</param>
    public FolderScreen(DirectoryInfo folder, string root, bool allowNavigation)
        : base(PathTitle.Below(root, folder.FullName))
    {
        if (!folder.Exists)
        {
            AddText($"Could not find '{folder.FullName}'.");
            return;
        }

        if (allowNavigation)
        {
            if (folder.Parent is { } parent)
                AddScreenButton("..", () => new FolderScreen(parent, "", allowNavigation));
            foreach (var child in folder.GetDirectories())
                AddScreenButton(child.Name, () => new FolderScreen(child, root, allowNavigation));
        }

        foreach (var file in folder.GetFiles())
            AddScreenButton($"     <b>{file.Name}</b> - {file.Length}b", () => new FileScreen(file, allowNavigation));

        if (GetControls().Count == 0)
            AddText("<i>Directory is empty</i>");
    }
}
