using Engine.Platform;

namespace PDLX.Server.Identity;

/// <summary>Where the services' mails end: as files in a folder. None leaves the machine.</summary>
public sealed class Mailbox(string folder)
{
    /// <summary>Raised on a thread of the server, with the link that the mail asks its reader to open.</summary>
    public event Action<string>? Delivered;

    public string Folder => folder;

    internal void Send(ServiceContext context, string recipient, string subject, string text, string link)
    {
        var path = Path.Combine(Directory.CreateDirectory(folder).FullName, $"{context.Now:yyyyMMdd-HHmmss}-{Guid.NewGuid():N}.eml");
        AtomicFile.WriteText(path, $"To: {recipient}\r\nDate: {context.Now:R}\r\nSubject: {subject}\r\n\r\n{text}\r\n\r\n{link}\r\n");
        context.Db.AfterCommit(() => Delivered?.Invoke(link));
    }
}
