using Engine.Assets;
using Lattix.GameData;

namespace PDLX.PreRegistration;

/// <summary>The thanks to players who asked for the game before it was there.</summary>
public sealed class PreRegistrationRewardConfiguration : DataAsset
{
    /// <summary>The platform's store delivers its product to them; null when there is no such gift.</summary>
    public IAPStoreItem? Item { get; set; }

    public string MessageTitle { get; set; } = "";

    public string MessageBody { get; set; } = "";

    public string MessageButton { get; set; } = "";
}
