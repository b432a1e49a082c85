using Lattix.Util.Text;

namespace PDLX.Server.Routing;

/// <summary>Ends a request with an error answer and rolls its transaction back.</summary>
/// <param name="errorCode">The service's own reason, which the game acts on; 0 for none.</param>
public sealed class RefusalException(int errorCode, string message, int status = StatusCodes.Status400BadRequest)
    : Exception(message.MaxSubstring(LongestMessage))
{
    /// <summary>A message can quote what the client sent, and goes into the log and the answer.</summary>
    private const int LongestMessage = 300;

    public int ErrorCode { get; } = errorCode;

    public int Status { get; } = status;

    /// <summary>Input that no correct client sends.</summary>
    public static RefusalException Invalid(string message) => new(0, message);

    /// <summary>The game answers this by refreshing its token and trying once more.</summary>
    public static RefusalException Unauthorized(string message) => new(0, message, StatusCodes.Status401Unauthorized);

    public static RefusalException Forbidden(string message) => new(0, message, StatusCodes.Status403Forbidden);

    public static RefusalException NotFound(string message) => new(0, message, StatusCodes.Status404NotFound);
}
