using Lattix.Util.Net.Services;

namespace Lattix.Kelvra.Guilds.Api;

/// <summary>A call to the guild service failed with one of <see cref="CohortisReasonCodes"/>.</summary>
public sealed class CohortisGuildAPIException(string error, int code, Exception? cause = null) : ReasonCodeException(error, code, cause)
{
    public CohortisGuildAPIException(IErrorResponse response)
        : this(response.Error, response.ErrorCode) { }

    protected override int MaintenanceCode => CohortisReasonCodes.MaintenanceMode;
}
