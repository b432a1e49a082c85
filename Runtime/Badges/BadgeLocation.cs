using Engine.Assets;

namespace Lattix.Badges;

/// <summary>The base of the places in the menu that can show a badge.</summary>
public abstract class BadgeLocationBase : DataAsset;

/// <summary>One place in the menu that can show a badge.</summary>
public sealed class BadgeLocation : BadgeLocationBase
{
    /// <summary>Its asset name, under which saves keep what is new there.</summary>
    public string Key => AssetName;
}

/// <summary>A location that shows a badge when any of several others does.</summary>
public sealed class AggregateBadgeLocation : BadgeLocationBase
{
    public List<BadgeLocation> Locations { get; set; } = [];

    public bool Contains(BadgeLocation? location) => location is not null && Locations.Contains(location);
}
