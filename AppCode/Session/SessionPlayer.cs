using Lattix.Util.Net.Services;
using PDLX.SaveData;
using PDLX.Teams;

namespace PDLX.Session;

/// <summary>A player without a past: a new account, nobody's team mate.</summary>
internal sealed class SessionPlayer : EmptyAuthService, IPlayerManager, ICurrentTeam, IMultiplayerDataManager
{
    private readonly List<string> uploadedGames = [];
    private readonly List<string> opponentGames = [];

    public override string Token => UserId;

    public override string UserId { get; } = Guid.NewGuid().ToString();

    public string PlayerName { get; set; } = "Player";

    public int Level { get; set; } = 1;

    public AvatarSelection AvatarSelection { get; } = new();

    string? ICurrentTeam.Name => null;

    /// <summary>The IDs of the races that were handed in.</summary>
    public IReadOnlyList<string> UploadedGames => uploadedGames;

    public void AddUploadedGameToHistory(string gameId) => uploadedGames.Add(gameId);

    public void AddOpponentGameToHistory(string gameId) => opponentGames.Add(gameId);
}
