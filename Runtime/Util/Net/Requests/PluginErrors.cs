using System.Net;
using Engine.Json;
using Lattix.Util.Collections;

namespace Lattix.Util.Net.Requests;

/// <summary>The classes of failure that the plugin reports, and the web errors they stand for.</summary>
internal static class PluginErrors
{
    public const string SocketTimeout = "java.net.SocketTimeoutException";
    public const string Connect = "java.net.ConnectException";
    public const string Socket = "java.net.SocketException";
    public const string SslHandshake = "javax.net.ssl.SSLHandshakeException";
    public const string UnknownHost = "java.net.UnknownHostException";
    public const string Protocol = "java.net.ProtocolException";

    private static readonly Dictionary<string, (string DefaultMessage, WebExceptionStatus Status)> Known = new()
    {
        ["java.net.NoRouteToHostException"] = ("No route to host", WebExceptionStatus.ConnectFailure),
        [SocketTimeout] = ("Native connection timeout", WebExceptionStatus.Timeout),
        [Connect] = ("Failed to connect to the server", WebExceptionStatus.ConnectFailure),
        [Socket] = ("Socket error occurred", WebExceptionStatus.ConnectFailure),
        [SslHandshake] = ("SSL handshake failed", WebExceptionStatus.SecureChannelFailure),
        ["javax.net.ssl.SSLException"] = ("SSL error occurred", WebExceptionStatus.SecureChannelFailure),
        [UnknownHost] = ("Unable to resolve host", WebExceptionStatus.NameResolutionFailure),
        ["java.io.InterruptedIOException"] = ("Operation interrupted", WebExceptionStatus.ConnectionClosed),
        [Protocol] = ("Protocol error", WebExceptionStatus.ProtocolError),
    };

    /// <param name="isOverdue">The exchange has outlived its time-out, so a broken socket is the result of giving it up.</param>
    /// <returns>Null when the response names no known class.</returns>
    public static WebException? GetExceptionIfError(JsonMap response, bool isOverdue)
    {
        var errorClass = response.GetStringValue(PluginJson.ErrorClassKey) ?? "";
        if (errorClass == Socket && isOverdue)
            return new WebException("Native connection failed to time out in time", WebExceptionStatus.Timeout);

        return Known.TryGetValue(errorClass, out var error)
            ? new WebException(response.GetStringValue(PluginJson.ErrorKey) ?? error.DefaultMessage, error.Status)
            : null;
    }
}
