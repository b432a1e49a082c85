using Lattix.Util.Time;

namespace Lattix.Util.Http;

/// <summary>Tells a service who asks.</summary>
public interface IAuthMethod
{
    /// <summary>The headers to add to this request, in their order.</summary>
    IReadOnlyDictionary<string, string> ProcessRequest(ITimeSource timeSource, VornickHttpRequest request);
}
