using Engine.Web;

namespace Lattix.Util.Http.Legacy;

/// <summary>A request of the <see cref="LegacyVornickHttpClient"/> got no answer, or a status of 400 or above.</summary>
public sealed class VornickClientException(string message, Exception cause, WebTransfer? webRequest = null) : Exception(message, cause)
{
    public WebTransfer? WebRequest { get; } = webRequest;
}
