/*
 * Turns a map of keys, such as a save holds, into a RewardData. ConstructFromDictionary passes
 * each key to Read, which picks a branch by the kind of entry; the branches get their numbers from
 * ParseAmount and add entries through RewardData, which combines those that stand for the same
 * thing. A key that is neither fixed nor the name of a currency is skipped. A game derives from
 * the class, overrides the virtual methods and assigns its parser to Instance, which World's state
 * holds.
 */
using System.Globalization;
using Lattix.Util.Collections;
using Lattix.Util.VKS;

namespace Lattix.Saving;

/// <summary>Reads rewards from maps. A game derives its own, which knows further keys.</summary>
public class RewardDataParser
{
    /// <summary>
    /// Entries write themselves under these same constants, so a changed value leaves data stored
    /// under the old key unread.
    /// </summary>
    internal const string InventoryKey = "inv";
    internal const string GenericInventoryKey = "gen";
    internal const string ExpirableKey = "exp";
    internal const string TrustFundKey = "tf";
    internal const string RealItemKey = "real";

    // Inside their entries
    internal const string ItemKey = "id";
    internal const string AmountKey = "amt";
    internal const string NameKey = "name";
    internal const string VerificationKey = "verificationCode";
    internal const string FundTypeKey = "typ";
    internal const string FundPaymentKey = "pay";
    internal const string FundWithdrawnKey = "withdrawn";
    internal const string FundDateKey = "lastWithdrawn";

    private const char Separator = ',';

    /// <summary>The one that saves are read with.</summary>
    public static RewardDataParser Instance
    {
        // State starts with a plain RewardDataParser, so a game has to assign its own before
        // rewards with further keys are read.
        get => World.State<State>().Parser;
        set => World.State<State>().Parser = value;
    }

    /// <summary>Null for no map.</summary>
    /// <param name="context">What amounts that are formulas are evaluated against.</param>
    /// <param name="allowSpending">Also reads negative numbers of items, which only transactions hold.</param>
    public virtual RewardData? ConstructFromDictionary(
        IDictionary<string, object?>? dictionary,
        EvaluatorVariables? context = null,
        bool allowSpending = false
    )
    {
        if (dictionary is null)
            return null;

        // An empty map gives an empty reward, not null. Read is private, so a derived parser adds
        // its own keys to the reward that this method returns.
        var reward = new RewardData();
        foreach (var key in dictionary.Keys)
            Read(reward, dictionary, key, context, allowSpending);
        return reward;
    }

    /// <summary>A new entry of a kind, whose amount is set later; null for an unknown kind.</summary>
    public virtual RewardEntry? CreateDefault(string rewardType) =>
        rewardType switch
        {
            "Currency" => CurrencyType.Cash.ToRewardEntry(1),
            "Inventory" => new RewardEntryInventory("default_inventory_id", 1),
            "GenericInventory" => new RewardEntryGenericInventory("default_generic_id", 1),
            "Expirable" => new RewardEntryExpirable("default_expirable_id"),
            "TrustFund" => new RewardEntryTrustFund(CurrencyType.Cash, 1000, 100),
            "RealItem" => new RewardEntryRealItem("real_id", "Real Name", "code"),
            _ => null,
        };

    /// <summary>Whether a key of a reward's map means something. Reading skips all others.</summary>
    public virtual bool IsKnownKey(string key) =>
        key is InventoryKey or GenericInventoryKey or ExpirableKey or TrustFundKey or RealItemKey || TryParseCurrency(key, out _);

    /// <summary>A number or a formula. Whatever is neither gives the default.</summary>
    protected static int ParseAmount(IDictionary<string, object?> dictionary, string key, EvaluatorVariables? context, int defaultValue)
    {
        if (!dictionary.TryGetValue(key, out var value))
            return defaultValue;
        // Convert rounds, with halves going to the even number: 2.5 gives 2 and 3.5 gives 4. A
        // number outside the range of int throws OverflowException.
        if (value is sbyte or byte or short or ushort or int or uint or long or ulong or float or double)
            return Convert.ToInt32(value, CultureInfo.InvariantCulture);

        var formula = new SerializableExpression(Convert.ToString(value, CultureInfo.InvariantCulture));
        // NaN stands for no usable number. Other results lose their fraction, so a formula giving
        // 2.9 yields 2, where a plain number would round to 3.
        var amount = formula.IsEmpty ? double.NaN : formula.GetValue<double>(context);
        return double.IsNaN(amount) ? defaultValue : (int)amount;
    }

