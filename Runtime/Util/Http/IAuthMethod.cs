using Lattix.Util.Time;

namespace Lattix.Util.Http;

/// <summary>Adds authentication to a request.</summary>
public interface IAuthMethod
{
    /// <summary>The headers to add to this request, in their order.</summary>
    IReadOnlyDictionary<string, string> ProcessRequest(ITimeSource timeSource, VornickHttpRequest request);
}
