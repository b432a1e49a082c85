/*
 * Publishes JSON as a fetched configuration and checks what it makes of the loaded catalogue. The
 * constructor ties a catalogue and a ConfigManager together, Publish sends a text through the
 * manager, and the tests read the outcome from the catalogue's own properties. xUnit creates the
 * class anew for each test, so nothing published in one is seen in another.
 */
using Engine.Json;
using Lattix.GameData;
using PDLX.Content;
using PDLX.Content.Data;
using PDLX.GameData;
using PDLX.Menu.ContentElements;
using PDLX.Menu.Shop;

namespace Tests.Content.Data;

public sealed class HostedConfigurationTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly ConfigManager manager;
    private readonly AppConfiguration catalogue;

    public HostedConfigurationTests()
    {
        GameContent.Register(test.World);
        catalogue = CatalogueLoader.Load();
        // The two need each other: the manager is built around the catalogue, which then receives
        // the manager. Publish relies on both steps.
        manager = new ConfigManager(catalogue);
        catalogue.Initialize(manager);
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void It_changes_offers_teams_and_texts_by_their_names()
    {
        // "New" gives the type of Offer_Gift, "Shop" fills its fields, and the shop item at "0"
        // refers to it by name. The weight is sent as text and must still arrive as the number 3.
        Publish(
            """
            {
              "New": { "Shop": { "Offer_Gift": "ShopLiteralOffer" } },
              "Shop": {
                "Offer_Gift": { "StoreItem": "PocketMoney", "SelectionWeight": "3", "Display": { "Title": "Gift" } },
                "ShopItems": { "0": { "Offers": ["Offer_Gift"], "NumberToChoose": 1 } }
              },
              "Store": { "PocketMoney": { "Price": { "PriceString": "0" } } },
              "TeamsConfig": { "TeamLevels": { "3": { "PlayerCap": 12 } }, "TeamChallengeRewards": { "ScalingRewards": { "0": { "BaseReward": { "Gold": 7 } } } } },
              "NotificationContent": { "QuoteReturnNotifications": [{ "Id": "quote_new", "Title": "New" }] },
              "RatingsPromptConfig": { "MinConsecutiveVersusWinsToTrigger": [3, 6] },
              "AdData": { "AndroidAdUnitID": "other" }
            }
            """
        );

        // Offers came as a JSON array and takes the place of the whole list, so the gift stands
        // there alone.
        var gift = Assert.IsType<ShopLiteralOffer>(Assert.Single(catalogue.Shop.ShopItems[0].Offers));
        Assert.Equal(("Gift", "PocketMoney", 3f), (gift.Display.Title, gift.StoreItem?.ID, gift.GetWeight([])));
        Assert.Equal("0", catalogue.Store.Get<CurrencyCostStoreItem>("PocketMoney")!.Price!.PriceString);
        // TeamLevels came as a map with the key "3" only. Level 1 therefore keeps its text, while
        // level 3 gets the new cap.
        Assert.Equal(
            ("UNLOCK PERKS", 12),
            (catalogue.TeamsConfig.TeamLevels[1].DisplayedRewardsAtLevel, catalogue.TeamsConfig.TeamLevels[3].PlayerCap)
        );
        Assert.Equal("""{"Gold":7}""", catalogue.TeamsConfig.TeamChallengeRewards.ScalingRewards[0].BaseReward.ToString());
        Assert.Equal("quote_new", Assert.Single(catalogue.NotificationContent.QuoteReturnNotifications).Id);
        Assert.Equal([3, 6], catalogue.RatingsPromptConfig.MinConsecutiveVersusWinsToTrigger);
        Assert.Equal("other", catalogue.AdData.AndroidAdUnitID);
    }

    [Fact]
    public void It_always_brings_all_news()
    {
        // Three items go first and two follow, so a list that was only overwritten place by place
        // would still end with "c".
        Publish("""{ "NewsPopups": [{ "Id": "a" }, { "Id": "b" }, { "Id": "c" }] }""");
        Publish(
            """
            {
              "NewsPopups": [
                {
                  "Id": "opening", "StartTime": "2030-01-01T00:00:00Z", "EndTime": "2030-01-08T00:00:00Z", "Condition": "PlayerLevel > 3", "DismissReward": { "Gold": 5 },
                  "Pages": [{ "EntryType": "Layout", "Children": [
                    { "EntryType": "Title", "Configuration": { "Text": "The gates are open" } },
                    { "EntryType": 5, "Configuration": { "Text": "Race" }, "DismissDialogOnClick": true }
                  ] }]
                },
                { "Id": "draft" }
              ]
            }
            """
        );

        Assert.Equal(["opening", "draft"], catalogue.NewsPopups.Select(static news => news.Id));
        var opening = catalogue.NewsPopups[0];
        Assert.True(opening.IsValidForDisplay());
        // The draft has nothing but an id, which is too little to be shown.
        Assert.False(catalogue.NewsPopups[1].IsValidForDisplay());
        // The entry type may be sent by name, as for the title, or by number: 5 arrives as Button.
        Assert.Equal(NewsContentEntryType.Button, opening.Pages[0].Children[1].EntryType);
        Assert.Equal(("""{"Gold":5}""", "PlayerLevel > 3"), (opening.DismissReward?.ToString(), opening.Condition?.Expr));

        // A text that does not mention the news at all must empty the list, so earlier news is not
        // carried over.
        Publish("""{ "HeatDecayInterval": 30 }""");
        Assert.Empty(catalogue.NewsPopups);
    }

    /// <summary>
    /// The text must be a JSON object, as the result of parsing is taken to be non-null.
    /// </summary>
    private void Publish(string json) => manager.PublishFetchCompleted(JsonText.TryParseMap(json)!, fromCache: false);
}
