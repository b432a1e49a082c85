using Engine.Json;
using Lattix.Util.VKS;

namespace Lattix.Saving;

/// <summary>One thing that a reward grants. Its key says what it is, and its amount how much.</summary>
public abstract class RewardEntry : IEquatable<RewardEntry>
{
    protected const string KeyPrefix = "Reward.";

    private const string Unset = "<Unset>";

    /// <param name="allowNegative">For what is spent.</param>
    protected RewardEntry(int amount, bool allowNegative = false)
    {
        if (amount < 1 && !allowNegative)
            throw new ArgumentException($"Amount for reward must be at least 1, but was {amount}", nameof(amount));
        Amount = amount;
    }

    public enum Validity
    {
        Valid = 0,

        /// <summary>It cannot be given now, but perhaps later.</summary>
        ConditionallyInvalid = 1,

        AlwaysInvalid = 2,
    }

    public enum ContentStatus
    {
        ContainsContents = 0,
        DoesNotContainContents = 1,

        /// <summary>The catalogue has no such item.</summary>
        DoesNotExist = 2,
    }

    public int Amount { get; private set; }

    public abstract string Key { get; }

    public static bool operator ==(RewardEntry? left, RewardEntry? right) => Equals(left, right);

    public static bool operator !=(RewardEntry? left, RewardEntry? right) => !Equals(left, right);

    /// <summary>Gives it to the save game of the context.</summary>
    /// <param name="source">Where in the game it comes from.</param>
    public abstract void Apply(RewardDataContext context, string? source);

    /// <summary>Gives it to a player who has paid for it: no limit of the save game takes anything away.</summary>
    /// <inheritdoc cref="Apply"/>
    public virtual void ApplyInFull(RewardDataContext context, string? source) => Apply(context, source);

    /// <summary>What a transaction keeps of it.</summary>
    public virtual RewardEntry GetEntryForTransaction() => this;

    /// <summary>As players read it; null when there is nothing to read.</summary>
    public abstract string? GetDisplayString(RewardDataContext? context, bool includeQuantity);

    public virtual void AddToContext(EvaluatorVariables variables) => variables[Key] = Amount;

    public abstract void AddToDictionary(JsonMap dictionary);

    /// <summary>Whether one entry can stand for both. If not, a reward holds both.</summary>
    public virtual bool CanCombine(RewardEntry other) => other.Key == Key;

    /// <summary>The entry that stands for both; null when they cancel each other out.</summary>
    /// <param name="other">One that <see cref="CanCombine"/> with this.</param>
    public abstract RewardEntry? Combine(RewardEntry other);

    public abstract ContentStatus GetContentStatus(RewardDataContext context);

    public virtual Validity GetValidity(RewardDataContext context) => Validity.Valid;

    public RewardEntry Clone() => Clone(Amount);

    /// <summary>The same thing in another amount.</summary>
    public RewardEntry Clone(int amount)
    {
        var copy = (RewardEntry)MemberwiseClone();
        copy.Amount = amount;
        return copy;
    }

    /// <summary>The same thing several times over, up to the largest amount.</summary>
    public RewardEntry Times(int factor) => Clone(int.CreateSaturating((long)Amount * factor));

    /// <summary>Entries of different kinds are equal, too, when they have the same key and amount.</summary>
    public bool Equals(RewardEntry? other) => other is not null && Amount == other.Amount && Key == other.Key;

    public override bool Equals(object? obj) => obj is RewardEntry other && other.GetType() == GetType() && Equals(other);

    public override int GetHashCode() => HashCode.Combine(Key, Amount);

    public override string ToString() => $"{Amount} {Key}";

    protected static string KeyOf(string kind, string? id) => $"{KeyPrefix}{kind}.{(string.IsNullOrEmpty(id) ? Unset : id)}";

    /// <summary>Both amounts together, up to the largest amount.</summary>
    protected int SumWith(RewardEntry other) => int.CreateSaturating((long)Amount + other.Amount);

    /// <summary>Several entries of a kind share one list.</summary>
    protected static void AddToList(JsonMap dictionary, string key, object? value)
    {
        if (dictionary.GetValueOrDefault(key) is not List<object?> list)
            dictionary[key] = list = [];
        list.Add(value);
    }
}
