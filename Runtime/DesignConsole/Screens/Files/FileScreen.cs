/*
 * Presents the details of a single file together with buttons to view, delete, log or copy it. All
 * reading goes through Open, which handles empty files and files that are still being written. The
 * viewing methods pass its stream on to other screens, while LogFile and CopyFile get the complete
 * bytes from ReadBytes and encode them as Base64. Deleting takes a second screen for confirmation,
 * and ends in a fresh listing of the folder.
 */
using System.IO.Compression;
using Lattix.Util.Text;

namespace Lattix.DesignConsole.Screens.Files;

/// <summary>Describes one file, and shows, exports or deletes it.</summary>
internal sealed class FileScreen : DesignConsoleScreen
{
    /// <summary>
    /// A multiple of 4, so no group of Base64 characters is split and each piece can be decoded by
    /// itself, to 6000 bytes when full.
    /// </summary>
    private const int CharactersPerLine = 8000;

    private readonly FileInfo file;
    private readonly bool allowNavigation;

    public FileScreen(FileInfo file, bool allowNavigation)
        : base(PathTitle.TruncateMiddle(file.FullName))
    {
        this.file = file;
        this.allowNavigation = allowNavigation;
        // A FileInfo caches what it has read, and this one may be as old as the listing it came
        // from.
        file.Refresh();
        AddText($"<b>Size</b>: {file.Length}");
        AddText($"<b>Attributes</b>: {file.Attributes}");
        AddText($"<b>Creation Time</b>: {file.CreationTime}");
        AddText($"<b>Last Write Time</b>: {file.LastWriteTime}");
        AddScreenButton("View File", ViewFile);
        if (file.Extension is ".apk" or ".zip" or ".gz")
            AddScreenButton("View Compressed File Contents", ViewCompressedFile);
        AddScreenButton("Delete File", ConfirmDeleteFile);
        AddButton("Log Base64 File", LogFile);
        AddButton("Copy Base64 File to Clipboard", CopyFile);
    }

    private FileContentScreen ViewFile() => new(PathTitle.Below(World.Current.Platform.PersistentDataPath, file.FullName), Open());

    private DesignConsoleScreen ViewCompressedFile()
    {
        // A .gz file holds one compressed stream and can be shown as text. The other types are
        // archives, of which only the entry names are listed, without their folders.
        if (file.Extension == ".gz")
            return new FileContentScreen(WindowTitle, new GZipStream(Open(), CompressionMode.Decompress));

        using var archive = new ZipArchive(Open());
        return new TextScreen(WindowTitle, archive.Entries.Select(static entry => entry.Name));
    }

    private TextScreen ConfirmDeleteFile()
    {
        var question = new TextScreen("Confirm Delete", "Are you sure you want to delete", file.FullName);
        question.AddButton("Delete", click => Delete(click.Displayer));
        question.AddButton("Cancel", static click => click.Displayer.PopScreen());
        return question;
    }

    private void Delete(IDesignConsoleDisplayer displayer)
    {
        // Comes before the screens are left, so if it throws, the question is still open.
        file.Delete();

        // Leave the question, this page and the listing that still shows the file.
        displayer.PopScreen();
        displayer.PopScreen();
        displayer.PopScreen();
        var folder = file.Directory!;
        displayer.PushScreen(new FolderScreen(folder, folder.FullName, allowNavigation));
    }

    private void LogFile()
    {
        var text = Convert.ToBase64String(ReadBytes());
        // A text of 20,000 characters gives pieces starting at 0, 8000 and 16,000, the last with
        // 4000 characters. An empty file gives none, only the end line.
        for (var start = 0; start < text.Length; start += CharactersPerLine)
        {
            Log.D($"Begin index {start} of {file.FullName}");
            Console.WriteLine(text.AsSpan(start, Math.Min(CharactersPerLine, text.Length - start)));
        }

        Log.D($"End {file.FullName}");
    }

    private void CopyFile() => Convert.ToBase64String(ReadBytes()).CopyToClipboard();

    /// <summary>
    /// Copies until the stream ends instead of trusting the length, since a log can grow during the
    /// read.
    /// </summary>
    private byte[] ReadBytes()
    {
        using var source = Open();
        using var copy = new MemoryStream();
        source.CopyTo(copy);
        return copy.ToArray();
    }

    /// <summary>
    /// The caller must close the stream. Throws FileNotFoundException if the file has disappeared,
    /// as Length does after the refresh.
    /// </summary>
    private Stream Open()
    {
        file.Refresh();

        // Pipes and devices have no length either, and opening or reading one may never end.
        if (file.Length == 0)
            return Stream.Null;

        // The game keeps its logs open for writing.
        return file.Open(FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
    }
}
