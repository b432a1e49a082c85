/*
 * Binds the shared save record to this game's data, built either from the parts of a live game or,
 * through FromTexts, from stored texts.
 */
using Lattix.Saving.DataStorage;

namespace PDLX.SaveData;

/// <summary>The game's main save record.</summary>
public sealed class MainData : MainDataBase<GameData>, IMainData<MainData>
{
    public MainData(IdentityData identityData, Metadata metadata, GameData gameData, MergedTransactionData transactionData)
        : base(identityData, metadata, gameData, transactionData) { }

    private MainData(RecordTexts texts)
        : base(texts) { }

    public static MainData FromTexts(RecordTexts texts) => new(texts);
}
