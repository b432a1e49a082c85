namespace Lattix.Util.Net.Services;

/// <summary>The error fields that every response of a service can carry.</summary>
public interface IErrorResponse
{
    bool PartialError { get; }

    string Error { get; }

    /// <summary>0 when nothing went wrong.</summary>
    int ErrorCode { get; }
}

/// <summary>The names are those of the answers.</summary>
public class DefaultErrorResponse : IErrorResponse
{
    public bool partialError { get; init; }

    public string error { get; init; } = "";

    public int errorCode { get; init; }

    bool IErrorResponse.PartialError => partialError;

    string IErrorResponse.Error => error;

    int IErrorResponse.ErrorCode => errorCode;
}
