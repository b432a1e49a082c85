namespace PDLX.Server.Routing;

/// <summary>One endpoint of a service. It demands a valid token unless it says otherwise.</summary>
public sealed class ServiceRoute
{
    internal ServiceRoute(string method, string endpoint)
    {
        Method = method;
        Pattern = endpoint.StartsWith('/') ? endpoint : $"/{{app}}/{endpoint}";
    }

    internal string Method { get; }

    internal string Pattern { get; }

    internal bool NeedsToken { get; private set; } = true;

    internal bool IsForBrowsers { get; private set; }

    internal Func<ServiceRequest, Task<object?>>? Handler { get; private set; }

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

    /// <param name="handler">Its result is sent as JSON, unless it is an <see cref="IResult"/>.</param>
    public void Handle<T>(Func<ServiceRequest, T> handler) => Handler = request => Task.FromResult<object?>(handler(request));

    /// <param name="handler">All other transactions wait while it does.</param>
    public void Handle<T>(Func<ServiceRequest, Task<T>> handler) => Handler = async request => await handler(request);

    /// <summary>Answers with an empty object.</summary>
    public void Handle(Action<ServiceRequest> handler) =>
        Handler = request =>
        {
            handler(request);
            return Task.FromResult<object?>(null);
        };
}
