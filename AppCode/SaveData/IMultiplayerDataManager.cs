namespace PDLX.SaveData;

/// <summary>Remembers which recorded races the player has raced against.</summary>
public interface IMultiplayerDataManager
{
    void AddOpponentGameToHistory(string gameId);
}
