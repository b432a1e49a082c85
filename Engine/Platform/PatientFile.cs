using System.Diagnostics;

namespace Engine.Platform;

/// <summary>
/// Handles files that another program may hold open, such as a virus scanner or a backup. What that refuses is tried again for half a
/// second.
/// </summary>
public static class PatientFile
{
    private static readonly TimeSpan LongestHold = TimeSpan.FromSeconds(0.5);
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(20);

    /// <summary>The systems' error codes: a sharing violation on Windows, and a lock on Linux and macOS.</summary>
    private static readonly int[] HeldCodes = [unchecked((int)0x80070020), 11, 35];

    /// <summary>A full disk and one that cannot be written, on Windows and elsewhere.</summary>
    private static readonly int[] LastingCodes = [unchecked((int)0x80070070), unchecked((int)0x80070013), 28, 30];

    public static string ReadText(string path) => Try(() => File.ReadAllText(path));

    public static byte[] ReadBytes(string path) => Try(() => File.ReadAllBytes(path));

    public static void Delete(string path) => Try(() => File.Delete(path));

    /// <summary>Replaces a file that already has the new name.</summary>
    public static void Move(string path, string newPath) => Try(() => File.Move(path, newPath, overwrite: true));

    public static void Try(Action access) =>
        Try(() =>
        {
            access();
            return true;
        });

    public static T Try<T>(Func<T> access)
    {
        var started = Stopwatch.GetTimestamp();
        while (true)
        {
            try
            {
                return access();
            }
            catch (Exception refusal) when (MayPass(refusal) && Stopwatch.GetElapsedTime(started) < LongestHold)
            {
                Thread.Sleep(Pause);
            }
        }
    }

    /// <summary>Whether a file could not be opened because another program has it open.</summary>
    public static bool IsHeld(IOException refusal) => HeldCodes.Contains(refusal.HResult);

    /// <summary>Windows reports some held files as lacking rights. Elsewhere rights, like a missing file, do not change by themselves.</summary>
    private static bool MayPass(Exception refusal) =>
        refusal is UnauthorizedAccessException
            ? OperatingSystem.IsWindows()
            : refusal is IOException and not (FileNotFoundException or DirectoryNotFoundException or PathTooLongException)
                && !LastingCodes.Contains(refusal.HResult);
}
