using Lattix.Util.Net;

namespace PDLX.Server;

/// <summary>Lets the game see whether it reaches the services, and whether their answers arrive as they were sent.</summary>
public sealed class ConnectionTestService(ReachabilitySettings settings) : ILocalService
{
    public string ID => "connectiontest";

    public void Configure(ServiceBuilder service)
    {
        service.Host = settings.TestFile.Host;
        service.Get(settings.TestFile.AbsolutePath).AllowAnonymous().Handle(Answer);
    }

    private static IResult Answer(ServiceRequest request)
    {
        request.Http.Response.Headers["x-amz-meta-test-header"] = "correct";
        return Results.Text("Success!");
    }
}
