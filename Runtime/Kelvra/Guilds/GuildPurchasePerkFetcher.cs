using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds;

/// <summary>Asks for the perks that the purchases of other members have brought.</summary>
public sealed class GuildPurchasePerkFetcher(IGuildService guildService)
{
    public async Task<List<PurchasePerkInfo>> CheckForUnawardedPurchasePerksAsync(DateTime lastAwardedTime)
    {
        var since = lastAwardedTime.AddSeconds(1);
        Log.D($"Checking for unawarded Guild perks after date: {since}");
        return await guildService.GuildAPIService.GetPurchasePerksAsync(since);
    }
}
