using Engine.Json;

namespace Lattix.Saving.DataStorage;

/// <summary>The stored form of a main record: a JSON object with the JSON texts of its four datasets as strings.</summary>
public sealed record RecordTexts(string? MetaBytes, string? IdentityBytes, string? GameBytes, string? TransactionBytes)
{
    private const string MetaKey = "metaBytes";
    private const string IdentityKey = "identityBytes";
    private const string GameKey = "gameBytes";
    private const string TransactionKey = "transactionBytes";

    /// <summary>A ledger alone is not a save.</summary>
    public bool IsBlank =>
        string.IsNullOrWhiteSpace(MetaBytes) && string.IsNullOrWhiteSpace(IdentityBytes) && string.IsNullOrWhiteSpace(GameBytes);

    /// <exception cref="FormatException">The text is not a JSON object.</exception>
    public static RecordTexts Parse(string json)
    {
        var map = JsonText.Parse(json) as JsonMap ?? throw new FormatException("The record is not a JSON object.");
        return new RecordTexts(Member(MetaKey), Member(IdentityKey), Member(GameKey), Member(TransactionKey));

        string? Member(string key) => map.GetValueOrDefault(key) as string;
    }

    public string ToJson() =>
        JsonText.Write(
            new JsonMap
            {
                [MetaKey] = MetaBytes ?? "",
                [IdentityKey] = IdentityBytes ?? "",
                [GameKey] = GameBytes ?? "",
                [TransactionKey] = TransactionBytes ?? "",
            }
        );
}
