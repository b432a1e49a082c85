namespace Lattix.DesignConsole.Screens.Files;

/// <summary>Shortens paths for window titles.</summary>
public static class PathTitle
{
    private const int MaxLength = 45;

    /// <summary>Keeps the last two parts, and as many of the first as fit.</summary>
    public static string TruncateMiddle(string path)
    {
        if (path.Length <= MaxLength)
            return path;

        var tail = Path.Join(Path.GetFileName(Path.GetDirectoryName(path)), Path.GetFileName(path));
        var head = tail.Length > MaxLength ? null : Path.GetDirectoryName(path[..(MaxLength - tail.Length)]);
        return Path.Join(head, "...", tail).Replace(Path.DirectorySeparatorChar, '/');
    }

    /// <summary>Leaves the root out where the path lies inside it.</summary>
    public static string Below(string root, string path) =>
        TruncateMiddle(path.StartsWith(root, StringComparison.Ordinal) ? path[root.Length..] : path);
}
