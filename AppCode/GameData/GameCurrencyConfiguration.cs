using Lattix.Saving;
using PDLX.FlyingCoins;

namespace PDLX.GameData;

/// <summary>What the game remembers of its currencies, and how they fly.</summary>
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

    /// <summary>A currency without coins of its own is paid unseen.</summary>
    public List<CurrencyFlyingCoinType> FlyingCoinTypes { get; set; } = [];

    /// <summary>How long it remembers that some of a currency was spent.</summary>
    public sealed class HistoryConfiguration
    {
        public CurrencyType CurrencyType { get; set; }

        public int MaxCount { get; set; }

        public int MaxAgeSeconds { get; set; }

        public TimeSpan MaxAge => TimeSpan.FromSeconds(MaxAgeSeconds);
    }
}
