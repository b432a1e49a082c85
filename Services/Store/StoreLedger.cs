namespace PDLX.Server.Store;

/// <param name="Date">Milliseconds since 1970.</param>
/// <param name="IsCanceled">The money was given back.</param>
public sealed record Payment(string TransactionID, string ProductID, long Date, bool IsCanceled);

/// <summary>The payments that one account has made in the store.</summary>
public sealed class StoreLedger(ServiceContext context, string account)
{
    internal const string Schema = """
        CREATE TABLE payments (
            id TEXT PRIMARY KEY,
            account TEXT NOT NULL,
            product TEXT NOT NULL,
            paid_at INTEGER NOT NULL,
            is_canceled INTEGER NOT NULL DEFAULT 0,
            is_confirmed INTEGER NOT NULL DEFAULT 0
        );
        CREATE INDEX payments_by_account ON payments (account);
        """;

    /// <summary>What the game has not delivered yet, the oldest first.</summary>
    public IReadOnlyList<Payment> GetUnconfirmed() =>
        context.Db.Query<Payment>(
            $"SELECT id, product, paid_at, is_canceled FROM payments WHERE account = {account} AND NOT is_confirmed ORDER BY rowid"
        );

    public bool HasPaidFor(string productID) =>
        context.Db.Exists($"SELECT 1 FROM payments WHERE account = {account} AND product = {productID} AND NOT is_canceled");

    public Payment Pay(string productID) =>
        context.Db.Find<Payment>(
            $"""
            INSERT INTO payments (id, account, product, paid_at) VALUES ({Guid.NewGuid().ToString()}, {account}, {productID}, {context.Now})
            RETURNING id, product, paid_at, is_canceled
            """
        )!;

    /// <returns>False when the account has no such payment.</returns>
    public bool Confirm(string transactionID) =>
        context.Db.Execute($"UPDATE payments SET is_confirmed = 1 WHERE account = {account} AND id = {transactionID}") > 0;
}
