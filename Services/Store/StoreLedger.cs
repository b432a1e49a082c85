using Engine.Json;
using Engine.Platform;

namespace PDLX.Server.Store;

/// <summary>
/// The payments of this machine, in the file "payments.json". It may be edited while the game runs: a payment whose "isCanceled" is
/// true was given back.
/// </summary>
public sealed class StoreLedger(string folder)
{
    private const string IsConfirmed = "isConfirmed";

    private readonly Lock gate = new();
    private readonly string path = Path.Combine(Directory.CreateDirectory(folder).FullName, "payments.json");

    /// <summary>What the game has not delivered yet, the oldest first.</summary>
    public IReadOnlyList<JsonMap> GetUnconfirmed(string account)
    {
        lock (gate)
            return [.. Read().Where(payment => IsOf(payment, account) && payment[IsConfirmed] is false)];
    }

    public bool HasPaidFor(string account, string productID)
    {
        lock (gate)
            return Read()
                .Any(payment => IsOf(payment, account) && (string?)payment["productID"] == productID && payment["isCanceled"] is false);
    }

    public JsonMap Pay(string account, string productID)
    {
        var payment = new JsonMap
        {
            ["transactionID"] = Guid.NewGuid().ToString(),
            ["account"] = account,
            ["productID"] = productID,
            ["date"] = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(),
            ["isCanceled"] = false,
            [IsConfirmed] = false,
        };
        lock (gate)
            Write([.. Read(), payment]);
        return payment;
    }

    /// <returns>False when there is no such payment.</returns>
    public bool Confirm(string account, string? transactionID)
    {
        lock (gate)
        {
            var payments = Read();
            if (payments.Find(payment => IsOf(payment, account) && (string?)payment["transactionID"] == transactionID) is not { } found)
                return false;

            found[IsConfirmed] = true;
            Write(payments);
            return true;
        }
    }

    private static bool IsOf(JsonMap payment, string account) => (string?)payment["account"] == account;

    private List<JsonMap> Read() => File.Exists(path) ? [.. ((List<object?>)JsonText.Parse(File.ReadAllText(path))!).Cast<JsonMap>()] : [];

    private void Write(List<JsonMap> payments) => AtomicFile.WriteText(path, JsonText.Write(payments, "  "));
}
