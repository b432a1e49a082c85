using Engine.Assets;

namespace Lattix.Badges;

/// <summary>The base of the places that can light up.</summary>
public abstract class BadgeLocationBase : DataAsset;

/// <summary>One place that can light up.</summary>
public sealed class BadgeLocation : BadgeLocationBase
{
    /// <summary>Its asset name, under which saves keep what is new there.</summary>
    public string Key => AssetName;
}

/// <summary>Lights up with any of several places.</summary>
public sealed class AggregateBadgeLocation : BadgeLocationBase
{
    public List<BadgeLocation> Locations { get; set; } = [];

    public bool Contains(BadgeLocation? location) => location is not null && Locations.Contains(location);
}
