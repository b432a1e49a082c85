namespace Lattix.Util.Net.WebSocket;

/// <summary>The error codes of the real-time service.</summary>
public static class LumiskErrorCodes
{
    public const int AuthenticationFailed = 23;
    public const int NeedToReconnect = 52;
    public const int AuthIDNotFound = 202;
}
