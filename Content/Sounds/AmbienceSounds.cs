/*
 * Lists the crowd and weather sounds as recipes, whose waves are computed only when their function
 * is called. Crowds are made by strewing small pools of synthetic voices and claps over a stretch
 * of time; rain and wind are mostly filtered noise. Each recipe yields a left and a right wave.
 * Murmurs, rain and wind are loops, while cheers and sighs pass through Ending to fade out. The
 * seeds are fixed, and differ between the variants of a sound so that these don't sound alike.
 */
using PDLX.Content.Sounds.Synthesis;
using static PDLX.Content.Sounds.Synthesis.Instruments;

namespace PDLX.Content.Sounds;

/// <summary>The people behind the fence, and the weather.</summary>
internal static class AmbienceSounds
{
    /// <summary>
    /// Shared by both murmurs and the rain, so they change together; the wind has its own value.
    /// </summary>
    private const double Background = -8.0;
    /// <summary>
    /// The drops and the rush must be equally long, or they would not loop together.
    /// </summary>
    private const double RainSeconds = 6.0;

    /// <summary>
    /// The numbers are the middles of the three band filters in Voice, in hertz.
    /// </summary>
    private static readonly Vowel A = new(730.0, 1090.0, 2440.0);
    private static readonly Vowel E = new(530.0, 1840.0, 2480.0);
    private static readonly Vowel O = new(520.0, 840.0, 2410.0);
    private static readonly Vowel U = new(320.0, 870.0, 2240.0);

    public static IReadOnlyList<SoundRecipe> All { get; } =
    [
        new("Crowd/Ambience1", () => Murmur(101), Background),
        new("Crowd/Ambience2", () => Murmur(202), Background),
        new("Crowd/Win1", () => Cheer(303)),
        new("Crowd/Win2", () => Cheer(404)),
        new("Crowd/Lose1", () => Sigh(505), -2.0),
        new("Crowd/Lose2", () => Sigh(606), -2.0),
        new("Weather/Rain", Rain, Background),
        new("Weather/Wind", Wind, -4.0),
    ];

    /// <summary>
    /// A loop, so it has no swell and no fade, which would be heard each time it starts again.
    /// </summary>
    private static Wave[] Murmur(uint seed) =>
        new Scatter(11.0, isLoop: true, seed)
            .Strew(Voices(seed, 36, (95.0, 230.0), (0.12, 0.4), 0.92, A, E, O, U), 2400)
            .Strew(Claps(seed), 95, gain: 0.25)
            .In(1.1, 0.8);

    /// <summary>Shouts that climb, and applause that outlasts them.</summary>
    private static Wave[] Cheer(uint seed) =>
        Ending(
            new Scatter(6.5, isLoop: false, seed)
                .Strew(Voices(seed, 30, (170.0, 420.0), (0.5, 1.3), 1.25, A, E, A, U), 620, density: Swell(0.35, 1.7))
                .Strew(Claps(seed), 4200, gain: 0.9, density: Swell(0.8, 2.6))
                .In(1.2, 0.7)
        );

    /// <summary>A long "oh" that sinks, and some polite hands.</summary>
    private static Wave[] Sigh(uint seed) =>
        Ending(
            new Scatter(3.6, isLoop: false, seed)
                .Strew(Voices(seed, 26, (120.0, 290.0), (0.8, 1.3), 0.72, O, O, U), 260, density: Swell(0.2, 0.35))
                .Strew(Claps(seed), 420, gain: 0.35, density: Swell(1.5, 0.8))
                .In(1.2, 0.7)
        );

    /// <summary>
    /// Fades each side in place, 0.03 seconds in against a click and 1.2 out, and returns the same
    /// array.
    /// </summary>
    private static Wave[] Ending(Wave[] sides)
    {
        foreach (var side in sides)
            side.Fade(0.03, 1.2);
        return sides;
    }

    /// <summary>Rises to its moment and dies away over about a given time.</summary>
    private static Func<double, double> Swell(double at, double fall) => time => time < at ? time / at : Math.Exp((at - time) / fall);

