namespace Engine.Platform;

/// <summary>Keeps the machine's other users from reading files and folders. On Windows those of a user are private by themselves.</summary>
public static class PrivateFile
{
    private const UnixFileMode OwnerFile = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    public static FileStream Create(string path)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = OwnerFile;
        return new FileStream(path, options);
    }

    /// <summary>Takes the rights of others from an existing file or folder.</summary>
    public static void Restrict(string path)
    {
        if (OperatingSystem.IsWindows())
            return;

        try
        {
            File.SetUnixFileMode(path, Directory.Exists(path) ? OwnerFile | UnixFileMode.UserExecute : OwnerFile);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // Some drives know no rights, or the folder is another user's who shares it on purpose.
        }
    }
}
