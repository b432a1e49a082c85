namespace Lattix.GameData;

/// <summary>One cost that a player can pay: so much of a currency or so many of an item. It always reads the live balance.</summary>
/// <remarks>
/// As a text, "G" is what players read, "S" the same in short, "A" the name of what is paid with, "I" its ID, and "N" with its
/// digits the number alone.
/// </remarks>
public interface ISpendable : IFormattable
{
    /// <summary>What the player has of it now.</summary>
    int Balance { get; }

    int Amount { get; }

    /// <summary>The name of what is paid with.</summary>
    string SpendableName { get; }

    bool CanAfford();

    /// <returns>False when it was not paid.</returns>
    bool Spend();

    /// <exception cref="FormatException">There is no such format.</exception>
    string ToString(string? format);

    string IFormattable.ToString(string? format, IFormatProvider? formatProvider) => ToString(format);
}
