using Lattix.Badges;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Ladder;

namespace PDLX.Menu.Shop;

/// <summary>Shows the shop's badge while a free crate can be claimed, and reports when the next one becomes available.</summary>
public sealed class FreeCrateWatcher(
    SaveData.GameData gameData,
    AppConfiguration configuration,
    IBadgeService badges,
    LicenseManager license,
    ITimeSource time,
    ScheduledAction.Builder scheduler
)
{
    private ScheduledAction? nextCrate;

    public event Action? BecameAvailable;

    public void Refresh()
    {
        Stop();
        var now = time.Now.ToUniversalTime();
        var times = GetCrateTimes().Order().ToList();
        badges.SetVisible(configuration.BadgeLocations.ClaimableFreeItem, license.IsLicenseComplete && times.Exists(due => due <= now));
        if (times.FindIndex(due => due > now) is var next and >= 0)
            nextCrate = scheduler.Build(OnCrateDue, times[next]);
    }

    public void Stop() => nextCrate?.Cancel();

    private IEnumerable<DateTime> GetCrateTimes()
    {
        foreach (var entry in gameData.Shop.Items)
        {
            if (entry?.Kind == ShopItemSaveKind.FreeCrate && ShopFreeCrateOffer.TryGetNextAvailable(entry, out var due))
                yield return due.ToUniversalTime();
        }
    }

    private void OnCrateDue()
    {
        Refresh();
        BecameAvailable?.Invoke();
    }
}
