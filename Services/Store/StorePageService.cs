/*
 * Serves one HTML form on the host of the platform's store and keeps a single review behind it. A
 * GET reads the review and fills the template with it; a POST checks the form, overwrites the
 * review and answers with the same page through Show. Both rely on the one row that the migration
 * inserts: Show reads it, and Save updates it without ever inserting.
 */
using System.Globalization;
using System.Net;
using Lattix.Purchases;
using PDLX.Server.Website;

namespace PDLX.Server.Store;

/// <summary>The game's page in the store, where the player rates it.</summary>
public sealed class StorePageService : ILocalService
{
    internal const string Page = "/details";

    private const int MaxStars = 5;
    private const int MaxTextLength = 1000;

    public string ID => "storepage";

    public void Configure(ServiceBuilder service)
    {
        service.Host = service.Environment.GetHost(PlatformStore.ServiceID);
        // Zero stars mark a review that was not written yet. Save takes only 1 to 5, so it cannot
        // bring that state back.
        service.Migrate("CREATE TABLE store_review (stars INTEGER NOT NULL, text TEXT NOT NULL); INSERT INTO store_review VALUES (0, '')");
        service.Get(Page).AllowBrowsers().Handle(Show);
        service.Post(Page).AllowBrowsers().Handle(Save);
    }

    private static IResult Show(ServiceRequest request)
    {
        var (stars, text) = request.Db.Find<(int, string)>($"SELECT stars, text FROM store_review");
        var choices = Enumerable
            .Range(1, MaxStars)
            .Select(number =>
                $"""<label><input type="radio" name="stars" value="{number}" required{(number == stars ? " checked" : "")}> {number}</label>"""
            );
        // With 3 stars the rating reads ★★★☆☆ and the third choice is checked. The player's text
        // goes in last, so a "{choices}" typed into it is not replaced, and it is encoded because
        // it lands inside markup.
        return WebPage.Show(
            WebPage
                .Read("templates.store")!
                .Replace(
                    "{rating}",
                    stars == 0 ? "You have not rated the game yet." : new string('★', stars) + new string('☆', MaxStars - stars)
                )
                .Replace("{choices}", string.Join(" ", choices))
                .Replace("{text}", WebUtility.HtmlEncode(text))
        );
    }

    private static IResult Save(ServiceRequest request)
    {
        var form = request.Form;
        var text = form["text"].ToString();
        if (
            !int.TryParse(form["stars"], CultureInfo.InvariantCulture, out var stars)
            || stars is < 1 or > MaxStars
            || text.Length > MaxTextLength
        )
            throw RefusalException.Invalid($"A review has 1 to {MaxStars} stars and at most {MaxTextLength} characters.");

        request.Db.Execute($"UPDATE store_review SET stars = {stars}, text = {text}");
        return Show(request);
    }
}
