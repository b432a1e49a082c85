namespace Lattix.Util.Http;

/// <summary>A service could not be reached, or refused the request.</summary>
public sealed class VornickHttpClientException : Exception
{
    public VornickHttpClientException(string message, Exception? cause = null)
        : base(message, cause) { }

    public VornickHttpClientException(long httpStatusCode, string? responseText, string message, Exception? cause = null)
        : base(message, cause)
    {
        HttpStatusCode = httpStatusCode;
        ResponseText = responseText;
    }

    /// <summary>0 when there was no answer.</summary>
    public long HttpStatusCode { get; }

    public string? ResponseText { get; }
}
