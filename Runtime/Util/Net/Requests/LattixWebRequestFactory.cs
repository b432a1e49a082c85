namespace Lattix.Util.Net.Requests;

public interface ILattixWebRequestFactory
{
    LattixWebRequest Create(string requestUri);
}

/// <summary>Sends every request through the platform's plugin.</summary>
public sealed class LattixWebRequestFactory : ILattixWebRequestFactory
{
    public LattixWebRequest Create(string requestUri) => new AndroidWebRequest(requestUri, new WebRequestPlugin());
}
