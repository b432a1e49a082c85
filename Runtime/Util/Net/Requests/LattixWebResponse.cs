using System.Collections.Specialized;
using System.Net;

namespace Lattix.Util.Net.Requests;

/// <summary>An answer that has been read completely, so it holds nothing that needs to be released.</summary>
/// <param name="Error">Empty when the exchange itself went well, whatever its status.</param>
/// <param name="FullRequest">The request as it was sent. It includes the headers, and so the player's token.</param>
public sealed record LattixWebResponse(
    HttpStatusCode StatusCode,
    NameValueCollection Headers,
    byte[] Body,
    string Error,
    string FullRequest
)
{
    public Stream GetResponseStream() => new MemoryStream(Body, writable: false);

    public override string ToString() => $"{(int)StatusCode} {StatusCode}";
}
