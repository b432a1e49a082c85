namespace PDLX.Server.Website;

/// <summary>The game's web pages: the files of the folder "Pages", each under its own name.</summary>
public sealed class WebsiteService(Uri address) : ILocalService
{
    public string ID => "www";

    public void Configure(ServiceBuilder service)
    {
        service.Host = address.Host;
        service.Get("/").AllowBrowsers().Handle(static _ => Show("start"));
        service.Get("/{page}/").AllowBrowsers().Handle(static request => Show(request.Route("page")));
    }

    private static IResult Show(string name) =>
        WebPage.Show(WebPage.Read($"pages.{name}") ?? throw RefusalException.NotFound("There is no such page."));
}
