namespace Lattix.Util.Net.Services.Update;

/// <summary>Knows whether there is a newer version of the game, and whether the player may be asked to update now.</summary>
public interface IUpdateManagerSource
{
    event Action<UpdateMessage>? NewUpdateReceived;

    bool IsForcedUpdate { get; }

    /// <summary>Null without an update.</summary>
    string? VersionToUpdateTo { get; }

    bool ShownUpdatePromptThisSession { get; set; }

    /// <param name="reason">Why not, for the log.</param>
    bool CanShowUpdatePrompt(bool atPreferredLocationInApp, [NotNullWhen(false)] out string? reason);
}

/// <param name="Version">As in "1.2.3".</param>
/// <param name="OtherMessagesStopped">The service sends nothing else any more, so a forced prompt need not wait for a good moment.</param>
public sealed record UpdateMessage(string Version, bool Forced, bool OtherMessagesStopped = false);
