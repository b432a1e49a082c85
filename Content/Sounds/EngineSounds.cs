using PDLX.Content.Sounds.Synthesis;

namespace PDLX.Content.Sounds;

/// <summary>
/// Loops of the six classes of engine. "Idle" stands still, "Sustain" pulls at the start (at 0.8 to 1.7 of its pitch) and drives
/// (1.4 to 2.4), and "Burnout" has the smoking tyres before that (0.7 to 1.3).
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

    /// <summary>A small engine that turns fast: even, dry, with all its breath in the intake.</summary>
    private static readonly EngineLoop ProStock = new()
    {
        BlowsPerSecond = 84.0,
        Pipes = [(150.0, 0.3, 0.025), (470.0, 0.8, 0.012), (980.0, 0.7, 0.008), (2600.0, 0.5, 0.004)],
        Strength = [1.0, 0.7, 0.9, 0.6, 0.95, 0.75, 0.85, 0.65],
        Seed = 21,
        Crack = 0.6,
        CrackHertz = 3200.0,
        Hiss = 0.08,
        Drive = 1.6,
        Brightness = 7000.0,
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

    /// <summary>The same with a blower on top, which sings over a deeper growl.</summary>
    private static readonly EngineLoop ProMod = new()
    {
        BlowsPerSecond = 66.0,
        Pipes = [(105.0, 0.8, 0.035), (290.0, 0.9, 0.018), (700.0, 0.8, 0.01), (1600.0, 0.6, 0.005)],
        Strength = [1.0, 0.2, 0.7, 0.9, 0.3, 0.95, 0.6, 0.4],
        Seed = 41,
        Roughness = 0.2,
        Crack = 1.0,
        CrackHertz = 2100.0,
        Whine = 0.16,
        Drive = 2.4,
        Brightness = 6000.0,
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

    /// <summary>More of everything: eight cannons that crackle at the sky.</summary>
    private static readonly EngineLoop TopFuel = Nitro with
    {
        BlowsPerSecond = 46.0,
        Pipes = [(62.0, 1.2, 0.05), (140.0, 1.3, 0.03), (340.0, 0.7, 0.015), (1900.0, 0.8, 0.005)],
        Strength = [1.0, 0.5, 0.8, 0.95, 0.4, 1.0, 0.9, 0.6],
        Seed = 71,
        Roughness = 0.6,
        Stumble = 0.1,
        Crack = 4.5,
        CrackHertz = 2800.0,
        Whine = 0.02,
        Drive = 4.0,
        Brightness = 8500.0,
    };

    public static IReadOnlyList<SoundRecipe> All { get; } =
    [
        .. Record(
            "Street",
            Street,
            load: Street with
            {
                BlowsPerSecond = 144.0,
                Pipes = [(92.0, 0.8, 0.04), (240.0, 0.9, 0.02), (560.0, 0.7, 0.012), (1250.0, 0.6, 0.006)],
                Hiss = 0.06,
                Crack = 1.6,
                CrackHertz = 2400.0,
                Drive = 2.2,
                Brightness = 7500.0,
            },
            tyres: 0.5
        ),
        .. Record("ProStock", ProStock, load: ProStock with { BlowsPerSecond = 186.0, Hiss = 0.1 }, tyres: 0.5),
        .. Record("Pro", Pro, load: Pro with { BlowsPerSecond = 196.0, Whine = 0.03, Hiss = 0.05 }, tyres: 0.45),
        .. Record("ProMod", ProMod, load: ProMod with { BlowsPerSecond = 166.0 }, tyres: 0.45),
        .. Record(
            "Nitro",
            Nitro,
            load: Nitro with
            {
                BlowsPerSecond = 130.0,
                Pipes = [(76.0, 0.9, 0.04), (170.0, 1.1, 0.025), (430.0, 0.9, 0.013), (1250.0, 0.9, 0.006)],
                Whine = 0.1,
            },
            tyres: 0.4
        ),
        .. Record("TopFuel", TopFuel, load: TopFuel with { BlowsPerSecond = 118.0 }, tyres: 0.4),
    ];

    /// <param name="load">The engine at work.</param>
    private static SoundRecipe[] Record(string name, EngineLoop idle, EngineLoop load, double tyres) =>
        [
            new($"Engines/{name}Idle", () => (idle with { Seconds = IdleSeconds }).Render(), IdleDecibels),
            new($"Engines/{name}Sustain", load.Render) { MakeOctaveUp = load.AnOctaveUp.Render },
            new($"Engines/{name}Burnout", () => Burnout(load, tyres), BurnoutDecibels),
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
