namespace PDLX.Content.Sounds.Synthesis;

/// <summary>Things that are struck, plucked or blown. Each gives a wave as long as it sounds.</summary>
internal static class Instruments
{
    /// <summary>A clear, friendly bell.</summary>
    public static Wave Bell(double hertz, double seconds = 0.9) =>
        Wave.Shot(seconds)
            .Add(Wave.Shot(seconds).Tone(hertz).Strike(seconds))
            .Add(Wave.Shot(seconds * 0.6).Tone(hertz * 2.0, 0.35).Strike(seconds * 0.5))
            .Add(Wave.Shot(seconds * 0.3).Tone(hertz * 3.01, 0.22).Tone(hertz * 5.43, 0.08).Strike(seconds * 0.25))
            .Fade(0.0, 0.02);

    /// <summary>A piece of steel, with overtones that belong to no chord.</summary>
    public static Wave Steel(double hertz, double seconds = 0.25) =>
        Wave.Shot(seconds)
            .Add(Wave.Shot(seconds).Tone(hertz).Tone(hertz * 2.76, 0.7).Strike(seconds, attack: 0.0005))
            .Add(Wave.Shot(seconds * 0.6).Tone(hertz * 5.4, 0.5).Tone(hertz * 8.93, 0.25).Strike(seconds * 0.5, attack: 0.0005))
            .Add(Wave.Shot(0.012).Noise((uint)hertz).HighPass(2000.0).Strike(0.01, attack: 0.0003), gain: 0.6)
            .Fade(0.0, 0.01);

    /// <summary>A short tick without a note.</summary>
    public static Wave Tick(double hertz, double seconds = 0.03, uint seed = 3) =>
        Wave.Shot(seconds).Noise(seed).BandPass(hertz, 1.6).Strike(seconds, attack: 0.0004).Fade(0.0, 0.004);

    /// <summary>A blow on something heavy: its note falls as it gives way.</summary>
    public static Wave Thud(double hertz, double seconds = 0.3) =>
        Wave.Shot(seconds)
            .Glide(time => hertz * (1.0 + (1.6 * Math.Exp(-time * 45.0))))
            .Strike(seconds, attack: 0.001)
            .Add(Tick(hertz * 9.0, 0.04, 5), gain: 0.35)
            .Fade(0.0, 0.02);

    /// <summary>Horns: full from the start, bright at first.</summary>
    public static Wave Horns(double hertz, double seconds)
    {
        var horns = Wave.Shot(seconds);
        for (var overtone = 1; overtone <= 9; overtone++)
            horns.Tone(hertz * overtone, 1.0 / overtone).Tone(hertz * overtone * 1.004, 0.8 / overtone, phase: 0.3 * overtone);
        return horns
            .Filter(time => (hertz * 2.0) + (hertz * 7.0 * Math.Min(1.0, time * 30.0) * Math.Exp(-time * 3.0)), 0.8, FilterKind.Low)
            .Fade(0.015, seconds * 0.4);
    }

    /// <summary>Air that rushes by; its colour moves from one frequency to another and is loudest at a share of the time.</summary>
    public static Wave Rush(double seconds, double fromHertz, double toHertz, double loudestAt, uint seed = 9) =>
        Wave.Shot(seconds)
            .Noise(seed)
            .Filter(time => fromHertz * Math.Pow(toHertz / fromHertz, time / seconds), 1.3, FilterKind.Band)
            .Shape(time => Math.Pow(Hump(time / seconds, loudestAt), 1.6));

    /// <summary>An air wrench on a wheel nut.</summary>
    public static Wave Wrench(double seconds, uint seed = 21)
    {
        var wrench = Wave.Shot(seconds + 0.08);
        var random = new NoiseSource(seed);
        for (var time = 0.0; time < seconds; time += 0.026 + (0.01 * time / seconds))
            wrench.Add(Steel(random.Between(1050.0, 1200.0), 0.06), time, random.Between(0.7, 1.0));
        return wrench.Add(Wave.Shot(seconds).Noise(seed).BandPass(3200.0, 0.8).Fade(0.03, 0.08), gain: 0.3);
    }

    /// <summary>Rises to 1 at a share of the way and falls again, smoothly.</summary>
    private static double Hump(double share, double top) =>
        Math.Sin(Math.PI / 2.0 * Math.Clamp(share < top ? share / top : (1.0 - share) / (1.0 - top), 0.0, 1.0));
}
