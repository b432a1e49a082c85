using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.TestHost;
using PDLX.Server;

namespace Tests;

/// <summary>The online services in memory, for a test world.</summary>
public sealed class TestServices : DelegatingHandler
{
    private readonly WebApplication app;
    private Task answers = Task.CompletedTask;

    public TestServices(TestWorld test, params ILocalService[] services)
    {
        app = LocalServer.Build(services, static host => host.UseTestServer());
        Task.Run(() => app.StartAsync()).Wait();
        InnerHandler = app.GetTestServer().CreateHandler();
        test.World.Http = new HttpClient(this);
    }

    /// <summary>Answers in place of the services, or throws as a broken connection does; null lets the request pass.</summary>
    public Func<HttpRequestMessage, HttpResponseMessage?>? Intercept { get; set; }

    /// <summary>No request is on its way, so that nothing writes to the services' folders any more.</summary>
    public bool IsIdle => answers.IsCompleted;

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (Intercept?.Invoke(request) is { } own)
            return Task.FromResult(own);

        var answer = base.SendAsync(request, cancellationToken);
        answers = Task.WhenAll(answers, answer);
        return answer;
    }

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        Task.Run(async () => await app.DisposeAsync()).Wait();
    }
}