    /// <summary>
    /// Makes a pool of voices with random pitch and length. Vowels are dealt out in turn, so naming
    /// one twice makes it more common: O, O, U with 26 voices gives 18 times O and 8 times U.
    /// </summary>
    private static Wave[] Voices(
        uint seed,
        int count,
        (double Low, double High) hertz,
        (double Short, double Long) seconds,
        double bend,
        params Vowel[] vowels
    )
    {
        var random = new NoiseSource(seed);
        var voices = new Wave[count];
        for (var i = 0; i < count; i++)
        {
            // Pitch is drawn before length; swapping the draws would change every voice of a seed.
            var (pitch, length) = (random.Between(hertz.Low, hertz.High), random.Between(seconds.Short, seconds.Long));
            voices[i] = Voice(vowels[i % vowels.Length], pitch, length, bend, (uint)i + seed);
        }

        return voices;
    }

    /// <param name="bend">The last note as a share of the first.</param>
    private static Wave Voice(Vowel vowel, double hertz, double seconds, double bend, uint seed)
    {
        // Glides evenly in pitch from the first note to its share at the end: 200 Hz with a bend
        // of 1.25 ends near 250, with 0.72 near 144. The sine adds a tremble of 1.2 percent, about
        // five times a second.
        double Note(double time) => hertz * Math.Pow(bend, time / seconds) * (1.0 + (0.012 * Math.Sin(time * 34.0)));
        // The filters change the wave they work on, so the first two get copies and the last may
        // use up the throat itself.
        var throat = Wave.Shot(seconds).Saw(Note).Noise(seed, 0.25);
        return Wave.Shot(seconds)
            .Add(throat.Copy().BandPass(vowel.First, 5.0))
            .Add(throat.Copy().BandPass(vowel.Second, 8.0), gain: 0.6)
            .Add(throat.BandPass(vowel.Third, 8.0), gain: 0.25)
            .Fade(seconds * 0.25, seconds * 0.5);
    }

    /// <summary>
    /// Twelve ticks from 900 to 2220 in steps of 120, each with its own seed.
    /// </summary>
    private static Wave[] Claps(uint seed) => [.. Enumerable.Range(0, 12).Select(i => Tick(900.0 + (i * 120.0), 0.035, seed + (uint)i))];

    /// <summary>Drops near by, and far more that are one soft rush.</summary>
    private static Wave[] Rain()
    {
        // Higher drops are shorter: from 700 and 0.02 to about 5080 and 0.0108. The length would
        // reach 0 at the fiftieth step, so the count must stay below that.
        var drops = Enumerable.Range(0, 24).Select(i => Tick(700.0 * Math.Pow(1.09, i), 0.02 - (0.0004 * i), (uint)i + 9)).ToArray();
        var rain = new Scatter(RainSeconds, isLoop: true, 11).Strew(drops, 2600, gain: 0.3);
        // Rush also uses the seed after its own, so 1 and 3 keep the noise of the two sides apart.
        rain.Left.Add(Rush(1));
        rain.Right.Add(Rush(3));
        return [rain.Left.LowPass(6000.0), rain.Right.LowPass(6000.0)];

        static Wave Rush(uint seed) =>
            Wave.Loop(RainSeconds)
                .Add(Wave.Loop(RainSeconds).Noise(seed).BandPass(2600.0, 0.4), gain: 0.1)
                .Add(Wave.Loop(RainSeconds).Noise(seed + 1).BandPass(500.0, 0.5), gain: 0.2);
    }

    /// <summary>
    /// Different seeds and phases let the gusts reach the two sides at different moments.
    /// </summary>
    private static Wave[] Wind() => [Gusts(1, 0.0), Gusts(2, 1.1)];

    /// <summary>Gusts come and go in whole turns of the loop, so that its end is its beginning.</summary>
    private static Wave Gusts(uint seed, double phase)
    {
        const double seconds = 9.0;
        const double turn = Math.Tau / seconds;
        // One and three turns in a loop, with shares that add up to 1, so the result stays within
        // -1 and 1. That keeps the filter between about 343 and 672 Hz and the loudness between
        // 0.5 and 1.
        double Gust(double time) => (0.6 * Math.Sin((turn * time) + phase)) + (0.4 * Math.Sin((turn * 3.0 * time) + (phase * 2.0)));
        return Wave.Loop(seconds)
            .Noise(seed)
            .Filter(time => 480.0 * Math.Pow(1.4, Gust(time)), 1.2, FilterKind.Band)
            .Shape(time => 0.75 + (0.25 * Gust(time)))
            .Add(Wave.Loop(seconds).Noise(seed + 5).BandPass(1600.0, 0.5), gain: 0.25)
            .LowPass(5000.0);
    }

    /// <summary>The three strongest tones of an open mouth.</summary>
    private readonly record struct Vowel(double First, double Second, double Third);
}
