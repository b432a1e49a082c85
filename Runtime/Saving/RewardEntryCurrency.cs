/*
 * Gives or charges an amount of one currency through the context's CurrencyManager. GetValidity
 * checks the balance or the maximum before RewardData.Apply gives anything, while
 * RewardData.ApplyInFull skips that check. Both ways pass through GetGrantedAmount, so a subclass
 * can change what is given and leave Amount as stored.
 */
using Engine.Json;

namespace Lattix.Saving;

/// <summary>An amount of a currency; a negative one is a price.</summary>
public class RewardEntryCurrency : RewardEntry
{
    public RewardEntryCurrency(CurrencyType type, int amount, bool allowNegative = false)
        : base(amount, allowNegative)
    {
        if (!Enum.IsDefined(type))
            throw new ArgumentException($"Invalid reward type {type}", nameof(type));
        Type = type;
    }

    public CurrencyType Type { get; }

    public override string Key => $"{KeyPrefix}Currency.{Type}";

    /// <summary>
    /// Takes the price as a positive number: Spend(type, 50) holds -50.
    /// </summary>
    public static RewardEntryCurrency Spend(CurrencyType type, int amount) => new(type, -amount, allowNegative: true);

    public override void Apply(RewardDataContext context, string? source) =>
        context.Currency.GetCurrency(Type).AwardInGame(GetGrantedAmount(context), source);

    public override void ApplyInFull(RewardDataContext context, string? source) =>
        context.Currency.GetCurrency(Type).AwardInFull(GetGrantedAmount(context), source);

    public override string? GetDisplayString(RewardDataContext? context, bool includeQuantity) =>
        includeQuantity ? Type.ToString(Amount, shortStr: false) : Type.GetConfiguration().DisplayName;

    public override void AddToDictionary(JsonMap dictionary) => dictionary[Type.ToString()] = Amount;

    /// <summary>
    /// Amounts of 100 and -100 give null, and RewardData.Add then removes the entry; 100 and -150
    /// leave -50, which needs allowNegative.
    /// </summary>
    public override RewardEntry? Combine(RewardEntry other) =>
        SumWith(other) is var sum and not 0 ? new RewardEntryCurrency(Type, sum, allowNegative: true) : null;

    public override ContentStatus GetContentStatus(RewardDataContext context) =>
        Amount == 0 ? ContentStatus.DoesNotContainContents : ContentStatus.ContainsContents;

    public override Validity GetValidity(RewardDataContext context)
    {
        var currency = context.Currency.GetCurrency(Type);
        // A balance of 50 covers -50 but not -51. The cast to long comes before the negation
        // because int.MinValue has no positive counterpart in int. Zero is never valid.
        return Amount switch
        {
            > 0 => currency.MaxedOut ? Validity.ConditionallyInvalid : Validity.Valid,
            < 0 when currency.DisplayBalance >= -(long)Amount => Validity.Valid,
            _ => Validity.AlwaysInvalid,
        };
    }

    /// <summary>How much the player gets when it is given now.</summary>
    protected virtual int GetGrantedAmount(RewardDataContext context) => Amount;
}
