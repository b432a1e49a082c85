using Lattix.Util.Net;

namespace PDLX.Server;

/// <summary>Lets the game see whether it reaches the services, and whether their answers arrive as they were sent.</summary>
public sealed class ConnectionTestService(ReachabilitySettings settings) : ILocalService
{
    public string Host => settings.TestFile.Host;

    public void MapRoutes(IEndpointRouteBuilder routes) =>
        routes.MapGet(
            settings.TestFile.AbsolutePath,
            context =>
            {
                context.Response.Headers["x-amz-meta-test-header"] = "correct";
                return context.Response.WriteAsync("Success!");
            }
        );
}
