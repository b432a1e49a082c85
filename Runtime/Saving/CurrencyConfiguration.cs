using Lattix.GameData;
using Lattix.Util.Collections;
using Lattix.Util.VKS;

namespace Lattix.Saving;

/// <summary>The rules of one currency, the same for all save games.</summary>
public sealed class CurrencyConfiguration
{
    /// <summary>The maximum of a currency that has none.</summary>
    public const int Unlimited = int.MaxValue;

    private const string PlainFormat = "{0}";

    public CurrencyConfiguration(CurrencyType type, bool offerwall = false, bool offerNetwork = false, bool brannoc = false)
    {
        Type = type;
        DisplayName = type.ToString();
        Offerwall = offerwall;
        OfferNetwork = offerNetwork;
        Brannoc = brannoc;
        FormatStrings = RangeMap<string>.FromKeyAndValuePairs(null, PlainFormat);
        MaxBalanceInt = Unlimited;
    }

    public CurrencyConfiguration(StaticConfiguration.CurrencyConfiguration settings)
        : this(settings.CurrencyType, settings.Offerwall, settings.OfferNetwork, settings.Brannoc)
    {
        InitialValue = settings.InitialValue;
        if (!string.IsNullOrEmpty(settings.DisplayName))
            DisplayName = settings.DisplayName;
        FormatStrings = RangeMap<string>.FromKeyAndValuePairs(
            settings.FormatStrings.Select(static range => KeyValuePair.Create((long)range.MinValue, range.FormatString)),
            settings.FormatStrings.FirstOrDefault()?.FormatString ?? PlainFormat
        );
        EventCoalescingLimit = settings.EventCoalescingLimits.ToDictionary(static limit => limit.Source, static limit => limit.MinChange);
        MaxBalance = settings.MaxBalance;
        if (MaxBalance is { IsEmpty: false })
            MaxBalanceInt = MaxBalance.Expression.IsConstant ? MaxBalance.GetValue<int>() : null;
    }

    public CurrencyType Type { get; }

    /// <summary>What a new game begins with.</summary>
    public int InitialValue { get; }

    public string DisplayName { get; }

    /// <summary>The balance includes what the offerwall has given.</summary>
    public bool Offerwall { get; }

    /// <summary>The balance includes what the offer network has given.</summary>
    public bool OfferNetwork { get; }

    /// <summary>The balance includes grants from the publisher's currency service.</summary>
    public bool Brannoc { get; }

    public RangeMap<string> FormatStrings { get; }

    /// <summary>Smaller changes from a source are reported together.</summary>
    public IReadOnlyDictionary<string, int> EventCoalescingLimit { get; } = new Dictionary<string, int>();

    public SerializableExpression? MaxBalance { get; }

    /// <summary>Null when the formula has to be asked every time.</summary>
    public int? MaxBalanceInt { get; }

    /// <exception cref="InvalidOperationException">The program knows currencies, but not this one.</exception>
    internal static CurrencyConfiguration LoadCurrencyConfiguration(CurrencyType type, out bool isFinal)
    {
        var all = StaticConfiguration.Instance?.CurrencyConfigurations;
        isFinal = all is not null;
        if (all is null)
            return new CurrencyConfiguration(type);

        var settings = Array.Find(all, settings => settings.CurrencyType == type);
        return new CurrencyConfiguration(settings ?? throw new InvalidOperationException($"The currency {type} is not configured."));
    }
}
