namespace Lattix.Actions;

/// <summary>One timed step of an animation. All times are seconds.</summary>
public interface IAction
{
    /// <summary>0 for steps that happen at once or wait for a condition, infinite for endless repeats.</summary>
    float Duration { get; }

    /// <summary>The time used up so far.</summary>
    float Elapsed { get; }

    /// <summary>Jumps to the end at once and leaves things as they are there.</summary>
    void Finish();

    /// <summary>Moves on by some time, which may be 0.</summary>
    /// <returns>True when the step is complete.</returns>
    bool Update(float dt);

    /// <summary>Goes back to the start, so that the step can run again.</summary>
    void Rewind();
}
