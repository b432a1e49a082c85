using System.Globalization;
using System.Net;
using Engine.Json;
using Engine.Platform;
using Lattix.Purchases;
using PDLX.Server.Website;

namespace PDLX.Server.Store;

/// <summary>The game's page in the store, where players rate it. The rating is kept in the file "review.json".</summary>
public sealed class StorePageService(PlayerGate gate, string folder) : ILocalService
{
    private const string Page = "/details";
    private const int MostStars = 5;
    private const int LongestText = 1000;

    private readonly string path = Path.Combine(Directory.CreateDirectory(folder).FullName, "review.json");

    public string Host { get; } = gate.GetHost(PlatformStore.ServiceID);

    public bool IsForBrowsers => true;

    /// <summary>The game names its page as the store's own program wants it.</summary>
    public string? FindPage(Uri address) => address is { Scheme: "market", Host: "details" } ? $"{Page}{address.Query}" : null;

    public void MapRoutes(IEndpointRouteBuilder routes)
    {
        routes.MapGet(Page, ShowAsync);
        routes.MapPost(Page, SaveAsync);
    }

    private async Task ShowAsync(HttpContext context)
    {
        var review = File.Exists(path) ? JsonText.TryParseMap(await File.ReadAllTextAsync(path)) ?? [] : [];
        var stars = review.GetValueOrDefault("stars") is long given ? (int)given : 0;
        var choices = Enumerable
            .Range(1, MostStars)
            .Select(number =>
                $"""<label><input type="radio" name="stars" value="{number}" required{(number == stars ? " checked" : "")}> {number}</label>"""
            );
        await WebPage.ShowAsync(
            context,
            WebPage
                .Read("templates.store")!
                .Replace(
                    "{rating}",
                    stars == 0 ? "You have not rated the game yet." : new string('★', stars) + new string('☆', MostStars - stars)
                )
                .Replace("{choices}", string.Join(" ", choices))
                .Replace("{text}", WebUtility.HtmlEncode(review.GetValueOrDefault("text") as string))
        );
    }

    private async Task SaveAsync(HttpContext context)
    {
        var form = await context.Request.ReadFormAsync(context.RequestAborted);
        var text = form["text"].ToString();
        if (
            !int.TryParse(form["stars"], CultureInfo.InvariantCulture, out var stars)
            || stars is < 1 or > MostStars
            || text.Length > LongestText
        )
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }

        AtomicFile.WriteText(path, JsonText.Write(new JsonMap { ["stars"] = stars, ["text"] = text }));
        await ShowAsync(context);
    }
}
