using Lattix.Util.Net.Services;
using PDLX.SaveData;
using PDLX.Teams;

namespace PDLX.Session;

/// <summary>A player without a past: a new account, nobody's team mate.</summary>
internal sealed class SessionPlayer : IAuthService, IPlayerManager, ICurrentTeam, IMultiplayerDataManager
{
    private readonly HashSet<string> opponentGames = [];

    public string UserId { get; } = Guid.NewGuid().ToString();

    public string PlayerName { get; set; } = "Player";

    public int Level { get; set; } = 1;

    public AvatarSelection AvatarSelection { get; } = new();

    string? ICurrentTeam.Name => null;

    public void AddOpponentGameToHistory(string gameId) => opponentGames.Add(gameId);
}