    private static void Read(
        RewardData reward,
        IDictionary<string, object?> dictionary,
        string key,
        EvaluatorVariables? context,
        bool allowSpending
    )
    {
        switch (key)
        {
            case InventoryKey or GenericInventoryKey:
                foreach (var element in dictionary.GetList(key, Separator)!)
                    ReadItem(reward, element, key == GenericInventoryKey, context, allowSpending);
                break;
            case ExpirableKey:
                foreach (var id in dictionary.GetList(key, Separator)!.OfType<string>())
                    reward.AddExpirable(id);
                break;
            case TrustFundKey:
                foreach (var fund in dictionary.GetList(key)!.OfType<IDictionary<string, object?>>())
                    ReadTrustFund(reward, fund, context);
                break;
            case RealItemKey:
                var item = dictionary.GetChildDictionary(key);
                reward.AddRealItem(item.GetStringValue(ItemKey), item.GetStringValue(NameKey), item.GetStringValue(VerificationKey) ?? "");
                break;
            default:
                if (TryParseCurrency(key, out var type))
                    ReadCurrency(reward, type, ParseAmount(dictionary, key, context, 0));
                break;
        }
    }

    private static void ReadCurrency(RewardData reward, CurrencyType type, int amount)
    {
        // AddCurrency ignores amounts below 1, so a price such as -50 needs both flags: one keeps
        // the constructor from throwing, the other keeps Add from dropping the entry.
        if (amount < 0)
            reward.Add(new RewardEntryCurrency(type, amount, allowNegative: true), allowNegative: true);
        else
            reward.AddCurrency(type, amount);
    }

    private static void ReadItem(RewardData reward, object? element, bool isGeneric, EvaluatorVariables? context, bool allowSpending)
    {
        // A bare string and a map without an amount both mean one item. Anything else becomes a
        // null id, which AddInventory ignores.
        var (id, amount) = element switch
        {
            string text => (text, 1),
            IDictionary<string, object?> map => (map.GetStringValue(ItemKey, ""), ParseAmount(map, AmountKey, context, 1)),
            _ => (null, 0),
        };
        // Without allowSpending, an amount of -3 goes to AddInventory, which drops it.
        if (amount < 0 && allowSpending)
            reward.Add(new RewardEntryInventory(id, amount, allowNegative: true), allowNegative: true);
        else
            reward.AddInventory(id, amount, isGeneric);
    }

    private static void ReadTrustFund(RewardData reward, IDictionary<string, object?> fund, EvaluatorVariables? context)
    {
        if (!TryParseCurrency(fund.GetStringValue(FundTypeKey), out var type))
            return;

        var (amount, payment) = (ParseAmount(fund, AmountKey, context, 0), ParseAmount(fund, FundPaymentKey, context, 1));
        // A fund already drawn from is built directly, since AddTrustFund takes no withdrawal
        // state. A fresh one goes through AddTrustFund, which throws when the amount or the
        // payment is below 1.
        if (ParseAmount(fund, FundWithdrawnKey, context, 0) is var withdrawn and > 0)
            reward.Add(new RewardEntryTrustFund(type, amount, payment, withdrawn, fund.GetDateTime(FundDateKey, default, default)));
        else
            reward.AddTrustFund(type, amount, payment);
    }

    /// <summary>Parses the name of a currency; its number is not accepted.</summary>
    private static bool TryParseCurrency(string? name, out CurrencyType type)
    {
        type = default;
        // IsDefined matches the exact name, so "Cash" passes while "cash" and "0" fail; TryParse
        // alone would accept "0".
        return name is not null && Enum.IsDefined(typeof(CurrencyType), name) && Enum.TryParse(name, out type);
    }

    private sealed class State
    {
        public RewardDataParser Parser { get; set; } = new();
    }
}
