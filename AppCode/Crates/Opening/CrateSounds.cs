/*
 * Plays the sounds of a crate opening through one audio source in the effects group. OnCreated
 * makes the source and loads the clips, so it has to run before a Play method is called. Reveals
 * and flips also remember something between calls: how many cards were revealed and which flip
 * clip came last.
 */
using Engine.Audio;
using Lattix.Util.Collections;
using PDLX.Gameplay.Sounds;

namespace PDLX.Crates.Opening;

/// <summary>The sounds of a crate being opened.</summary>
public sealed class CrateSounds : Component
{
    private AudioSource source = null!;
    private LoadedGameplayClip slam = null!;
    private LoadedGameplayClip open = null!;
    private LoadedGameplayClip burst = null!;
    private LoadedGameplayClip zap = null!;
    private LoadedGameplayClip[] cardReveals = [];
    private LoadedGameplayClip[] cardFlips = [];
    private int revealedCards;
    private LoadedGameplayClip? lastFlip;

    public void PlaySlam() => slam.PlayOn(source);

    public void PlayOpen() => open.PlayOn(source);

    public void PlayBurst() => burst.PlayOn(source);

    /// <summary>Each card sounds higher than the one before it.</summary>
    public void PlayCardReveal()
    {
        // The first card takes index 0 and the sixth index 5. Later cards stay at 5 and repeat the
        // last clip instead of running past the array.
        cardReveals[Math.Min(revealedCards, cardReveals.Length - 1)].PlayOn(source);
        revealedCards++;
    }

    public void PlayZap() => zap.PlayOn(source);

    /// <summary>Never the same clip twice in a row.</summary>
    public void PlayCardFlip()
    {
        // On the first call lastFlip is null, so all three clips can be drawn; afterwards the
        // choice is between the other two.
        lastFlip = Array.FindAll(cardFlips, flip => flip != lastFlip).RandomElement(SeededRandom.Shared);
        lastFlip?.PlayOn(source);
    }

    protected override void OnCreated()
    {
        source = SceneObject.AddComponent(new AudioSource { Group = AudioGroup.Sfx });
        slam = Load("Crates/Slam");
        open = Load("Crates/Open");
        burst = Load("Crates/Burst");
        cardReveals = [.. Enumerable.Range(1, 6).Select(card => Load($"Crates/CardReveal{card}"))];
        zap = Load("Crates/Zap");
        cardFlips = [Load("Menu/CardFlip1"), Load("Menu/CardFlip2"), Load("Menu/CardFlip3")];
    }

    private LoadedGameplayClip Load(string name) => new(this, new ContentAudioClipWithVolume { Clip = $"Sounds/{name}" });
}
