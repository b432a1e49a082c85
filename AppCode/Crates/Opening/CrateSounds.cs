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
    private LoadedGameplayClip cardReveal = null!;
    private LoadedGameplayClip zap = null!;
    private LoadedGameplayClip[] cardFlips = [];
    private LoadedGameplayClip? lastFlip;

    public void PlaySlam() => slam.PlayOn(source);

    public void PlayOpen() => open.PlayOn(source);

    public void PlayBurst() => burst.PlayOn(source);

    public void PlayCardReveal() => cardReveal.PlayOn(source);

    public void PlayZap() => zap.PlayOn(source);

    /// <summary>Never the same clip twice in a row.</summary>
    public void PlayCardFlip()
    {
        lastFlip = Array.FindAll(cardFlips, flip => flip != lastFlip).RandomElement(SeededRandom.Shared);
        lastFlip?.PlayOn(source);
    }

    protected override void OnCreated()
    {
        source = SceneObject.AddComponent(new AudioSource { Group = AudioGroup.Sfx });
        slam = Load("Crates/Slam");
        open = Load("Crates/Open");
        burst = Load("Crates/Burst");
        cardReveal = Load("Crates/CardReveal");
        zap = Load("Crates/Zap");
        cardFlips = [Load("Menu/CardFlip1"), Load("Menu/CardFlip2"), Load("Menu/CardFlip3")];
    }

    private LoadedGameplayClip Load(string name) => new(this, new ContentAudioClipWithVolume { Clip = $"Sounds/{name}" });
}
