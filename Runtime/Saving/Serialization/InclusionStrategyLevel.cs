namespace Lattix.Saving.Serialization;

/// <summary>Which members of a type are stored.</summary>
public enum InclusionStrategyLevel
{
    /// <summary>Only those marked with <see cref="SerializeAttribute"/>.</summary>
    None = 0,

    Public = 1,
    All = 2,
}
