using Lattix.Saving;
using PDLX.FlyingCoins;

namespace PDLX.GameData;

/// <summary>How long currency spending is remembered, and which flying coins show each currency.</summary>
public sealed class GameCurrencyConfiguration
{
    public List<HistoryConfiguration> HistoryConfigurations { get; set; } =
    [
        new()
        {
            CurrencyType = CurrencyType.Zaps,
            MaxCount = 6,
            MaxAgeSeconds = 28800,
        },
    ];

    /// <summary>A currency without an entry is granted without flying coins.</summary>
    public List<CurrencyFlyingCoinType> FlyingCoinTypes { get; set; } = [];

    /// <summary>The limits of one currency's spending history.</summary>
    public sealed class HistoryConfiguration
    {
        public CurrencyType CurrencyType { get; set; }

        public int MaxCount { get; set; }

        public int MaxAgeSeconds { get; set; }

        public TimeSpan MaxAge => TimeSpan.FromSeconds(MaxAgeSeconds);
    }
}
