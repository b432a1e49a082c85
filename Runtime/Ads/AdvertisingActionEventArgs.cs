namespace Lattix.Ads;

/// <summary>An action requested by a news or promotion text.</summary>
/// <param name="sourceObject">The part of the screen that it was started from.</param>
public class AdvertisingActionEventArgs(object? sourceObject, string actionType, string actionInfo) : EventArgs
{
    public object? SourceObject => sourceObject;

    public string ActionType => actionType;

    public string ActionInfo => actionInfo;

    /// <summary>Set by a listener that has handled the action, to suppress the default handling.</summary>
    public bool Handled { get; set; }
}

public sealed class AdvertisingOpenURLEventArgs(object? sourceObject, string url)
    : AdvertisingActionEventArgs(sourceObject, AdvertisingEvents.OpenURLType, url)
{
    public string URL => ActionInfo;
}

public sealed class AdvertisingOpenStoreEventArgs(object? sourceObject, string identifier)
    : AdvertisingActionEventArgs(sourceObject, AdvertisingEvents.OpenStoreType, identifier)
{
    /// <summary>The ID of the application to show.</summary>
    public string Identifier => ActionInfo;
}

public sealed class AdvertisingPurchaseEventArgs(object? sourceObject, string actionType, string productId)
    : AdvertisingActionEventArgs(sourceObject, actionType, productId)
{
    public string ProductId => ActionInfo;
}

/// <summary>An action that only the game knows.</summary>
public sealed class AdvertisingAppEventArgs(object? sourceObject, string actionType, string actionInfo)
    : AdvertisingActionEventArgs(sourceObject, actionType, actionInfo);
