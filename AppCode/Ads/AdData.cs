namespace PDLX.Ads;

/// <summary>Under which IDs the ad network knows this game.</summary>
public sealed class AdData
{
    public string AndroidAdUnitID { get; set; } = "";

    public string IOSAdUnitID { get; set; } = "";
}
