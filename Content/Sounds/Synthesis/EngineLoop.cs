namespace PDLX.Content.Sounds.Synthesis;

/// <summary>
/// An engine at one speed. Every cylinder sends a blow down the exhaust; how even the blows are, what the pipes add and
/// how much the gears of the blower sing make its character.
/// </summary>
internal sealed record EngineLoop
{
    private const int Cylinders = 8;

    /// <summary>Blows of one engine differ a little; a few shapes in turn are enough for the ear.</summary>
    private const int BlowShapes = 6;

    private const double BlowSeconds = 0.06;

    /// <summary>Lower tones are left to the imagination, as small speakers do.</summary>
    private const double LowestHertz = 60.0;

    /// <summary>What lies above makes an engine near instead of far, and is lifted.</summary>
    private const double NearHertz = 550.0;

    /// <summary>Teeth of the blower's gears that meet in one turn of the crank.</summary>
    private const double WhineTeeth = 11.0;

    /// <summary>No engine holds its speed like a clock.</summary>
    private const double SwayBlows = 0.15;

    /// <summary>Blows a second at pitch 1.</summary>
    public required double BlowsPerSecond { get; init; }

    public double Seconds { get; init; } = 2.0;

    public uint Seed { get; init; } = 1;

    /// <summary>The pipes' own tones: frequency, strength, and the time in which each dies down.</summary>
    public required IReadOnlyList<(double Hertz, double Gain, double Decay)> Pipes { get; init; }

    /// <summary>How loud each cylinder is in the firing order; uneven ones give the beat of a big engine.</summary>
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

    public Wave Render()
    {
        var engine = Wave.Loop(Seconds);
        AddBlows(engine);
        if (Whine > 0.0)
            AddWhine(engine);
        if (Hiss > 0.0)
            engine.Add(Wave.Loop(Seconds).Noise(Seed + 50).BandPass(2600.0, 0.6), gain: Hiss);
        engine.HighPass(LowestHertz).Peak(1.0).Drive(Drive).HighPass(LowestHertz);
        return engine.Add(engine.Copy().HighPass(NearHertz)).LowPass(Brightness);
    }

    private void AddBlows(Wave engine)
    {
        var shapes = new Wave[BlowShapes];
        for (uint i = 0; i < BlowShapes; i++)
            shapes[i] = Blow(Seed + i);

        var random = new NoiseSource(Seed + 20);
        var count = Cylinders * Math.Max(1, (int)Math.Round(Seconds * BlowsPerSecond / Cylinders));
        var distance = Seconds / count;
        for (var i = 0; i < count; i++)
        {
            var strength = Strength[i % Cylinders] * (1.0 + (random.Next() * Roughness));
            var sway = SwayBlows * Math.Sin(Math.Tau * 3.0 * i / count);
            var at = (i + 0.5 + sway + (random.Next() * Stumble)) * distance;
            engine.Add(shapes[(int)random.Between(0, BlowShapes - 0.01)], at, strength);
        }
    }

    private Wave Blow(uint seed)
    {
        var blow = Wave.Shot(BlowSeconds);
        foreach (var (hertz, gain, decay) in Pipes)
            blow.Add(Wave.Shot(BlowSeconds).Tone(hertz, gain).Strike(decay, attack: 0.0006));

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
