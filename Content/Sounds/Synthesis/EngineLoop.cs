namespace PDLX.Content.Sounds.Synthesis;

/// <summary>
/// An engine at one speed. Every cylinder sends a blow down the exhaust; how unlike the cylinders are, what the pipes add and
/// how much the gears of the blower sing make its character.
/// </summary>
internal sealed record EngineLoop
{
    private const int Cylinders = 8;

    /// <summary>No two blows of a cylinder are the same, but a few in turn are enough for the ear.</summary>
    private const int BlowsPerCylinder = 3;

    private const double BlowSeconds = 0.06;

    /// <summary>Lower frequencies are left out; small speakers cannot play them.</summary>
    private const double LowestHertz = 38.0;

    /// <summary>Each cylinder has a pipe of its own length, up to this share longer or shorter.</summary>
    private const double PipeSpread = 0.2;

    /// <summary>A longer pipe also speaks later: so many seconds for a pipe of double length.</summary>
    private const double PipeDelay = 0.003;

    /// <summary>Teeth of the blower's gears that meet in one turn of the crank.</summary>
    private const double WhineTeeth = 11.0;

    /// <summary>The engine speed wavers slightly over this many blows.</summary>
    private const double SwayBlows = 0.15;

    /// <summary>Blows a second at pitch 1.</summary>
    public required double BlowsPerSecond { get; init; }

    public double Seconds { get; init; } = 3.0;

    public uint Seed { get; init; } = 1;

    /// <summary>The pipes' own tones: frequency, strength, and the time in which each dies down. Long ones whistle.</summary>
    public required IReadOnlyList<(double Hertz, double Gain, double Decay)> Pipes { get; init; }

    /// <summary>How loud each cylinder is in the firing order; uneven ones give the growl of a big engine.</summary>
    public IReadOnlyList<double> Strength { get; init; } = [1.0, 1.0, 1.0, 1.0, 1.0, 1.0, 1.0, 1.0];

    /// <summary>How far a blow strays from its strength.</summary>
    public double Roughness { get; init; } = 0.1;

    /// <summary>How far a blow strays from its time, as a share of the way to the next.</summary>
    public double Stumble { get; init; } = 0.01;

    /// <summary>The sharp noise at the front of each blow.</summary>
    public double Crack { get; init; } = 0.3;

    public double CrackHertz { get; init; } = 1800.0;

    /// <summary>Singing of the blower's gears.</summary>
    public double Whine { get; init; }

    /// <summary>The rush of air through the intake.</summary>
    public double Hiss { get; init; } = 0.03;

    public double Drive { get; init; } = 1.5;

    public double Brightness { get; init; } = 5000.0;

    /// <summary>The same blows at double speed. The pipes ring as before.</summary>
    public EngineLoop AnOctaveUp => this with { BlowsPerSecond = BlowsPerSecond * 2.0, Seconds = Seconds / 2.0 };

    public Wave Render()
    {
        var engine = Wave.Loop(Seconds);
        AddBlows(engine);
        if (Whine > 0.0)
            AddWhine(engine);
        if (Hiss > 0.0)
            engine.Add(Wave.Loop(Seconds).Noise(Seed + 50).BandPass(2600.0, 0.6), gain: Hiss);
        return engine.HighPass(LowestHertz).Peak(1.0).Drive(Drive).HighPass(LowestHertz).LowPass(Brightness);
    }

    private void AddBlows(Wave engine)
    {
        var random = new NoiseSource(Seed + 20);
        var blows = new Wave[Cylinders * BlowsPerCylinder];
        for (var i = 0; i < blows.Length; i++)
            blows[i] = Blow(1.0 + (PipeSpread * LengthOf(i % Cylinders)), Seed + (uint)i);

        var count = Cylinders * Math.Max(1, (int)Math.Round(Seconds * BlowsPerSecond / Cylinders));
        var distance = Seconds / count;
        for (var i = 0; i < count; i++)
        {
            var cylinder = i % Cylinders;
            var strength = Strength[cylinder] * (1.0 + (random.Next() * Roughness));
            var sway = SwayBlows * Math.Sin(Math.Tau * 3.0 * i / count);
            var at = ((i + 1.0 + sway + (random.Next() * Stumble)) * distance) + (PipeDelay * PipeSpread * LengthOf(cylinder));
            engine.Add(blows[cylinder + (Cylinders * (int)random.Between(0, BlowsPerCylinder - 0.01))], at, strength);
        }
    }

    /// <summary>From -1 to 1, and never alike for neighbours.</summary>
    private static double LengthOf(int cylinder) => Math.Sin(2.4 * (cylinder + 1));

    private Wave Blow(double pipeLength, uint seed)
    {
        var blow = Wave.Shot(BlowSeconds);
        foreach (var (hertz, gain, decay) in Pipes)
            blow.Add(Wave.Shot(BlowSeconds).Tone(hertz / pipeLength, gain).Strike(decay, attack: 0.0006));

        // The hard front of a blow holds all overtones.
        var front = Wave.Shot(0.01).Fill(1.0).Strike(0.006, attack: 0.0002);
        var crack = Wave.Shot(0.02).Noise(seed + 100).BandPass(CrackHertz, 0.8).Strike(0.014, attack: 0.0003);
        return blow.Add(front).Add(crack, gain: Crack).Fade(0.0, 0.01);
    }

    private void AddWhine(Wave engine)
    {
        var turns = BlowsPerSecond / (Cylinders / 2.0);
        var teeth = turns * WhineTeeth;
        engine.Add(Wave.Loop(Seconds).Tone(teeth, 0.7).Tone(teeth * 2.0, 0.25).Tone(teeth + (turns * 0.5), 0.2), gain: Whine);
    }
}
