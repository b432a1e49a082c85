/*
 * Gathers an effect's parameters by reflection on first use, then resets, blends and copies them
 * by position. Approach and CopyFrom pair two lists by index, so both effects must be of the same
 * type.
 */
namespace Engine.Rendering.PostProcessing;

/// <summary>A change to the finished picture. Its parameters stand in the order in which they are declared.</summary>
public abstract class VolumeEffect
{
    private VolumeParameter[]? parameters;

    /// <summary>Whether the effect is enabled.</summary>
    public bool IsActive { get; set; } = true;

    /// <summary>
    /// Built as an array, which the casts in Reset and Approach rely on.
    /// </summary>
    public IReadOnlyList<VolumeParameter> Parameters => parameters ??= [.. ListParameters()];

    /// <summary>
    /// Leaves IsOverridden and IsActive as they are.
    /// </summary>
    internal void Reset()
    {
        foreach (var parameter in (VolumeParameter[])Parameters)
            parameter.Reset();
    }

    internal void Approach(VolumeEffect target, float amount)
    {
        var (mine, theirs) = ((VolumeParameter[])Parameters, (VolumeParameter[])target.Parameters);
        for (var i = 0; i < mine.Length; i++)
        {
            // Without an override the present value stays; at amount 0.5, a float going from 1 to
            // 3 becomes 2.
            if (theirs[i].IsOverridden)
                mine[i].Approach(theirs[i], amount);
        }
    }

    internal void CopyFrom(VolumeEffect other)
    {
        IsActive = other.IsActive;
        for (var i = 0; i < Parameters.Count; i++)
            Parameters[i].CopyFrom(other.Parameters[i]);
    }

    private IEnumerable<VolumeParameter> ListParameters() =>
        GetType()
            .GetProperties()
            .Where(property => property.PropertyType.IsAssignableTo(typeof(VolumeParameter)))
            .Select(property => (VolumeParameter)property.GetValue(this)!);
}
