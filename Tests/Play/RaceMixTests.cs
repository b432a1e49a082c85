/*
 * Plays one Nitro race against a computer opponent with the generated sounds and checks how loud
 * the mix gets at its peak.
 */
using PDLX.Content.Sounds;
using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;

namespace Tests.Play;

/// <summary>Listens to a race with the game's own sounds.</summary>
public class RaceMixTests
{
    private static readonly string[] Needed = ["Engines/Nitro", "Race/", "Crowd/"];

    [Fact]
    public void Two_engines_signals_and_the_crowd_fit_into_the_loudspeaker()
    {
        using var test = new TestWorld();
        // ToArray finishes the parallel making of the clips first, so that they are registered one
        // after another. All must be registered before the race begins.
        foreach (
            var clip in SoundLibrary
                .Names.Where(static name => Needed.Any(name.StartsWith))
                .AsParallel()
                .Select(SoundLibrary.Make)
                .ToArray()
        )
            test.World.Content.Register($"Sounds/{clip.Name}", () => clip);
        var speaker = new Loudspeaker(test);
        var race = new HeadlessRace(test.World, () => speaker.Listen());

        race.Begin(new RaceEventOpponentModifier { Type = RaceEventOpponentModifier.OpponentType.Bot }, PerformanceGroup.Nitro);
        race.Drive(new HeadlessDriver());

        // The mixer bends what is louder.
        Assert.InRange(speaker.Heard.Max(MathF.Abs), 0.4f, 0.8f);
    }
}
