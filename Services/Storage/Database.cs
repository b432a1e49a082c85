using Engine.Platform;
using Microsoft.Data.Sqlite;
using PDLX.Server.Hosting;

namespace PDLX.Server.Storage;

/// <summary>The SQLite database of all services. Transactions run one at a time; a damaged file is set aside and replaced.</summary>
/// <param name="prepare">Brings the schema up to date whenever the file has been opened.</param>
internal sealed class Database(string path, TimeProvider time, ServerLog log, Action<Transaction> prepare) : IDisposable
{
    private const int CorruptError = 11;
    private const int NotADatabaseError = 26;

    private static readonly string[] FileSuffixes = ["", "-wal", "-shm"];

    private readonly SemaphoreSlim turn = new(1, 1);
    private SqliteConnection? connection;
    private bool isDisposed;

    public static bool IsDamage(Exception failure) => failure is SqliteException { SqliteErrorCode: CorruptError or NotADatabaseError };

    /// <summary>Commits when the work returns, and rolls back when it throws.</summary>
    public async Task<T> RunAsync<T>(Func<Transaction, Task<T>> work)
    {
        await turn.WaitAsync();
        try
        {
            ObjectDisposedException.ThrowIf(isDisposed, this);
            using var sqlite = (connection ??= OpenOrReplace()).BeginTransaction();
            var transaction = new Transaction(sqlite);
            var result = await work(transaction);
            transaction.Commit();
            return result;
        }
        catch (Exception failure) when (IsDamage(failure))
        {
            SetAside(failure);
            throw;
        }
        finally
        {
            turn.Release();
        }
    }

    public void Dispose()
    {
        turn.Wait();
        isDisposed = true;
        connection?.Dispose();
        turn.Release();
    }

    private SqliteConnection OpenOrReplace()
    {
        try
        {
            return Open();
        }
        catch (Exception failure) when (IsDamage(failure))
        {
            SetAside(failure);
            return Open();
        }
    }

    private SqliteConnection Open()
    {
        // SQLite gives the files beside the database the same rights as the database.
        if (!File.Exists(path))
            PrivateFile.Create(path).Dispose();
        foreach (var suffix in FileSuffixes.Where(suffix => File.Exists(path + suffix)))
            PrivateFile.Restrict(path + suffix);

        var opened = new SqliteConnection(
            new SqliteConnectionStringBuilder
            {
                DataSource = path,
                Pooling = false,
                ForeignKeys = true,
            }.ToString()
        );
        try
        {
            opened.Open();
            using (var setUp = new SqliteCommand("PRAGMA synchronous = normal; PRAGMA journal_mode = wal", opened))
                setUp.ExecuteNonQuery();

            using var sqlite = opened.BeginTransaction();
            var transaction = new Transaction(sqlite);
            if (transaction.Find<string>($"PRAGMA quick_check(1)") is not "ok" and var finding)
                throw new SqliteException(finding, CorruptError);

            prepare(transaction);
            transaction.Commit();
            return opened;
        }
        catch
        {
            opened.Dispose();
            throw;
        }
    }

    private void SetAside(Exception damage)
    {
        connection?.Dispose();
        connection = null;

        var aside = $"{path}.{time.GetUtcNow():yyyyMMdd-HHmmss}-{Guid.NewGuid().ToString("N")[..4]}.damaged";
        foreach (var suffix in FileSuffixes.Where(suffix => File.Exists(path + suffix)))
            File.Move(path + suffix, aside + suffix);
        log.Write($"The database is damaged and was moved to {aside}: {damage.Message}");
    }
}
