/*
 * Follows the counts that badge callbacks receive, both for a single location and for an aggregate
 * that sums two of them.
 */
using Engine.Assets;
using Lattix.Badges;
using Lattix.Saving.DataStorage;

namespace Tests.Runtime.Badges;

public class BadgeServiceTests
{
    [Fact]
    public void Everybody_hears_how_much_is_new()
    {
        using var test = new TestWorld();
        var (parts, crew) = (DataAsset.Create<BadgeLocation>("parts"), DataAsset.Create<BadgeLocation>("crew"));
        var all = DataAsset.Create<AggregateBadgeLocation>("all");
        all.Locations.AddRange([parts, crew]);
        var badges = new BadgeService(new GameDataBase());
        var heard = new List<string>();
        badges.RegisterCallback(all, (_, count) => heard.Add($"all {count}"));
        badges.RegisterCallback(parts, Listen);

        // The location's own listener hears of the change before the aggregate's, although it
        // registered later.
        badges.SetChildVisible(parts, "hood", true);
        // Repeating a state changes no count and calls nobody.
        badges.SetChildVisible(parts, "hood", true);
        badges.SetVisible(crew, true);
        // The total falls from 2 to 1 here, though "hood" was never shown under crew.
        badges.SetChildVisible(crew, "hood", false);
        badges.UnregisterCallback(parts, Listen);
        badges.MarkSeen(all);

        Assert.Equal(["hood 1", "all 1", "all 2", "all 1", "all 0"], heard);
        Assert.Equal(0, badges.GetCount(all));

        void Listen(string? child, int count) => heard.Add($"{child} {count}");
    }
}
