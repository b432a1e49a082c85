namespace Lattix.Ads.Offerwall;

public sealed record OfferwallConfig(string SDKKey, string[] PlacementKeys);

/// <summary>Pages of a partner's offers that pay the player in currency. An index selects one of the placement keys.</summary>
public interface IOfferwallManager
{
    Action? OfferwallClosed { get; set; }

    bool IsOfferwallAvailable { get; }

    void Initialize(OfferwallConfig config);

    bool IsOfferwallAtIndexAvailable(int index);

    void OpenOfferwall(int index);

    void EnsureContentLoading();
}
