namespace PDLX.SaveData;

/// <summary>Remembers which of the player's races were handed in, and which recorded ones he has raced against.</summary>
public interface IMultiplayerDataManager
{
    void AddUploadedGameToHistory(string gameId);

    void AddOpponentGameToHistory(string gameId);
}
