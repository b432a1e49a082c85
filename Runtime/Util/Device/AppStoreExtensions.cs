using Lattix.GameData;

namespace Lattix.Util.Device;

public static class AppStoreExtensions
{
    public static bool CanOpenStore(this AppStore store) => store is AppStore.Google or AppStore.Amazon or AppStore.Apple;

    /// <summary>Shows an application in the store.</summary>
    /// <param name="identifier">None for this game.</param>
    /// <param name="forReview">Where the store can, goes straight to writing a review.</param>
    public static void OpenStore(this AppStore store, string? identifier = null, bool forReview = false)
    {
        if (string.IsNullOrEmpty(identifier))
            identifier = store == AppStore.Apple ? BuildInfo.AppleID : World.Current.Platform.PackageId;

        var address = store switch
        {
            AppStore.Google => $"market://details?id={identifier}",
            AppStore.Amazon => $"https://www.amazon.com/gp/mas/dl/android?p={identifier}",
            AppStore.Apple => $"https://apps.apple.com/us/app/id{identifier}?mt=8{(forReview ? "action-write-review" : "")}",
            _ => null,
        };
        ApplicationUtils.OpenURL(address);
    }
}
