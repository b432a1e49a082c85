using PDLX.SaveData;

namespace PDLX.Session;

/// <summary>Keeps no history of uploaded and raced games.</summary>
internal sealed class SessionGameHistory : IMultiplayerDataManager
{
    public void AddUploadedGameToHistory(string gameId) { }

    public void AddOpponentGameToHistory(string gameId) { }
}
