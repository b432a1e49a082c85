using System.Collections.Specialized;
using System.Net;

namespace Lattix.Util.Net.Requests;

/// <summary>An answer that has been read completely, so it holds nothing that needs to be released.</summary>
public abstract class LattixWebResponse
{
    public required HttpStatusCode StatusCode { get; init; }

    public required NameValueCollection Headers { get; init; }

    public required byte[] Body { get; init; }

    /// <summary>The request as it was sent. It includes the headers, and so the player's token.</summary>
    public required string FullRequest { get; init; }

    /// <summary>Empty when the exchange itself went well, whatever its status.</summary>
    public abstract string Error { get; }

    public Stream GetResponseStream() => new MemoryStream(Body, writable: false);

    public override string ToString() => $"{(int)StatusCode} {StatusCode}";
}

/// <summary>From the platform's HTTP stack, which throws its failures.</summary>
public sealed class ManagedWebResponse : LattixWebResponse
{
    public override string Error => "";
}

/// <summary>From the platform's plugin, which may report a failure as text.</summary>
public sealed class PluginWebResponse(string error) : LattixWebResponse
{
    public override string Error => error;
}
