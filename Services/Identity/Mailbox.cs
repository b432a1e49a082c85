using Engine.Platform;

namespace PDLX.Server.Identity;

/// <summary>Where the services' mails end: as files in a folder. None leaves the machine.</summary>
public sealed class Mailbox(string folder)
{
    /// <summary>Raised on a thread of the server, with the link that the mail asks its reader to open.</summary>
    public event Action<string>? Delivered;

    public string Folder => folder;

    internal void Send(ServiceContext context, string account, string recipient, string subject, string text, string link)
    {
        var name = $"{context.Now:yyyyMMdd-HHmmss}-{Guid.NewGuid().ToString("N")[..8]}-{account}.eml";
        AtomicFile.WriteText(
            Path.Combine(Directory.CreateDirectory(folder).FullName, name),
            $"To: {recipient}\r\nDate: {context.Now:R}\r\nSubject: {subject}\r\n\r\n{text}\r\n\r\n{link}\r\n"
        );
        context.Db.AfterCommit(() => Delivered?.Invoke(link));
    }

    /// <summary>Deletes the mails that were sent for an account, which hold its address.</summary>
    internal void Erase(string account)
    {
        if (!Directory.Exists(folder))
            return;

        foreach (var mail in Directory.GetFiles(folder, $"*-{account}.eml"))
            File.Delete(mail);
    }
}
