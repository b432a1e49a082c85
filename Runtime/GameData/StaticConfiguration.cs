using Engine.Assets;
using Lattix.Saving;
using Lattix.Util.VKS;

namespace Lattix.GameData;

/// <summary>What every save game begins with, and what its currencies are. It is built into the program and never changes.</summary>
public sealed class StaticConfiguration : DataAsset
{
    /// <summary>Null in a program that has none.</summary>
    public static StaticConfiguration? Instance => World.Current.Resources.Load<StaticConfiguration>(nameof(StaticConfiguration));

    public CurrencyConfiguration[] CurrencyConfigurations { get; set; } = [];

    public List<InventoryItemConfiguration> DefaultInventoryItems { get; set; } = [];

    /// <summary>What every new game has, with how many there are of each.</summary>
    public IEnumerable<KeyValuePair<string, int>> GetDefaultItems() =>
        DefaultInventoryItems
            .Where(static item => !string.IsNullOrEmpty(item.ID) && item.Quantity >= 0)
            .Select(static item => KeyValuePair.Create(item.ID, Math.Max(1, item.Quantity)));

    public sealed class CurrencyConfiguration
    {
        public CurrencyType CurrencyType { get; set; }

        public int InitialValue { get; set; }

        public string DisplayName { get; set; } = "";

        /// <summary>The balance includes grants from the publisher's currency service.</summary>
        public bool Brannoc { get; set; }

        /// <summary>The balance includes grants from the offerwall.</summary>
        public bool Offerwall { get; set; }

        /// <summary>The balance includes grants from the offer network.</summary>
        public bool OfferNetwork { get; set; }

        public FormatStringRange[] FormatStrings { get; set; } = [];

        public EventCoalescingLimit[] EventCoalescingLimits { get; set; } = [];

        public SerializableExpression? MaxBalance { get; set; }
    }

    /// <summary>How amounts from a certain one on are written.</summary>
    public sealed record FormatStringRange
    {
        public int MinValue { get; set; }

        /// <summary>With a place for the amount: "{0} Wrenches".</summary>
        public string FormatString { get; set; } = "{0}";
    }

    /// <summary>Smaller changes from a source are reported together.</summary>
    public sealed record EventCoalescingLimit
    {
        public string Source { get; set; } = "";

        public int MinChange { get; set; }
    }

    public sealed record InventoryItemConfiguration
    {
        public string ID { get; set; } = "";

        public int Quantity { get; set; }
    }
}
