/*
 * Checks the store service and the web pages that the server offers to an ordinary browser. The
 * server listens on a real port, because the HttpClient here knows nothing of the in-memory
 * handler. Purchases go through the test server's own client, while pages are first looked up with
 * FindPageAsync, which turns a public address into one that the local server answers.
 */
using System.Net;
using PDLX.Server.Hosting;

namespace Tests.Services;

public sealed class StoreServiceTests : IDisposable
{
    private readonly TestServer server = new(usesPort: true);
    private readonly HttpClient browser = new();

    public void Dispose()
    {
        browser.Dispose();
        server.Dispose();
    }

    [Fact]
    public async Task Of_parallel_purchases_of_one_product_exactly_one_is_paid()
    {
        // Select is lazy, so WhenAll starts the twelve requests as it enumerates them and none
        // waits for the one before.
        var answers = await Task.WhenAll(
            Enumerable
                .Range(0, 12)
                .Select(_ => server.SendAsync(HttpMethod.Post, "store", "purchases", "ann", new { productID = "gold.jar" }))
        );

        var transactionID = (string)Assert.Single(answers, static answer => answer.Status == HttpStatusCode.OK).Body["transactionID"]!;
        // The transaction belongs to ann, so bob cannot confirm it even with the right ID.
        Assert.Equal(
            HttpStatusCode.BadRequest,
            (await server.SendAsync(HttpMethod.Post, "store", "confirmations", "bob", new { transactionID })).Status
        );
    }

    [Fact]
    public async Task A_browser_finds_the_pages_of_the_game_and_no_other_route()
    {
        var page = await FindPageAsync("https://www.test.emberflats.example/privacy-policy/");

        Assert.Contains("Privacy", await browser.GetStringAsync(page));
        // Swapping the path keeps the local address intact, so the 404 comes from the route and
        // not from an unreachable host.
        Assert.Equal(HttpStatusCode.NotFound, (await browser.GetAsync(page.Replace("privacy-policy", "frame"))).StatusCode);
        Assert.Equal(
            HttpStatusCode.NotFound,
            (await browser.GetAsync(await FindPageAsync("https://config.test.emberflats.example/keys"))).StatusCode
        );
        // An address that is none of the game's comes back unchanged.
        Assert.Equal("https://elsewhere.example/", await FindPageAsync("https://elsewhere.example/"));
    }

    [Fact]
    public async Task Players_rate_the_game_on_its_page_in_the_store()
    {
        var page = await FindPageAsync("market://details?id=game.x");
        Assert.Contains("not rated", await browser.GetStringAsync(page));

        // The origin is the scheme, host and port of the page itself, as a browser sends it with a
        // form.
        Assert.Equal(HttpStatusCode.OK, await PostAsync(Form("4", "<b>Fast</b>"), new Uri(page).GetLeftPart(UriPartial.Authority)));
        Assert.Equal(HttpStatusCode.BadRequest, await PostAsync(Form("9", "")));
        Assert.Equal(HttpStatusCode.BadRequest, await PostAsync(new StringContent("no form")));
        Assert.Equal(HttpStatusCode.BadRequest, await PostAsync(Form("1", "planted"), "https://elsewhere.example"));

        // Four of five stars and the escaped markup come from the first post. The refused ones
        // must have left no trace.
        var shown = await browser.GetStringAsync(page);
        Assert.Contains("★★★★☆", shown);
        Assert.Contains("&lt;b&gt;Fast", shown);

        static FormUrlEncodedContent Form(string stars, string text) => new([new("stars", stars), new("text", text)]);

        async Task<HttpStatusCode> PostAsync(HttpContent content, string? origin = null)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, page) { Content = content };
            if (origin is not null)
                request.Headers.Add("Origin", origin);
            return (await browser.SendAsync(request)).StatusCode;
        }
    }

    private async Task<string> FindPageAsync(string address)
    {
        // BrowserLinks is handed the awaitable itself, not its result, so the wait here makes sure
        // that the address is known before a page is looked up.
        await server.Server.Address;
        return new BrowserLinks(server.Environment, server.Server.Address).FindPage(address);
    }
}
