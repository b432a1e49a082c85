/*
 * Keeps support requests as JSON text, and attachments as rows that are first reserved and then
 * filled. Reserve inserts a row without content and hands out its ticket; TryAddFile sets the
 * content only while it is null and the ticket's digest matches, so a ticket works once. HasFile
 * and FindFile go by the content and need no ticket.
 */
using Engine.Json;
using PDLX.Server.Identity;

namespace PDLX.Server.Support;

/// <summary>The support requests and their attachments.</summary>
public sealed class SupportStore(ServiceContext context)
{
    internal const string Schema = """
        CREATE TABLE support_requests (received_at INTEGER NOT NULL, fields TEXT NOT NULL);
        CREATE TABLE support_files (key TEXT PRIMARY KEY, ticket_digest TEXT NOT NULL, content BLOB);
        """;

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<JsonMap> GetRequests() =>
        [
            .. context
                .Db.Query<string>($"SELECT fields FROM support_requests ORDER BY rowid")
                .Select(static fields => JsonText.TryParseMap(fields)!),
        ];

    public void AddRequest(JsonMap request) =>
        context.Db.Execute($"INSERT INTO support_requests VALUES ({context.Now}, {JsonText.Write(request)})");

    /// <returns>The file's key, and the ticket that allows one upload.</returns>
    public (string Key, string Ticket) Reserve(string fileName)
    {
        // The GUID keeps files of the same name apart: "log.txt" becomes 32 hexadecimal digits, a
        // hyphen and "log.txt".
        var key = $"{Guid.NewGuid():N}-{fileName}";
        var ticket = Secrets.Create();
        // Only the digest is stored, so the return value is the one chance to pass the ticket on.
        context.Db.Execute($"INSERT INTO support_files (key, ticket_digest) VALUES ({key}, {Secrets.Digest(ticket)})");
        return (key, ticket);
    }

    /// <returns>False without a valid, unused ticket.</returns>
    public bool TryAddFile(string key, string ticket, byte[] content) =>
        context.Db.Execute(
            $"UPDATE support_files SET content = {content} WHERE key = {key} AND ticket_digest = {Secrets.Digest(ticket)} AND content IS NULL"
        ) > 0;

    /// <summary>
    /// A reserved key is not enough; the upload must have arrived.
    /// </summary>
    public bool HasFile(string key) => context.Db.Exists($"SELECT 1 FROM support_files WHERE key = {key} AND content IS NOT NULL");

    /// <returns>Null when nothing was uploaded under the key.</returns>
    public byte[]? FindFile(string key) => context.Db.Find<byte[]>($"SELECT content FROM support_files WHERE key = {key}");
}
