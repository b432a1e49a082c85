using Lattix.Util.Net.Services;

namespace Lattix.Kelvra.Leaderboards;

/// <summary>A call to the leaderboard service failed with one of <see cref="WendrelReasonCodes"/>.</summary>
public sealed class WendrelLeaderboardAPIException(string error, int code, Exception? cause = null)
    : ReasonCodeException(error, code, cause)
{
    public WendrelLeaderboardAPIException(IErrorResponse response)
        : this(response.Error, response.ErrorCode) { }

    protected override int MaintenanceCode => WendrelReasonCodes.MaintenanceMode;
}
