/*
 * Answers three GET routes: one describes the release, the other two return its catalogue or one
 * of its bundles, chosen by the query's path. All of them read one shared release, which the first
 * request that needs it loads into memory. The catalogue's addresses lead back to the badge route,
 * so bundles are fetched through the same handler that wrote them.
 */
namespace PDLX.Server.ContentDelivery;

/// <summary>
/// Serves the downloadable content: which release a badge points at, that release's catalogue, and its bundles. There is one release,
/// made of the files that ship with the game, and it is the same in every environment and bucket.
/// </summary>
public sealed class ContentDeliveryService(string folder) : ILocalService
{
    private const string Root = "/client_api/v1/environments/{environment}/buckets/{bucket}";
    private const string Badge = "content-v1";
    private const string CatalogName = "catalog_0.1.0.bin";

    /// <summary>
    /// Lazy runs the read once, even when requests arrive together, and keeps its result or its
    /// exception. A later change in the folder shows only after a restart.
    /// </summary>
    private readonly Lazy<ContentRelease> release = new(() => ContentRelease.Read(folder));

    public string ID => "content";

    public void Configure(ServiceBuilder service)
    {
        service.Host = service.Environment.GetProductionHost(ID);
        service.Get($"{Root}/release_by_badge/{Badge}").AllowAnonymous().Handle(Describe);
        service.Get($"{Root}/release_by_badge/{Badge}/entry_by_path/content/").AllowAnonymous().Handle(Serve);
        service
            .Get($"{Root}/releases/{{release}}/entry_by_path/content/")
            .AllowAnonymous()
            .Handle(request =>
                request.Route("release") == release.Value.Id ? Serve(request) : throw RefusalException.NotFound("There is no such release.")
            );
    }

    private IResult Describe(ServiceRequest request)
    {
        request.Http.Response.Headers.Age = "0";
        var current = release.Value;
        return Results.Json(
            new
            {
                releaseid = current.Id,
                releasenum = 1,
                created = current.Created,
                content_hash = current.Hash,
                content_size = current.Size,
            }
        );
    }

    private IResult Serve(ServiceRequest request)
    {
        var path = request.Query("path");
        // Bundles are the same for every caller, but the catalogue is written for each request,
        // because its addresses repeat the host, environment and bucket that the request used.
        if (path != CatalogName)
            return Results.Bytes(
                release.Value.Bundles.GetValueOrDefault(path) ?? throw RefusalException.NotFound("The release has no such file.")
            );

        var bucket =
            $"https://{request.Http.Request.Host}/client_api/v1/environments/{request.Route("environment")}/buckets/{request.Route("bucket")}";
        return Results.Text(release.Value.WriteCatalog($"{bucket}/release_by_badge/{Badge}/entry_by_path/content/?path="));
    }
}
