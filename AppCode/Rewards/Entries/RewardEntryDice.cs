using Lattix.Saving;

namespace PDLX.Rewards.Entries;

/// <summary>Dice, multiplied by the variable "DicePayoutMultiplier" at the moment they are granted.</summary>
public sealed class RewardEntryDice(int amount) : RewardEntryCurrency(CurrencyType.Dice, amount)
{
    private const string MultiplierName = "DicePayoutMultiplier";

    public override void Apply(RewardDataContext context, string? source) =>
        context.Currency.GetCurrency(Type).AwardInGame((int)((GetMultiplier(context) ?? 1.0) * Amount), source);

    public override string? GetDisplayString(RewardDataContext? context, bool includeQuantity) =>
        base.GetDisplayString(context, includeQuantity) + (GetMultiplier(context) is { } multiplier ? $" x{multiplier}" : "");

    public override RewardEntry? Combine(RewardEntry other) =>
        SumWith(other) is var sum and > 0 ? new RewardEntryDice(sum) : base.Combine(other);

    private static double? GetMultiplier(RewardDataContext? context) =>
        (context as PDLXRewardDataContext)?.EvaluatorVariablesFactory.Create() is { } variables && variables.HasVariable(MultiplierName)
            ? variables[MultiplierName]
            : null;
}
