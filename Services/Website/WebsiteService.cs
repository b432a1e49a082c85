namespace PDLX.Server.Website;

/// <summary>The game's web pages: the files of the folder "Pages", each under its own name.</summary>
public sealed class WebsiteService(Uri address) : ILocalService
{
    private const string Start = "start";

    public string Host => address.Host;

    public bool IsForBrowsers => true;

    public void MapRoutes(IEndpointRouteBuilder routes)
    {
        routes.MapGet("/", context => ShowAsync(context, Start));
        routes.MapGet("/{page}/", context => ShowAsync(context, (string)context.GetRouteValue("page")!));
    }

    private static async Task ShowAsync(HttpContext context, string name)
    {
        if (WebPage.Read($"pages.{name}") is not { } page)
            context.Response.StatusCode = StatusCodes.Status404NotFound;
        else
            await WebPage.ShowAsync(context, page);
    }
}
