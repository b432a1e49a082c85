/*
 * Checks the list of parts in the garage: its pages, its order, the search and cars under
 * restoration. PartListSource finds the entries for a search text, and PartListModel takes them
 * with the current car and divides them into pages. Each test gives parts to a new game first and
 * searches afterwards, so the entries reflect what the player owns by then.
 */
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.PartList;

namespace Tests.AppCode.Menu.Garage.PartList;

public sealed class PartListTests : IDisposable
{
    private readonly TestGame game = new();

    private PartListSource Source => game.Get<PartListSource>();

    private VehicleBody Car => game.Get<GarageController>().VehicleSelection.VehicleBody!;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Eight engines are added to the fitted one. With 8 to a page the ninth stands alone on page
    /// index 1; a page size of 0 is treated as 1 and gives nine pages.
    /// </summary>
    [Theory]
    [InlineData(8, 2, 1)]
    [InlineData(0, 9, 8)]
    public void The_last_of_nine_parts_is_on_the_last_page(int pageSize, int pages, int page)
    {
        foreach (var engine in game.Catalogue.Spare<EngineVehiclePart>()[..8])
            game.Give(engine);
        var list = new PartListModel(pageSize, vehiclesPerPage: 4);
        list.Fill(Car, Source.Find(""));
        var engines = list.AllEntries.Select(static entry => entry.Part).OfType<EngineVehiclePart>().ToList();

        list.Reveal(engines[^1]);
        // This body is not owned and so not in the list; asking for it must leave the page where
        // it is.
        list.Reveal(game.Catalogue.Spare<VehicleBody>()[0]);

        Assert.Equal((pages, page), (list.PageCount, list.PageIndex));
        Assert.Same(engines[^1], Assert.Single(list.Page).Part);
        // The sort is stable, so engines with equal rates may stand in any order among themselves.
        Assert.Equal(engines.OrderByDescending(static part => part.Rarity!.BaseRepairRate), engines);
    }

    /// <summary>
    /// A term matches the beginning of a word in any case, so "zEB" finds Zebra and "ebra" does
    /// not. The double space adds no empty term, and one term without a match, like "intake", rules
    /// the part out.
    /// </summary>
    [Theory]
    [InlineData("zEB", true)]
    [InlineData("ebra", false)]
    [InlineData("zeb  engine wrench", true)]
    [InlineData("zeb intake", false)]
    public void Every_search_term_must_match_name_keywords_or_ability(string search, bool isFound)
    {
        var engine = game.Catalogue.Spare<EngineVehiclePart>()[0];
        engine.Name = "Iron Zebra";
        engine.AbilityDescription = "\"Wrenches repair more.\"";
        game.Give(engine);

        Assert.Equal(isFound, Source.Find(search).Any(entry => entry.Part == engine));
    }

    /// <summary>
    /// Owning the project is enough to list the car it unlocks, with its restoration attached. Once
    /// the car is owned too, its entry must neither double nor keep the restoration.
    /// </summary>
    [Fact]
    public void A_restoration_is_listed_once_before_and_after_the_car_is_owned()
    {
        var project = game.Catalogue.Inventory.GetItems<ProjectPart>()[0];
        game.Give(project);
        Assert.NotNull(Source.GetRestoration(Assert.Single(Source.Find(""), entry => entry.Part == project.UnlockedVehicleBody)));

        game.Give(project.UnlockedVehicleBody!);
        Assert.Null(Source.GetRestoration(Assert.Single(Source.Find(""), entry => entry.Part == project.UnlockedVehicleBody)));
    }
}
