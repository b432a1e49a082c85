namespace Lattix.Actions;

/// <summary>
/// Runs its steps side by side and lasts as long as the longest. It forgets steps that are complete, so it cannot run a
/// second time: repeat the steps, not the group.
/// </summary>
public sealed class CompositeAction : DurationAction
{
    private readonly List<IAction> running;

    public CompositeAction(params IEnumerable<IAction> actions)
        : base(0f)
    {
        running = [.. actions];
        Count = running.Count;
        foreach (var action in running)
            Duration = Math.Max(Duration, action.Duration);
    }

    /// <summary>All steps ever added, also those that are complete.</summary>
    public int Count { get; private set; }

    public CompositeAction And(IAction? with)
    {
        if (Elapsed > 0f)
            Log.D("Adding an action to a CompositeAction that has already started. This is bad juju.");
        if (with is null)
            return this;

        running.Add(with);
        Count++;
        Duration = Math.Max(Duration, with.Duration);
        return this;
    }

    public override bool Update(float dt)
    {
        Elapsed += dt;
        for (var i = 0; i < running.Count; )
        {
            var action = running[i];
            // Not by index: a step's callback may have finished the whole group.
            if (action.Update(dt))
                running.Remove(action);
            else
                i++;
        }

        return running.Count == 0;
    }

    public override void Finish()
    {
        Elapsed = Duration;
        foreach (var action in running.ToArray())
            action.Finish();
        running.Clear();
    }

    public override void Rewind() => throw new NotSupportedException("A CompositeAction cannot be rewound.");
}

public static class CompositeActionExtension
{
    /// <summary>Joins the group that one of the two already is; otherwise makes one.</summary>
    public static CompositeAction And(this IAction first, IAction? with) =>
        (first, with) switch
        {
            (CompositeAction group, _) => group.And(with),
            (_, CompositeAction group) => group.And(first),
            (_, null) => new CompositeAction(first),
            _ => new CompositeAction(first, with),
        };
}
