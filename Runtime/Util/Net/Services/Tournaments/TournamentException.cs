using System.Text.RegularExpressions;

namespace Lattix.Util.Net.Services.Tournaments;

/// <summary>A refusal of the tournament service. The message ends with the service's own explanation.</summary>
public class TournamentException(string tournamentID, string message) : Exception(message)
{
    public string TournamentID { get; } = tournamentID;
}

public sealed class TournamentNotFoundException(string id, string? error) : TournamentException(id, $"Tournament {id} not found. {error}");

public sealed class GuildNotFoundException(string id, string? guildID, string? error)
    : TournamentException(id, $"Guild {guildID} could not be found to register to tournament {id}. {error}");

public sealed class GuildNotInTournamentException(string id, string? guildID, string? error)
    : TournamentException(id, $"Guild {guildID} is not in tournament {id}. {error}");

public sealed class NotAllowedToParticipateException(string id, string? error)
    : TournamentException(id, $"Not allowed to participate in tournament {id}. {error}");

public sealed class TournamentNotStartedException(string id, string? error)
    : TournamentException(id, $"Tournament {id} has not started. {error}");

public sealed class TournamentNotActiveException(string id, string? error)
    : TournamentException(id, $"Tournament {id} is not active. {error}");

public sealed class GuildAlreadyRegisteredException(string id, string? guildID, string? error)
    : TournamentException(id, $"Guild {guildID} has already been registered to tournament {id}. {error}");

public sealed class TournamentUserNotFoundException(string id, string? error)
    : TournamentException(id, $"User not found in tournament {id}. {error}");

public sealed class TournamentNotInRegistrationWindowException(string id, string? error)
    : TournamentException(id, $"Tournament {id} registration window is not open. {error}");

public sealed class TournamentRunInvalidTokenException(string id, string? token, string? error)
    : TournamentException(id, $"Invalid token for tournament {id}: {token}. {error}");

public sealed class UserNotInValidGuildException(string id, string? error)
    : TournamentException(id, $"User is not in valid guild for {id}. {error}");

public sealed class NoPermissionTournamentException(string id, string? error)
    : TournamentException(id, $"Insufficient permission to perform action for tournament {id}. {error}");

public sealed class TournamentNoSocialIdentityException(string id)
    : TournamentException(id, $"No social identity registered for local user for tournament {id}");

public sealed class TournamentScoreInvalidException(string id, string? score, string? error)
    : TournamentException(id, $"Score {score} is invalid on tournament {id}. {error}")
{
    public string? Score { get; } = score;
}

/// <param name="type">What was too big.</param>
public sealed class TournamentDataTooBigException(string id, long bytes, string type, string? error)
    : TournamentException(id, $"{type} too big ({bytes} bytes) on tournament {id}. {error}")
{
    public long Bytes { get; } = bytes;
}

public sealed partial class TournamentBannedUserException(string id, string? error) : TournamentException(id, error ?? "")
{
    /// <summary>Null when the explanation names no date.</summary>
    public string? UnbanDateTime { get; } = BanPattern.Match(error ?? "") is { Success: true } ban ? ban.Groups[1].Value : null;

    [GeneratedRegex("User is banned until (.+)")]
    private static partial Regex BanPattern { get; }
}

public sealed partial class TournamentRunInvalidStateException : TournamentException
{
    public TournamentRunInvalidStateException(string id, string? error)
        : base(id, $"Current run for {id} is not in a valid state. {error}")
    {
        if (StatePattern.Match(error ?? "") is not { Success: true } run)
            return;

        RunID = run.Groups[1].Value;
        CurrentState = Array.Find(Enum.GetValues<TournamentRunServerState>(), state => state.ToString() == run.Groups[2].Value);
    }

    public enum TournamentRunServerState
    {
        Unknown = 0,
        Active = 1,
        Paused = 2,
        Submitted = 3,
        Canceled = 4,
    }

    /// <summary>Null when the explanation names no run.</summary>
    public string? RunID { get; }

    public TournamentRunServerState CurrentState { get; }

    [GeneratedRegex("'Tournament run (.+) in invalid state: (.+)'")]
    private static partial Regex StatePattern { get; }
}
