using PDLX.Content.Sounds.Synthesis;

namespace PDLX.Content.Sounds;

/// <summary>
/// Loops of the three classes of engine. "Idle" stands still, "Rev" is the pull at the start (played at 0.6 to 0.8 of its
/// pitch), "Sustain" the drive (0.9 to 1.3) and "Burnout" the smoking tyres before it (0.7 to 1.3).
/// </summary>
internal static class EngineSounds
{
    private const double IdleDecibels = -3.0;

    /// <summary>Slow blows can be told apart, so it takes longer until they may come again.</summary>
    private const double IdleSeconds = 4.0;

    private const double BurnoutDecibels = 1.0;

    /// <summary>A tuned road car: round, even, friendly.</summary>
    private static readonly EngineLoop Street = new()
    {
        BlowsPerSecond = 62.0,
        Pipes = [(96.0, 0.35, 0.05), (230.0, 0.45, 0.04), (520.0, 0.6, 0.03), (1150.0, 0.4, 0.018)],
        Strength = [1.0, 0.6, 0.66, 0.95, 0.58, 1.0, 0.92, 0.62],
        Seed = 11,
        Crack = 0.18,
        Drive = 1.3,
        Brightness = 3800.0,
    };

    /// <summary>A racing engine with open pipes: tight, metallic, eager.</summary>
    private static readonly EngineLoop Pro = new()
    {
        BlowsPerSecond = 76.0,
        Pipes = [(118.0, 0.3, 0.04), (310.0, 0.5, 0.035), (740.0, 0.9, 0.025), (1650.0, 0.5, 0.014)],
        Strength = [1.0, 0.55, 0.58, 0.95, 0.52, 1.0, 0.97, 0.57],
        Seed = 31,
        Crack = 0.35,
        CrackHertz = 2300.0,
        Drive = 2.0,
        Brightness = 5600.0,
    };

    /// <summary>A blown engine on nitro: every blow is an explosion, and no two are alike.</summary>
    private static readonly EngineLoop Nitro = new()
    {
        BlowsPerSecond = 52.0,
        Pipes = [(68.0, 0.7, 0.06), (165.0, 0.7, 0.045), (430.0, 0.9, 0.03), (1250.0, 0.6, 0.012)],
        Strength = [1.0, 0.42, 0.5, 0.9, 0.38, 1.0, 0.85, 0.45],
        Seed = 51,
        Roughness = 0.35,
        Stumble = 0.06,
        Crack = 0.8,
        CrackHertz = 1500.0,
        Whine = 0.06,
        Drive = 2.8,
        Brightness = 6500.0,
    };

    public static IReadOnlyList<SoundRecipe> All { get; } =
    [
        new("Engines/StreetIdle", () => (Street with { Seconds = IdleSeconds }).Render(), IdleDecibels),
        new("Engines/StreetRev", () => (Street with { BlowsPerSecond = 205.0, Hiss = 0.05 }).Render()),
        new("Engines/StreetSustain", () => (Street with { BlowsPerSecond = 172.0, Hiss = 0.06, Brightness = 4400.0 }).Render()),
        new("Engines/StreetBurnout", () => Burnout(Street with { BlowsPerSecond = 150.0 }, tyres: 0.5), BurnoutDecibels),

        new("Engines/ProIdle", () => (Pro with { Seconds = IdleSeconds }).Render(), IdleDecibels),
        new("Engines/ProRev", () => (Pro with { BlowsPerSecond = 262.0, Roughness = 0.08, Whine = 0.03 }).Render()),
        new("Engines/ProSustain", () => (Pro with { BlowsPerSecond = 226.0, Roughness = 0.08, Whine = 0.03, Hiss = 0.05 }).Render()),
        new("Engines/ProBurnout", () => Burnout(Pro with { BlowsPerSecond = 190.0 }, tyres: 0.45), BurnoutDecibels),

        new("Engines/NitroIdle", () => (Nitro with { Seconds = IdleSeconds }).Render(), IdleDecibels),
        new("Engines/NitroRev", () => (Nitro with { BlowsPerSecond = 168.0, Whine = 0.09, Roughness = 0.25, Stumble = 0.04 }).Render()),
        new("Engines/NitroSustain", () => (Nitro with { BlowsPerSecond = 142.0, Whine = 0.08, Roughness = 0.22, Stumble = 0.03 }).Render()),
        new("Engines/NitroBurnout", () => Burnout(Nitro with { BlowsPerSecond = 124.0, Whine = 0.06 }, tyres: 0.4), BurnoutDecibels),
    ];

    /// <summary>The engine under load, and tyres that slip: a rush with a soft howl in it.</summary>
    private static Wave Burnout(EngineLoop engine, double tyres)
    {
        var loop = engine.Render().Peak(1.0);
        var swell = Math.Tau / loop.Seconds;
        var rush = Wave.Loop(loop.Seconds).Noise(engine.Seed + 7).BandPass(950.0, 0.8)
            .Shape(time => 0.8 + (0.2 * Math.Sin(swell * 3.0 * time)));
        var howl = Wave.Loop(loop.Seconds).Noise(engine.Seed + 8).BandPass(780.0, 14.0)
            .Shape(time => 0.6 + (0.4 * Math.Sin(swell * 2.0 * time)));
        return loop.Add(rush.Peak(1.0), gain: tyres).Add(howl.Peak(1.0), gain: tyres * 0.5);
    }
}
