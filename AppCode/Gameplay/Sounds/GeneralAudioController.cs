/*
 * Plays button and repair sounds as one-shots on two audio sources. PostInject settles which
 * instance stays: the first takes the slot in the shared GeneralAudioManager, through which
 * requests are forwarded, and survives scene loads. OnDestroyed frees that slot.
 */
using Engine.Audio;
using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.Kit.Sounds;

namespace PDLX.Gameplay.Sounds;

/// <summary>Plays the sounds of buttons and repairs. The first instance persists across scenes; later ones destroy themselves.</summary>
public sealed class GeneralAudioController : Component, IInjectOnLoad, IInjectionCallback, IButtonSounds
{
    public required AudioSource UiAudioSource { get; set; }

    public required AudioSource SfxAudioSource { get; set; }

    public AudioClipWithVolume? NormalButtonClick { get; set; }

    public AudioClipWithVolume? SpendButtonClick { get; set; }

    public AudioClipWithVolume? CancelButtonClick { get; set; }

    public AudioClipWithVolume? ErrorTone { get; set; }

    public AudioClipWithVolume? RepairSound { get; set; }

    [InjectedProperty]
    private GeneralAudioManager Manager { get; set; } = null!;

    public void PostInject(Action<object> inject)
    {
        // The IsAlive check lets a new instance replace a registered one that has been destroyed.
        // The comparison keeps a repeated injection from destroying the holder itself.
        if (Manager.GeneralController.IsAlive() && Manager.GeneralController != this)
        {
            SceneObject.Destroy();
            return;
        }

        Manager.GeneralController = this;
        World.Current.Scenes.KeepAcrossLoads(SceneObject);
    }

    public void PlayNormalButtonClick() => Play(UiAudioSource, NormalButtonClick);

    public void PlaySpendButtonClick() => Play(UiAudioSource, SpendButtonClick);

    public void PlayCancelButtonClick() => Play(UiAudioSource, CancelButtonClick);

    public void PlayErrorTone() => Play(UiAudioSource, ErrorTone);

    public void PlayRepairSound() => Play(SfxAudioSource, RepairSound);

    protected override void OnDestroyed()
    {
        // A rejected duplicate gets here too, so only the holder may clear the slot. Manager is
        // still null if injection never happened.
        if (Manager?.GeneralController == this)
            Manager.GeneralController = null;
    }

    private static void Play(AudioSource source, AudioClipWithVolume? sound) => source.PlayOneShot(sound?.Clip, sound?.Volume ?? 0f);
}
