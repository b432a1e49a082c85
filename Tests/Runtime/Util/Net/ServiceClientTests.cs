/*
 * Checks the link, reward and update-configuration clients from the caller's side. The first two
 * tests call through an OnlineDevice, whose services answer the clients and can also be driven
 * directly to prepare data. The third needs no service and builds its configuration by hand. xUnit
 * creates the class anew for each test case, so grants and sign-ins do not carry over.
 */
using Engine.Assets;
using Engine.Json;
using Lattix.GameData;
using Lattix.Util.Http;
using Lattix.Util.Net.Services.Links;
using Lattix.Util.Net.Services.Rewards;
using Lattix.Util.Net.Services.Update;
using PDLX.Server.Rewards;

namespace Tests.Runtime.Util.Net;

public sealed class ServiceClientTests : IDisposable
{
    private readonly OnlineDevice device = new();

    private TestWorld Test => device.Test;

    public void Dispose() => device.Dispose();

    [Fact]
    public void A_link_carries_its_record_to_somebody_who_is_not_signed_in()
    {
        var record = new LinkData("My run", "9.41 s", Metadata: """{"lane":1}""");
        var links = device.Get<IVornickDynamicLinksAPIService>();
        device.SignIn();
        var link = Test.Await(links.CreateLinkAsync(record, "share"));
        // The sign-in was needed only to create the link. Wiping it first proves that the reads
        // below work without a user.
        device.Auth.WipeData();

        Assert.StartsWith($"{links.DestinationUrl}share/", link);
        // The record's ID is the last segment of the link, after the category "share".
        Assert.Equal(record, Test.Await(links.GetLinkContentsAsync("share", link.Split('/')[^1])));
        Assert.Contains(
            "ErrorCode:10",
            Assert.Throws<VornickHttpClientException>(() => Test.Await(links.GetLinkContentsAsync("share", "x"))).Message
        );
    }

    [Fact]
    public void Waiting_rewards_are_handed_to_their_owner_until_they_are_consumed()
    {
        var user = device.SignIn();
        var rewards = device.Get<AppRewardsAPIClient>();
        // The two grants of 5 to the user must add up to 10, while the one for "other" must not
        // leak in.
        foreach (var player in (string[])[user, user, "other"])
            device.Services.Run(context => RewardsService.Grant(context, player, "Cash", 5));

        Assert.Equal(
            403,
            Assert.Throws<VornickHttpClientException>(() => Test.Await(rewards.GetAppRewards("other", consume: true))).HttpStatusCode
        );
        // The calls run in order: a plain read leaves the 10, the consuming read still returns it,
        // and the last finds nothing.
        Assert.Equal(
            ["""{"Cash":10}""", """{"Cash":10}""", "{}"],
            ((bool[])[false, true, false]).Select(consume => Test.Await(rewards.GetAppRewards(user, consume)))
        );
    }

    [Theory]
    [InlineData("99.0.0", "99_0_0", true, null)]
    [InlineData("99.0.0", "98_0_0", true, "No update version info found")]
    [InlineData("0.0.1", "0_0_1", false, "Not an older version than the update")]
    public void The_configuration_offers_only_a_newer_version_that_it_describes(
        string wanted,
        string described,
        bool isForced,
        string? refusal
    )
    {
        var updates = DataAsset.Create<UpdateManagerConfiguration>();
        updates.ForceUpdate = DataAsset.Create<UpdateManagerUpdate>();
        updates.ForceUpdate.ToAppVersion = wanted;
        // The key spells the version with underscores. In the second row 98_0_0 is described but
        // 99.0.0 is wanted, so the prompt is refused although the update stays forced.
        updates.SetVersionsFromConfiguration(JsonText.TryParseMap($$"""{ "UpdateManager": { "Version_{{described}}": { } } }""")!);
        var source = new LattixConfigurationUpdateManagerSource(new LattixConfiguration { UpdateManager = updates });

        Assert.Equal(refusal is null, source.CanShowUpdatePrompt(atPreferredLocationInApp: false, out var reason));
        Assert.Equal((refusal, isForced), (reason, source.IsForcedUpdate));
    }
}
