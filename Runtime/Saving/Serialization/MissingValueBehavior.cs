namespace Lattix.Saving.Serialization;

/// <summary>What it means that stored data lacks a member.</summary>
public enum MissingValueBehavior
{
    Error = 0,

    /// <summary>The member keeps the value that it was made with.</summary>
    Optional = 1,

    /// <summary>The member gets an empty value when it has none.</summary>
    EnsureNotNull = 2,
}
