namespace Engine.Platform;

/// <summary>Decides which addresses the game hands to the system. Anything else could start a program or open a file.</summary>
public static class WebAddress
{
    /// <summary>The normalised address; null unless it is http, https or mailto.</summary>
    public static string? Check(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeMailto)
            ? uri.AbsoluteUri
            : null;
}
