namespace Lattix.Saving.DataStorage;

/// <summary>
/// A player's whole save: metadata, linked identities, game data and transactions. A dataset is converted between object and text
/// when first needed, so a text is a snapshot of that moment. A save game built from the record shares its objects.
/// </summary>
public abstract class MainDataBase<TGameData>
    where TGameData : GameDataBase
{
    private readonly Dataset<Metadata> metadata;
    private readonly Dataset<IdentityData> identity;
    private readonly Dataset<TGameData> game;
    private readonly Dataset<MergedTransactionData> transactions;

    protected MainDataBase(IdentityData identityData, Metadata metadata, TGameData gameData, MergedTransactionData transactionData)
    {
        this.metadata = new(metadata, null);
        identity = new(identityData, null);
        game = new(gameData, null);
        transactions = new(transactionData, null);
    }

    protected MainDataBase(RecordTexts texts)
    {
        metadata = new(null, texts.MetaBytes);
        identity = new(null, texts.IdentityBytes);
        game = new(null, texts.GameBytes);
        transactions = new(null, texts.TransactionBytes);
    }

    public Metadata Metadata => metadata.Value;

    public IdentityData IdentityData => identity.Value;

    public TGameData GameData => game.Value;

    public MergedTransactionData TransactionData => transactions.Value;

    public string? MetaBytes => metadata.Text;

    public string? IdentityBytes => identity.Text;

    public string? GameBytes => game.Text;

    public string? TransactionBytes => transactions.Text;

    public RecordTexts SerializeAll() => new(MetaBytes, IdentityBytes, GameBytes, TransactionBytes);

    /// <summary>The text that a backing stores.</summary>
    public string ToText()
    {
        SaveLog.Write("Saving record");
        var text = SerializeAll().ToJson();
        SaveLog.Write($"Saving {text.Length} bytes");
        return text;
    }

    /// <summary>Hands each dataset's name and text to the action, which may replace the text.</summary>
    public void ForEachDataset(DatasetAction action)
    {
        metadata.Visit("Meta", action);
        identity.Visit("Identity", action);
        game.Visit("Game", action);
        transactions.Visit("Transaction", action);
    }

    /// <summary>Parses the datasets that are still only text.</summary>
    public void DeserializeAll(bool allowInconsistentData)
    {
        metadata.Deserialize(allowInconsistentData);
        identity.Deserialize(allowInconsistentData).Validate();
        transactions.Deserialize(allowInconsistentData);
        game.Deserialize(allowInconsistentData);
    }

    /// <summary>Drops the texts of the datasets that merging changes, so that they are written anew. Game data is never merged.</summary>
    public void ClearBytesForMerge()
    {
        if (!identity.HasValue || !transactions.HasValue)
            throw new InvalidOperationException(
                "Clearing bytes will result in an invalid object without data or bytes for one of identity or transactions"
            );

        identity.DropText();
        transactions.DropText();
    }

    /// <summary>Lets go of the objects shared with a save game; the next access parses copies as they were saved.</summary>
    public void ClearDataForDiff()
    {
        if (!identity.HasText || !game.HasText || !transactions.HasText)
            throw new InvalidOperationException(
                "Clearing data will result in an invalid object without data or bytes for one of identity, game or transactions"
            );

        identity.DropValue();
        game.DropValue();
        transactions.DropValue();
    }

    public bool DataIdenticalExceptMetadata(MainDataBase<TGameData>? other) =>
        other is not null
        && CompareBytes(IdentityBytes, other.IdentityBytes)
        && CompareBytes(GameBytes, other.GameBytes)
        && CompareBytes(TransactionBytes, other.TransactionBytes);

    protected static bool CompareBytes(string? a, string? b) => string.Equals(a, b, StringComparison.Ordinal);
}

/// <summary>Lets the framework build the game's main record type from stored texts.</summary>
public interface IMainData<out TSelf>
    where TSelf : IMainData<TSelf>
{
    static abstract TSelf FromTexts(RecordTexts texts);
}
