/*
 * Turns an action text into a type and an info, then offers it to listeners before falling back on
 * a built-in handling. ActivateAdvertisingAction parses the text, picks the event for the type and
 * raises it through OnAdvertisingAction. Only when no listener has set Handled does the default
 * run, such as opening the URL or starting the purchase. Types that are not built in go to
 * AppAction, which has no default.
 */
using Lattix.GameData;
using Lattix.Purchases;
using Lattix.Util.Device;
using Lattix.Util.Ratings;

namespace Lattix.Ads;

/// <summary>
/// Performs the actions that news and promotions encode in texts such as "OpenURL:https://game.example". A listener can replace the default
/// handling.
/// </summary>
public class AdvertisingEvents(RatingsPromptManager ratingsPromptManager, IIAPService iapService)
{
    internal const string OpenURLType = "OpenURL";
    internal const string OpenStoreType = "OpenStore";

    private const string RateType = "Rate";
    private const string PurchaseType = "Purchase";
    private const string PurchaseNonconsumableType = "PurchaseNonconsumable";
    private const string SupportType = "StartSupportRequest";

    public event EventHandler<AdvertisingOpenURLEventArgs>? OpenURLAction;

    public event EventHandler<AdvertisingOpenStoreEventArgs>? OpenStoreAction;

    public event EventHandler<AdvertisingActionEventArgs>? RateAction;

    public event EventHandler<AdvertisingPurchaseEventArgs>? PurchaseAction;

    public event EventHandler<AdvertisingAppEventArgs>? AppAction;

    public event EventHandler<AdvertisingActionEventArgs>? SupportAction;

    /// <summary>Splits "type:info". The info may differ by platform, as in ";|ios=X;|android=Y" with any separator in place of the bar.</summary>
    public static void ParseAdvertisingAction(string? action, out string? actionType, out string? info)
    {
        (actionType, info) = (null, null);
        if (action is null)
            return;

        var colon = action.IndexOf(':');
        (actionType, info) = colon < 0 ? (action, "") : (action[..colon], action[(colon + 1)..]);
        // An info that does not start with a semicolon and a separator is the same for all
        // platforms and stays whole.
        if (info is not [';', var separator, ..])
            return;

        // For ";|ios=X;|android=Y" the separator is the bar and the marker ";|android="; the text
        // after it, cut at the next ";|", gives "Y". Without an android entry the info stays
        // unchanged.
        var marker = $";{separator}android=";
        var start = info.IndexOf(marker, StringComparison.Ordinal);
        if (start >= 0)
            info = info[(start + marker.Length)..].Split($";{separator}")[0];
    }

    /// <param name="sourceObj">The part of the screen that it was started from.</param>
    /// <returns>False when nobody knows the action.</returns>
    public bool ActivateAdvertisingAction(object? sourceObj, string? action)
    {
        ParseAdvertisingAction(action, out var type, out var info);
        if (string.IsNullOrEmpty(action) || type is null || info is null)
            return false;

        switch (type)
        {
            case OpenURLType:
                // Listeners run before this returns, so Handled is settled when the default is
                // chosen. The result is true either way, because the type is known.
                if (!OnAdvertisingAction(OpenURLAction, new AdvertisingOpenURLEventArgs(sourceObj, info)))
                    ApplicationUtils.OpenURL(info);
                return true;
            case OpenStoreType:
                if (!OnAdvertisingAction(OpenStoreAction, new AdvertisingOpenStoreEventArgs(sourceObj, info)))
                    BuildInfo.Store.OpenStore(info);
                return true;
            case RateType:
                if (!OnAdvertisingAction(RateAction, new AdvertisingActionEventArgs(sourceObj, type, info)))
                    ratingsPromptManager.ShowRatingsPromptMessage(force: true, callback: null, fromUserRequest: true);
                return true;
            case PurchaseType or PurchaseNonconsumableType:
                // Both purchase types share one default; a listener can tell them apart by
                // ActionType.
                if (!OnAdvertisingAction(PurchaseAction, new AdvertisingPurchaseEventArgs(sourceObj, type, info)))
                    iapService.PurchaseProduct(info);
                return true;
            case SupportType:
                if (!OnAdvertisingAction(SupportAction, new AdvertisingActionEventArgs(sourceObj, type, info)))
                    Log.W($"AppAction '{type}' doesn't have an action to invoke, and no default is set; ignoring");
                return true;
            default:
                // The listener's answer is the result here, so an unknown type that nobody handles
                // returns false.
                return OnAdvertisingAction(AppAction, new AdvertisingAppEventArgs(sourceObj, type, info));
        }
    }

    /// <returns>Whether somebody has seen to it.</returns>
    protected virtual bool OnAdvertisingAction<T>(EventHandler<T>? handler, T e)
        where T : AdvertisingActionEventArgs
    {
        // Subscribers share one args object, so it is enough that one of them sets Handled.
        // Without subscribers it keeps its initial false.
        handler?.Invoke(this, e);
        return e.Handled;
    }
}
