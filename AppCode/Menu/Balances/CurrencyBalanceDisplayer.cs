using System.Globalization;
using Engine.Injection;
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.Notifications;
using PDLX.Currencies;
using PDLX.Kit.Controls;

namespace PDLX.Menu.Balances;

/// <summary>Shows the balance of one currency, less what is still flying towards it, and reacts when it cannot pay for something.</summary>
public sealed class CurrencyBalanceDisplayer : Component, IInjectOnLoad
{
    private const string PlainFormat = "{0}";
    private const int MostEmptySymbols = 4;

    private Currency? currency;
    private int? shownAmount;

    public required CurrencyType CurrencyType { get; set; }

    /// <summary>A <see cref="CountingText"/> on the same object makes a plain number count to its next value.</summary>
    public required Label Text { get; set; }

    /// <summary>Shows the highest possible balance.</summary>
    public Label? Max { get; set; }

    public bool ShortenString { get; set; }

    /// <summary>Leaves out the currency's name.</summary>
    public bool NumberOnly { get; set; }

    /// <summary>{0} is the balance.</summary>
    public string Format { get; set; } = PlainFormat;

    /// <summary>The symbol for an empty balance, or for each missing unit when units are shown one by one.</summary>
    public string EmptyCurrencyString { get; set; } = "";

    /// <summary>Shows a nearly full balance as one symbol a unit.</summary>
    public bool DisplayIndividualCurrency { get; set; } = true;

    /// <summary>Raised when the player tried to buy something and lacked this currency.</summary>
    [Serialized]
    public UiEvent ItemUnaffordable { get; } = new();

    [InjectedProperty]
    private CurrencyManager Currency { get; set; } = null!;

    [InjectedProperty]
    private NotificationCenter NotificationCenter { get; set; } = null!;

    public void UpdateFormat(string format)
    {
        Format = format;
        shownAmount = null;
        Refresh();
    }

    protected override void Start()
    {
        currency = Currency.GetCurrency(CurrencyType);
        NotificationCenter.AddObserver<ItemUnaffordableNotification>(OnItemUnaffordable);
        Refresh();
    }

    protected override void Update() => Refresh();

    protected override void OnDestroyed() => NotificationCenter.RemoveObserver(this);

    private void Refresh()
    {
        if (currency is null || currency.DisplayBalance == shownAmount)
            return;

        var amount = currency.DisplayBalance;
        var counting = Text.GetComponent<CountingText>();
        if (counting is null || !NumberOnly || Format != PlainFormat || EmptyCurrencyString.Length > 0)
            Text.Text = string.Format(CultureInfo.InvariantCulture, Format, Describe(amount, currency.BalanceDistanceToMax));
        else if (shownAmount is null)
            counting.JumpTo(amount);
        else
            counting.Value = amount;

        Max?.Text = currency.MaxBalance.ToString("N0", CultureInfo.InvariantCulture);
        shownAmount = amount;
    }

    private string Describe(int amount, int missing)
    {
        if (EmptyCurrencyString.Length > 0 && !DisplayIndividualCurrency && amount == 0)
            return EmptyCurrencyString;
        if (EmptyCurrencyString.Length > 0 && DisplayIndividualCurrency && missing is >= 1 and <= MostEmptySymbols)
            return Repeat(CurrencyType.GetConfiguration().DisplayName, amount) + Repeat(EmptyCurrencyString, missing);

        return NumberOnly ? amount.ToString("N0", CultureInfo.InvariantCulture) : CurrencyType.ToString(amount, ShortenString);

        static string Repeat(string symbol, int count) => string.Concat(Enumerable.Repeat(symbol, Math.Max(count, 0)));
    }

    private void OnItemUnaffordable(ItemUnaffordableNotification notification)
    {
        if (notification.UnaffordableAmounts.OfType<SpendableCurrencyAmount>().Any(price => price.Currency.CurrencyType == CurrencyType))
            ItemUnaffordable.Invoke();
    }
}
