/*
 * Represents one real-world prize, with an amount fixed at 1. Applying it changes no balance: it
 * adds a transaction that carries the verification code and the current game time and holds this
 * entry as its contents. For storage, its three values become a map under one key.
 */
using Engine.Json;
using Lattix.Saving.DataStorage;
using Lattix.Util.Time;
using Lattix.Util.VKS;

namespace Lattix.Saving;

/// <summary>A real-world prize. It is recorded in a transaction, to be shipped from there.</summary>
public sealed class RewardEntryRealItem(string id, string name, string verificationCode) : RewardEntry(1)
{
    public string ID { get; } = id;

    public string Name { get; } = name;

    public string VerificationCode { get; } = verificationCode;

    /// <summary>
    /// Built from the name, so two prizes with different IDs but the same name share a key.
    /// </summary>
    public override string Key => $"{KeyPrefix}RealPrize.{Name}";

    public override void Apply(RewardDataContext context, string? source) =>
        context.Transactions.AddTransaction(new TransactionData(VerificationCode, GameTime.Now) { Contents = new RewardData { this } });

    public override string? GetDisplayString(RewardDataContext? context, bool includeQuantity) => Name;

    /// <summary>
    /// A flag and not a count: after several prizes the value is still 1.
    /// </summary>
    public override void AddToContext(EvaluatorVariables variables) => variables[$"{KeyPrefix}RealPrize"] = 1.0;

    public override void AddToDictionary(JsonMap dictionary) =>
        dictionary[RewardDataParser.RealItemKey] = new JsonMap
        {
            [RewardDataParser.ItemKey] = ID,
            [RewardDataParser.NameKey] = Name,
            [RewardDataParser.VerificationKey] = VerificationCode,
        };

    /// <summary>Always false: each prize is shipped separately.</summary>
    public override bool CanCombine(RewardEntry other) => false;

    /// <summary>
    /// Ask CanCombine first; it answers false for every entry, so a call that gets here is a
    /// programming error.
    /// </summary>
    public override RewardEntry? Combine(RewardEntry other) => throw new InvalidOperationException("Prizes cannot be put together.");

    public override ContentStatus GetContentStatus(RewardDataContext context) => ContentStatus.ContainsContents;
}
