namespace PDLX.Server.Routing;

/// <summary>One endpoint of a service. It demands a valid token unless it says otherwise.</summary>
public sealed class ServiceRoute
{
    private const int UsualBodyBytes = 512 * 1024;

    internal ServiceRoute(string method, string endpoint)
    {
        Method = method;
        Pattern = endpoint.StartsWith('/') ? endpoint : $"/{{app}}/{endpoint}";
    }

    internal string Method { get; }

    internal string Pattern { get; }

    internal bool NeedsToken { get; private set; } = true;

    internal bool IsForBrowsers { get; private set; }

    internal int MaxBodyBytes { get; private set; } = UsualBodyBytes;

    internal Func<ServiceRequest, object?>? Handler { get; private set; }

    public ServiceRoute AllowAnonymous()
    {
        NeedsToken = false;
        return this;
    }

    /// <summary>Makes it a page that the browsers of this machine can open, without a token.</summary>
    public ServiceRoute AllowBrowsers()
    {
        IsForBrowsers = true;
        return AllowAnonymous();
    }

    /// <summary>Takes larger or only smaller bodies than usual. The limit also holds for what is unpacked.</summary>
    public ServiceRoute LimitBody(int bytes)
    {
        MaxBodyBytes = bytes;
        return this;
    }

    /// <param name="handler">Its result is sent as JSON, unless it is an <see cref="IResult"/>. Everybody else waits while it runs.</param>
    public void Handle<T>(Func<ServiceRequest, T> handler) => Handler = request => handler(request);

    /// <summary>Answers with an empty object.</summary>
    public void Handle(Action<ServiceRequest> handler) =>
        Handler = request =>
        {
            handler(request);
            return null;
        };
}
