using PDLX.Content.Sounds.Synthesis;

namespace PDLX.Content.Sounds;

/// <summary>
/// Loops of the three classes of engine. "Idle" stands still, "Rev" is the pull at the start (played at 0.55 to 1.3 of its
/// pitch), "Sustain" the drive (0.6 to 1.7) and "Burnout" the smoking tyres before it (0.7 to 1.3).
/// </summary>
internal static class EngineSounds
{
    private const double IdleDecibels = -3.0;

    /// <summary>Slow blows can be told apart, so it takes longer until they may come again.</summary>
    private const double IdleSeconds = 4.0;

    private const double BurnoutDecibels = 1.0;

    /// <summary>A tuned road car: round, lazy, friendly.</summary>
    private static readonly EngineLoop Street = new()
    {
        BlowsPerSecond = 62.0,
        Pipes = [(92.0, 0.4, 0.04), (240.0, 0.6, 0.02), (560.0, 0.7, 0.012), (1250.0, 0.6, 0.006)],
        Strength = [1.0, 0.15, 0.3, 0.95, 0.1, 1.0, 0.85, 0.25],
        Seed = 11,
        Crack = 0.8,
        Drive = 1.3,
        Brightness = 3400.0,
    };

    /// <summary>A racing engine with open pipes: tight, metallic, eager.</summary>
    private static readonly EngineLoop Pro = new()
    {
        BlowsPerSecond = 76.0,
        Pipes = [(130.0, 0.3, 0.03), (360.0, 0.6, 0.014), (860.0, 0.9, 0.008), (2000.0, 0.8, 0.004)],
        Strength = [1.0, 0.35, 0.85, 0.5, 0.6, 0.4, 0.9, 0.2],
        Seed = 31,
        Crack = 0.4,
        CrackHertz = 2600.0,
        Drive = 2.0,
        Brightness = 6500.0,
    };

    /// <summary>A blown engine on nitro: every blow is an explosion, and no two are alike.</summary>
    private static readonly EngineLoop Nitro = new()
    {
        BlowsPerSecond = 52.0,
        Pipes = [(76.0, 0.4, 0.04), (170.0, 0.7, 0.025), (430.0, 0.9, 0.013), (1250.0, 0.9, 0.006)],
        Strength = [1.0, 0.1, 0.3, 0.9, 0.05, 1.0, 0.85, 0.2],
        Seed = 51,
        Roughness = 0.4,
        Stumble = 0.07,
        Crack = 3.0,
        CrackHertz = 1700.0,
        Whine = 0.05,
        Drive = 3.0,
        Brightness = 6000.0,
    };

    public static IReadOnlyList<SoundRecipe> All { get; } =
    [
        new("Engines/StreetIdle", () => (Street with { Seconds = IdleSeconds }).Render(), IdleDecibels),
        new("Engines/StreetRev", () => (Street with { BlowsPerSecond = 205.0, Hiss = 0.05 }).Render()),
        new("Engines/StreetSustain", () => (Street with { BlowsPerSecond = 182.0, Hiss = 0.06, Brightness = 4400.0 }).Render()),
        new("Engines/StreetBurnout", () => Burnout(Street with { BlowsPerSecond = 150.0 }, tyres: 0.5), BurnoutDecibels),
        new("Engines/ProIdle", () => (Pro with { Seconds = IdleSeconds }).Render(), IdleDecibels),
        new("Engines/ProRev", () => (Pro with { BlowsPerSecond = 285.0, Whine = 0.03 }).Render()),
        new("Engines/ProSustain", () => (Pro with { BlowsPerSecond = 250.0, Whine = 0.03, Hiss = 0.05 }).Render()),
        new("Engines/ProBurnout", () => Burnout(Pro with { BlowsPerSecond = 205.0 }, tyres: 0.45), BurnoutDecibels),
        new("Engines/NitroIdle", () => (Nitro with { Seconds = IdleSeconds }).Render(), IdleDecibels),
        new("Engines/NitroRev", () => (Nitro with { BlowsPerSecond = 140.0, Whine = 0.1 }).Render()),
        new("Engines/NitroSustain", () => (Nitro with { BlowsPerSecond = 122.0, Whine = 0.1 }).Render()),
        new("Engines/NitroBurnout", () => Burnout(Nitro with { BlowsPerSecond = 108.0, Whine = 0.06 }, tyres: 0.4), BurnoutDecibels),
    ];

    /// <summary>The engine under load, and tyres that slip: a rush with a soft howl in it.</summary>
    private static Wave Burnout(EngineLoop engine, double tyres)
    {
        var loop = engine.Render().Peak(1.0);
        var swell = Math.Tau / loop.Seconds;
        var rush = Wave.Loop(loop.Seconds)
            .Noise(engine.Seed + 7)
            .BandPass(950.0, 0.8)
            .Shape(time => 0.8 + (0.2 * Math.Sin(swell * 3.0 * time)));
        var howl = Wave.Loop(loop.Seconds)
            .Noise(engine.Seed + 8)
            .BandPass(780.0, 14.0)
            .Shape(time => 0.6 + (0.4 * Math.Sin(swell * 2.0 * time)));
        return loop.Add(rush.Peak(1.0), gain: tyres).Add(howl.Peak(1.0), gain: tyres * 0.5);
    }
}
