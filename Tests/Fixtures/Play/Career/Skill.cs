namespace Tests.Play.Career;

/// <summary>How well a player drives, as normal distributions of the mistakes that people make.</summary>
/// <param name="Release">Seconds from green until the player lets go.</param>
/// <param name="Pull">How far the handle is off, in screen heights.</param>
/// <param name="Shift">Seconds after the ideal moment.</param>
public sealed record Skill(string Name, Spread Release, Spread Pull, Spread Shift)
{
    public static Skill Novice { get; } = new("novice", new(0.40f, 0.12f), new(0f, 0.045f), new(0.10f, 0.18f));

    public static Skill Casual { get; } = new("casual", new(0.28f, 0.07f), new(0f, 0.025f), new(0.04f, 0.09f));

    public static Skill Skilled { get; } = new("skilled", new(0.20f, 0.04f), new(0f, 0.010f), new(0f, 0.04f));

    public static IReadOnlyList<Skill> All { get; } = [Novice, Casual, Skilled];
}

public readonly record struct Spread(float Mean, float Deviation)
{
    /// <summary>By the Box-Muller transform.</summary>
    public float Draw(Random random) =>
        Mean + (Deviation * MathF.Sqrt(-2f * MathF.Log(1f - random.NextSingle())) * MathF.Cos(MathF.Tau * random.NextSingle()));
}
