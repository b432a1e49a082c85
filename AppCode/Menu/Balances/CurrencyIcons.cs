using Lattix.Saving;

namespace PDLX.Menu.Balances;

/// <summary>How each currency is pictured.</summary>
public static class CurrencyIcons
{
    /// <summary>The name of its icon, for <c>AddIcon</c>, <c>AddPrice</c> and <c>WithPrice</c>.</summary>
    public static string IconName(this CurrencyType type) => Find(type).Icon;

    /// <summary>The character that draws its icon inside a text.</summary>
    public static string Symbol(this CurrencyType type) => Find(type).Symbol;

    private static (string Icon, string Symbol) Find(CurrencyType type) =>
        type switch
        {
            CurrencyType.Cash => ("cash", "💵"),
            CurrencyType.Gold => ("gold", "🪙"),
            CurrencyType.Wrenches => ("wrench", "🔧"),
            CurrencyType.Tickets => ("ticket", "🎟"),
            CurrencyType.Dice => ("dice", "🎲"),
            CurrencyType.Zaps => ("zap", "⚡"),
            CurrencyType.ConstructionMaterials => ("material", "⚙"),
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, "This currency has no icon."),
        };
}
