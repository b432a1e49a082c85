/*
 * Requests the clips of a race up front and plays them on one speaker. The constructor turns the
 * configuration into LoadedGameplayClip objects tied to the owner, and the Play methods choose one
 * and hand it the speaker. A null speaker makes the whole object silent.
 */
using Engine.Audio;
using Lattix.Util.Collections;
using PDLX.Gameplay.Timing;

namespace PDLX.Gameplay.Sounds;

/// <summary>The tones, chimes and crowd reactions of one race.</summary>
internal sealed class LoadedRaceSounds
{
    private readonly AudioSource? speaker;
    private readonly LoadedGameplayClip[] countdown;
    private readonly LoadedGameplayClip[] winReactions;
    private readonly LoadedGameplayClip[] loseReactions;
    private readonly LoadedGameplayClip falseStart;
    private readonly Dictionary<LaunchFeedbackTier, LoadedGameplayClip> launchChimes;
    private readonly Dictionary<ShiftFeedbackTier, LoadedGameplayClip> shiftChimes;

    public LoadedRaceSounds(Component owner, RacingGameplayAudioConfiguration config, AudioSource? speaker)
    {
        this.speaker = speaker;
        // Countdown tones are configured without a volume, so the wrapper gives them its default
        // of 1. Their order matters, because the tick is used as the index.
        countdown = [.. config.CountdownSounds.Select(tone => Load(new ContentAudioClipWithVolume { Clip = tone }))];
        winReactions = [.. config.WinAudienceSounds.Select(Load)];
        loseReactions = [.. config.LoseAudienceSounds.Select(Load)];
        falseStart = Load(config.FalseStartSound);
        launchChimes = new()
        {
            [LaunchFeedbackTier.Perfect] = Load(config.LaunchPerfectChime),
            [LaunchFeedbackTier.Great] = Load(config.LaunchGreatChime),
            [LaunchFeedbackTier.Good] = Load(config.LaunchGoodChime),
            [LaunchFeedbackTier.Bad] = Load(config.LaunchBadChime),
        };
        shiftChimes = new()
        {
            [ShiftFeedbackTier.Great] = Load(config.ShiftGreatChime),
            [ShiftFeedbackTier.Good] = Load(config.ShiftGoodChime),
            [ShiftFeedbackTier.Bad] = Load(config.ShiftBadChime),
        };

        LoadedGameplayClip Load(ContentAudioClipWithVolume? sound) => new(owner, sound);
    }

    /// <param name="tick">0 for green; a light without a tone is silent.</param>
    public void PlayCountdown(int tick)
    {
        // With three tones, ticks 0 to 2 are heard, while -1 and 3 are ignored.
        if (tick >= 0 && tick < countdown.Length)
            countdown[tick].PlayOn(speaker);
    }

    public void PlayFalseStart() => falseStart.PlayOn(speaker);

    /// <summary>
    /// The lookup throws for a tier without an entry, so a new tier needs one in the constructor's
    /// table. An unset sound is harmless, as Load accepts null.
    /// </summary>
    public void PlayLaunch(LaunchFeedbackTier tier) => launchChimes[tier].PlayOn(speaker);

    public void PlayShift(ShiftFeedbackTier tier) => shiftChimes[tier].PlayOn(speaker);

    public void PlayWinReaction() => PlayAny(winReactions);

    public void PlayLoseReaction() => PlayAny(loseReactions);

    /// <summary>
    /// Draws only among clips that have loaded: if one of three is ready, that one plays, and if
    /// none is, nothing does.
    /// </summary>
    private void PlayAny(LoadedGameplayClip[] reactions) =>
        reactions.Where(static reaction => reaction.Clip is not null).ToArray().RandomElement()?.PlayOn(speaker);
}
