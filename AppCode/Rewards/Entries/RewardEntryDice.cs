/*
 * Keeps the plain amount of dice and looks the multiplier up anew each time the entry is shown or
 * granted.
 */
using Lattix.Saving;

namespace PDLX.Rewards.Entries;

/// <summary>Dice, multiplied by the variable "DicePayoutMultiplier" at the moment they are granted.</summary>
public sealed class RewardEntryDice(int amount) : RewardEntryCurrency(CurrencyType.Dice, amount)
{
    private const string MultiplierName = "DicePayoutMultiplier";

    public override string? GetDisplayString(RewardDataContext? context, bool includeQuantity) =>
        base.GetDisplayString(context, includeQuantity) + (GetMultiplier(context) is { } multiplier ? $" x{multiplier}" : "");

    /// <summary>
    /// A positive sum stays a dice entry and so keeps its multiplier; anything else is left to the
    /// base class.
    /// </summary>
    public override RewardEntry? Combine(RewardEntry other) =>
        SumWith(other) is var sum and > 0 ? new RewardEntryDice(sum) : base.Combine(other);

    /// <summary>
    /// The cast cuts off the fraction: 5 dice at 1.5 give 7. Without the variable the factor is
    /// 1.0.
    /// </summary>
    protected override int GetGrantedAmount(RewardDataContext context) => (int)((GetMultiplier(context) ?? 1.0) * Amount);

    private static double? GetMultiplier(RewardDataContext? context) =>
        (context as PDLXRewardDataContext)?.EvaluatorVariablesFactory.Create() is { } variables && variables.HasVariable(MultiplierName)
            ? variables[MultiplierName]
            : null;
}
