using System.Net;
using Engine.Platform;
using Lattix.Startup;
using Lattix.Support;
using Lattix.Util.Net.Services;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using PDLX.Server;
using PDLX.Server.Store;
using PDLX.Server.Website;

namespace Tests.Services;

public sealed class LocalServerTests
{
    [Fact]
    public async Task Requests_find_their_service_by_name_and_never_leave_the_machine()
    {
        using var server = LocalServer.Start(() => [new Greeter("a.game.example"), new Greeter("b.game.example")]);
        using var client = new HttpClient(server.Handler, disposeHandler: false);

        Assert.Equal("a.game.example x=1", await client.GetStringAsync("https://a.game.example/hello?x=1"));
        Assert.Equal("b.game.example x=2", await client.GetStringAsync("https://b.game.example:99/hello?x=2"));
        Assert.Equal(HttpStatusCode.NotFound, (await client.GetAsync("https://elsewhere.example/hello")).StatusCode);
    }

    [Fact]
    public async Task A_browser_finds_the_pages_of_the_game_and_no_other_service()
    {
        using var server = LocalServer.Start(() =>
            [new WebsiteService(new Uri("https://www.game.example")), new Greeter("a.game.example")]
        );
        using var game = new HttpClient(server.Handler, disposeHandler: false);
        using var browser = new HttpClient();
        Assert.Contains("Privacy", await game.GetStringAsync("https://www.game.example/privacy-policy/"));

        var page = server.FindPage("https://www.game.example/privacy-policy/");

        Assert.Contains("Privacy", await browser.GetStringAsync(page));
        Assert.Equal(HttpStatusCode.NotFound, (await browser.GetAsync(page.Replace("privacy-policy", "frame"))).StatusCode);
        Assert.Equal(HttpStatusCode.NotFound, (await browser.GetAsync(new Uri(new Uri(page), "/a.game.example/hello"))).StatusCode);
        Assert.Equal("https://a.game.example/hello", server.FindPage("https://a.game.example/hello"));
    }

    [Fact]
    public async Task Players_rate_the_game_on_its_page_in_the_store()
    {
        var data = Directory.CreateTempSubdirectory();
        var gate = new PlayerGate(new WebServiceSettings { Domain = "game.example", TokenKey = "key" }, "test");
        using var server = LocalServer.Start(() => [new StorePageService(gate, data.FullName)]);
        using var game = new HttpClient(server.Handler, disposeHandler: false);
        using var browser = new HttpClient();
        await game.GetAsync("https://store.test.game.example/details");
        var page = server.FindPage("market://details?id=game.x");

        Assert.Contains("not rated", await browser.GetStringAsync(page));
        await PostAsync("4", "<b>Fast</b>");
        Assert.Equal(HttpStatusCode.BadRequest, await PostAsync("9", ""));
        var shown = await browser.GetStringAsync(page);
        Assert.Contains("★★★★☆", shown);
        Assert.Contains("&lt;b&gt;Fast", shown);
        data.Delete(recursive: true);

        async Task<HttpStatusCode> PostAsync(string stars, string text) =>
            (
                await browser.PostAsync(
                    page,
                    new FormUrlEncodedContent(new Dictionary<string, string> { ["stars"] = stars, ["text"] = text })
                )
            ).StatusCode;
    }

    [Theory]
    [InlineData("production")]
    [InlineData("test")]
    public void Each_environment_ships_the_settings_of_its_services(string environment)
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "Environments", environment);

        Assert.Equal(32, DeploymentSettings.Read<SupportSettings>(folder, SupportSettings.Section).SigningKey.Length);
        using var device = new HeadlessPlatform();
        Assert.NotEmpty(ServiceList.Create(folder, device.PersistentDataPath));
    }

    private sealed class Greeter(string host) : ILocalService
    {
        public string Host => host;

        public void MapRoutes(IEndpointRouteBuilder routes) =>
            routes.MapGet("/hello", context => context.Response.WriteAsync($"{host} {context.Request.QueryString.Value![1..]}"));
    }
}
