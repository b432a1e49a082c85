using System.Globalization;
using Microsoft.Data.Sqlite;

namespace PDLX.Server.Storage;

/// <summary>
/// Reads and writes the database. Every value in an interpolated statement is bound as a parameter, never pasted into the text:
/// <c>Query&lt;Car&gt;($"SELECT id, name FROM cars WHERE owner = {player}")</c>. <see cref="ColumnValue"/> says how values are stored.
/// </summary>
public sealed class Transaction
{
    private const string Savepoint = "attempt";

    private readonly SqliteTransaction transaction;
    private readonly List<Action> afterCommit = [];

    internal Transaction(SqliteTransaction transaction) => this.transaction = transaction;

    /// <returns>The number of rows that were changed.</returns>
    public int Execute(FormattableString statement)
    {
        using var command = CreateCommand(statement);
        return command.ExecuteNonQuery();
    }

    /// <typeparam name="T">The type of the only column, or a record or tuple whose constructor takes the columns in their order.</typeparam>
    public List<T> Query<T>(FormattableString statement)
    {
        using var command = CreateCommand(statement);
        using var reader = command.ExecuteReader();
        var readRow = CreateRowReader<T>(reader.FieldCount);
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(readRow(reader));
        return rows;
    }

    /// <summary>The first row; the type's default when there is none.</summary>
    /// <inheritdoc cref="Query" path="/typeparam"/>
    public T? Find<T>(FormattableString statement) => Query<T>(statement).FirstOrDefault();

    public bool Exists(FormattableString statement) => Query<object>(statement).Count > 0;

    /// <summary>Runs once the changes are permanent, and never if they are rolled back.</summary>
    public void AfterCommit(Action action) => afterCommit.Add(action);

    internal void ExecuteScript(string script)
    {
        using var command = new SqliteCommand(script, transaction.Connection, transaction);
        command.ExecuteNonQuery();
    }

    /// <summary>Runs a step whose failure undoes only its own changes.</summary>
    /// <returns>Its failure, or null.</returns>
    internal Exception? Attempt(Action step)
    {
        var actionCount = afterCommit.Count;
        Exception? failure = null;
        transaction.Save(Savepoint);
        try
        {
            step();
        }
        catch (Exception caught) when (!Database.IsDamage(caught))
        {
            failure = caught;
            transaction.Rollback(Savepoint);
            afterCommit.RemoveRange(actionCount, afterCommit.Count - actionCount);
        }

        transaction.Release(Savepoint);
        return failure;
    }

    internal void Commit()
    {
        transaction.Commit();
        afterCommit.ForEach(static action => action());
    }

    private static Func<SqliteDataReader, T> CreateRowReader<T>(int columnCount)
    {
        if (columnCount == 1 || typeof(T) == typeof(object))
            return static reader => (T)ColumnValue.Read(reader.GetValue(0), typeof(T))!;

        var constructor =
            Array.Find(typeof(T).GetConstructors(), candidate => candidate.GetParameters().Length == columnCount)
            ?? throw new InvalidOperationException($"{typeof(T).Name} has no constructor for {columnCount} columns.");
        var columns = constructor.GetParameters();
        return reader =>
            (T)
                constructor.Invoke(
                    Array.ConvertAll(columns, column => ColumnValue.Read(reader.GetValue(column.Position), column.ParameterType))
                );
    }

    private SqliteCommand CreateCommand(FormattableString statement)
    {
        var names = Enumerable.Range(0, statement.ArgumentCount).Select(static index => $"@p{index}").ToArray();
        var command = new SqliteCommand(
            string.Format(CultureInfo.InvariantCulture, statement.Format, names),
            transaction.Connection,
            transaction
        );
        foreach (var (name, value) in names.Zip(statement.GetArguments()))
            command.Parameters.AddWithValue(name, ColumnValue.Write(value));
        return command;
    }
}
