/*
 * Checks that six calls of PlayCardReveal on one CrateSounds play CardReveal1 to CardReveal6 in
 * that order, each once.
 */
using PDLX.Crates.Opening;

namespace Tests.AppCode.Crates.Opening;

public class CrateSoundsTests
{
    [Fact]
    public void Each_card_of_a_crate_has_a_sound_of_its_own()
    {
        using var test = new TestWorld();
        string[] reveals = [.. Enumerable.Range(1, 6).Select(static card => $"Crates/CardReveal{card}")];
        var heard = new HeardSounds(test, [.. reveals.Select(static name => new[] { name })]);
        // The log must equal the six reveals alone, so the other crate and card sounds are added
        // as silent.
        heard.AddSilent("Crates/Slam", "Crates/Open", "Crates/Burst", "Crates/Zap", "Menu/CardFlip1", "Menu/CardFlip2", "Menu/CardFlip3");
        var sounds = test.Scene.Create("Crate").AddComponent<CrateSounds>();
        heard.RunFrames(2);

        foreach (var _ in reveals)
        {
            sounds.PlayCardReveal();
            heard.RunFrames(10);
        }

        Assert.Equal(reveals, heard.Log);
    }
}
