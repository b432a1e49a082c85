/*
 * Sets up the two sets of sounds used outside races, each on an object of its own below the given
 * parent. The general sounds are loaded at once through Keep, so they need the world, while the
 * menu sounds are only described by their paths through Sound.
 */
using Engine.Audio;
using Engine.Frames;
using PDLX.Gameplay.Sounds;

namespace PDLX.Content.Templates.Speakers;

/// <summary>What is heard outside races.</summary>
public static class MenuSpeakers
{
    /// <summary>The clicks of the whole game. They belong into its first scene.</summary>
    public static void AddGeneral(SceneObject parent, World world)
    {
        // The two AddSource calls below create separate sources on this object, so clicks and
        // effects do not share one.
        var place = new SceneObject("General sounds", parent);
        place.AddComponent(
            new GeneralAudioController
            {
                UiAudioSource = AddSource(place),
                SfxAudioSource = AddSource(place),
                NormalButtonClick = Keep(world, "Menu/Click"),
                SpendButtonClick = Keep(world, "Menu/Spend"),
                CancelButtonClick = Keep(world, "Menu/Cancel"),
                ErrorTone = Keep(world, "Menu/Error"),
                RepairSound = Keep(world, "Menu/Repair"),
            }
        );
    }

    /// <summary>The fanfares and coins of a menu.</summary>
    public static void AddMenu(SceneObject parent)
    {
        var place = new SceneObject("Menu sounds", parent);
        place.AddComponent(
            new MenuAudioController
            {
                AudioSource = AddSource(place),
                DefaultFlyingCoinCollection = Sound("Coin1"),
                NewCarUnlockReveal = Sound("NewCar"),
                RestorationCompleteFanfare = Sound("Restoration"),
                DefaultReward = Sound("Reward"),
                RewardBundleClaimChime = Sound("Bundle"),
                PartsSwapped = Sound("PartsSwapped"),
                PartsUpgradeSuccessful = Sound("Upgraded"),
                SponsorshipCardFlip = Sound("CardFlip1"),
            }
        );
    }

    private static AudioSource AddSource(SceneObject place) => place.AddComponent(new AudioSource { Group = AudioGroup.Sfx });

    /// <summary>
    /// Only names the clip and loads nothing here. It adds the Menu folder itself, whereas names
    /// given to Keep must include it: "Coin1" becomes "Sounds/Menu/Coin1".
    /// </summary>
    private static ContentAudioClipWithVolume Sound(string name) => new() { Clip = $"Sounds/Menu/{name}" };

    /// <summary>Loads a clip, and keeps it for as long as the game runs.</summary>
    private static AudioClipWithVolume Keep(World world, string name)
    {
        var sound = new AudioClipWithVolume();
        // Loading finishes later than this method returns. The caller already holds the sound
        // object, and the handler fills in its clip, so until then the clip is not set by this
        // code.
        world.Content.LoadAsync<AudioClip>($"Sounds/{name}").Completed += loaded => sound.Clip = loaded.Result;
        return sound;
    }
}
