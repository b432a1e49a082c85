using Lattix.Util.Net.Services.CloudSave;

namespace PDLX.Server.Saves;

/// <param name="Data">Only sent when the client does not have it.</param>
internal sealed record DocumentAnswer(string Status, string Version, string? Data = null);

/// <summary>
/// Texts that clients replace under optimistic locking: an upload names the version that it is based on, and only succeeds while
/// that is the latest. Earlier versions are remembered by their IDs, to recognise repeated uploads and clients that are ahead.
/// </summary>
/// <param name="shelf">Keeps the documents of different services apart.</param>
internal sealed class VersionedDocuments(ServiceContext context, string shelf)
{
    public const string Schema = """
        CREATE TABLE IF NOT EXISTS documents (
            shelf TEXT NOT NULL, name TEXT NOT NULL, version TEXT NOT NULL, data TEXT NOT NULL, PRIMARY KEY (shelf, name));
        CREATE TABLE IF NOT EXISTS document_versions (
            shelf TEXT NOT NULL, name TEXT NOT NULL, number INTEGER NOT NULL, version TEXT NOT NULL, commit_id TEXT,
            PRIMARY KEY (shelf, name, number));
        """;

    private const int RememberedVersions = 2000;
    private const int LongestID = 200;

    public DocumentAnswer Fetch(string name, string? knownVersion)
    {
        var latest = RequireLatest(name);
        if (latest.Version == knownVersion)
            return new DocumentAnswer(SaveStatus.SameData, latest.Version);

        // A version that was never issued here means that this database is an older copy. The client must decide what to keep.
        var isAncestor =
            knownVersion is null
            || context.Db.Exists($"SELECT 1 FROM document_versions WHERE shelf = {shelf} AND name = {name} AND version = {knownVersion}");
        return new DocumentAnswer(isAncestor ? SaveStatus.NewDataVersion : SaveStatus.DataMismatched, latest.Version, latest.Data);
    }

    public DocumentAnswer Upload(string name, string data, string? baseVersion, string? commitID)
    {
        if (name.Length > LongestID || commitID?.Length > LongestID)
            throw RefusalException.Invalid($"Names and commit IDs have at most {LongestID} characters.");

        if (FindCommit(name, commitID) is { } repeated)
            return repeated;
        if (FindLatest(name) is { } latest && latest.Version != baseVersion)
            return new DocumentAnswer(SaveStatus.DataMismatched, latest.Version, latest.Data);

        var version = Guid.NewGuid().ToString("N");
        var number =
            1 + context.Db.Find<long>($"SELECT coalesce(max(number), 0) FROM document_versions WHERE shelf = {shelf} AND name = {name}");
        context.Db.Execute($"REPLACE INTO documents VALUES ({shelf}, {name}, {version}, {data})");
        context.Db.Execute($"INSERT INTO document_versions VALUES ({shelf}, {name}, {number}, {version}, {commitID})");
        context.Db.Execute(
            $"DELETE FROM document_versions WHERE shelf = {shelf} AND name = {name} AND number <= {number - RememberedVersions}"
        );
        return new DocumentAnswer(SaveStatus.DataSaved, version);
    }

    /// <summary>What became of an upload whose answer the client never received.</summary>
    public DocumentAnswer GetOutcome(string name, string? baseVersion, string? commitID)
    {
        if (FindCommit(name, commitID) is { } landed)
            return landed;

        var latest = RequireLatest(name);
        return latest.Version == baseVersion
            ? new DocumentAnswer(SaveStatus.SameData, latest.Version)
            : new DocumentAnswer(SaveStatus.DataMismatched, latest.Version, latest.Data);
    }

    public void Delete(string name)
    {
        context.Db.Execute($"DELETE FROM documents WHERE shelf = {shelf} AND name = {name}");
        context.Db.Execute($"DELETE FROM document_versions WHERE shelf = {shelf} AND name = {name}");
    }

    private DocumentAnswer? FindCommit(string name, string? commitID) =>
        context.Db.Find<string>($"SELECT version FROM document_versions WHERE shelf = {shelf} AND name = {name} AND commit_id = {commitID}")
            is { } version
            ? new DocumentAnswer(SaveStatus.DataSaved, version)
            : null;

    private Document? FindLatest(string name) =>
        context.Db.Find<Document>($"SELECT version, data FROM documents WHERE shelf = {shelf} AND name = {name}");

    private Document RequireLatest(string name) =>
        FindLatest(name) ?? throw new RefusalException(SaveErrorCodes.SaveNotFound, "There is no save.");

    private sealed record Document(string Version, string Data);
}
