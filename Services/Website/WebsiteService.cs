using System.Reflection;

namespace PDLX.Services.Website;

/// <summary>The game's web pages: the files of the folder "Pages", each under its own name, in a common frame.</summary>
public sealed class WebsiteService(Uri address) : ILocalService
{
    private const string Start = "start";
    private const string Frame = "frame";

    public string Host => address.Host;

    public bool IsForBrowsers => true;

    public void MapRoutes(IEndpointRouteBuilder routes)
    {
        routes.MapGet("/", context => ShowAsync(context, Start));
        routes.MapGet("/{page}/", context => ShowAsync(context, (string)context.GetRouteValue("page")!));
    }

    private static async Task ShowAsync(HttpContext context, string name)
    {
        if (name == Frame || Read(name) is not { } page)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        context.Response.ContentType = "text/html; charset=utf-8";
        await context.Response.WriteAsync(Read(Frame)!.Replace("{page}", page));
    }

    private static string? Read(string name)
    {
        using var file = Assembly.GetExecutingAssembly().GetManifestResourceStream($"pages.{name}");
        return file is null ? null : new StreamReader(file).ReadToEnd();
    }
}
