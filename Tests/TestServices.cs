using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.TestHost;
using PDLX.Services;

namespace Tests;

/// <summary>The online services in memory, for a test world.</summary>
public sealed class TestServices : DelegatingHandler
{
    private readonly WebApplication app;

    public TestServices(TestWorld test, params ILocalService[] services)
    {
        app = LocalServer.Build(services, static host => host.UseTestServer());
        Task.Run(() => app.StartAsync()).Wait();
        InnerHandler = app.GetTestServer().CreateHandler();
        test.World.Http = new HttpClient(this);
    }

    /// <summary>Answers in place of the services, or throws as a broken connection does; null lets the request pass.</summary>
    public Func<HttpRequestMessage, HttpResponseMessage?>? Intercept { get; set; }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
        Intercept?.Invoke(request) is { } answer ? Task.FromResult(answer) : base.SendAsync(request, cancellationToken);

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        Task.Run(async () => await app.DisposeAsync()).Wait();
    }
}
