using Engine.Rendering.Materials;

namespace Lattix.GameServices;

/// <summary>One row of a platform leaderboard. Its avatar loads on demand.</summary>
public sealed class GameServicesLeaderboardScore(SocialScore score, SocialUser user) : IDisposable
{
    private Texture? avatar;
    private Action<Texture?>? waitingForAvatar;

    public long Value => score.Value;

    public int Rank => score.Rank;

    public string DisplayRank => $"{Rank}";

    public string DisplayName => user.Name;

    public string PlayerID => score.UserID;

    /// <summary>The text that was submitted with the score, if any.</summary>
    public string? Metadata => score.Tag;

    public void GetAvatar(Action<Texture?> callback)
    {
        if (avatar is not null)
        {
            callback(avatar);
            return;
        }

        if (waitingForAvatar is null)
            GameServices.LoadAvatar(PlayerID, OnAvatarLoaded);
        waitingForAvatar += callback;
    }

    public void Dispose() => avatar = null;

    private void OnAvatarLoaded(Texture? loaded)
    {
        avatar = loaded;
        var waiting = waitingForAvatar;
        waitingForAvatar = null;
        waiting?.Invoke(loaded);
    }
}
