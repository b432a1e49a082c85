using Engine.Text;

namespace Lattix.DesignConsole.Screens.Files;

/// <summary>Lists one folder in the order of the file system.</summary>
internal sealed class FolderScreen : DesignConsoleScreen
{
    /// <param name="root">The part of the path that the title leaves out.</param>
    /// <exception cref="DirectoryNotFoundException">There is no such folder.</exception>
    public FolderScreen(DirectoryInfo folder, string root, bool allowNavigation)
        : base(PathTitle.Below(root, folder.FullName))
    {
        if (allowNavigation)
        {
            if (folder.Parent is { } parent)
                AddScreenButton("..", () => new FolderScreen(parent, "", allowNavigation));
            foreach (var child in folder.GetDirectories())
                AddScreenButton(Markup.Escape(child.Name), () => new FolderScreen(child, root, allowNavigation));
        }

        foreach (var file in folder.GetFiles())
            AddScreenButton($"     <b>{Markup.Escape(file.Name)}</b> - {file.Length}b", () => new FileScreen(file, allowNavigation));

        if (GetControls().Count == 0)
            AddText("<i>Directory is empty</i>");
    }
}
