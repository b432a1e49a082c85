/*
 * Assembles the sounds of a race. AddTo puts music, head wind and the audio manager on one object
 * below the race and returns the manager, which also receives the shared configuration and an
 * engine object to use as its prefab. AddRain is separate and is called for the weather, so a dry
 * race has no rain source.
 */
using Engine.Audio;
using PDLX.Gameplay.Sounds;
using PDLX.Shared.TrackConditions;

namespace PDLX.Content.Templates.Speakers;

/// <summary>What is heard in a race, and from where.</summary>
public static class RaceSpeakers
{
    /// <summary>An engine that stands beside the ears; further away it gets quieter.</summary>
    private const float EngineFullVolumeMeters = 6f;

    /// <summary>
    /// Used for the idle, sustain and burnout loops; the rev loop gets 0 instead.
    /// </summary>
    private const float StandingEngineSpatialBlend = 0.6f;

    /// <summary>
    /// One instance serves every race, so a change made to it at run time would carry over to the
    /// next. The countdown list has four entries, green first at index 0 and then amber three
    /// times, so its order is not the order in which lights usually turn.
    /// </summary>
    private static readonly RacingGameplayAudioConfiguration Configuration = new()
    {
        CrowdAmbienceSounds = [Sound("Crowd/Ambience1"), Sound("Crowd/Ambience2")],
        CountdownSounds = ["Sounds/Race/CountdownGreen", .. Enumerable.Repeat("Sounds/Race/CountdownAmber", 3)],
        WinAudienceSounds = [Sound("Crowd/Win1"), Sound("Crowd/Win2")],
        LoseAudienceSounds = [Sound("Crowd/Lose1"), Sound("Crowd/Lose2")],
        LaunchPerfectChime = Sound("Race/LaunchPerfect"),
        LaunchGreatChime = Sound("Race/LaunchGreat"),
        LaunchGoodChime = Sound("Race/LaunchGood"),
        LaunchBadChime = Sound("Race/LaunchBad"),
        FalseStartSound = Sound("Race/FalseStart"),
        ShiftGreatChime = Sound("Race/ShiftGreat"),
        ShiftGoodChime = Sound("Race/ShiftGood"),
        ShiftBadChime = Sound("Race/ShiftBad"),
    };

    public static RacingAudioManager AddTo(SceneObject race)
    {
        var place = new SceneObject("Sounds", race);
        place.AddComponent<RaceMusic>();
        // HeadWind sets only the clip, volume and pitch of its source, so looping, group and the
        // tie to game time have to be given here.
        place.AddComponent(
            new HeadWind
            {
                Source = place.AddComponent(
                    new AudioSource
                    {
                        IsLooping = true,
                        Group = AudioGroup.Sfx,
                        FollowsTime = true,
                    }
                ),
            }
        );
        // The manager gets two sources of its own: a plain one for single effects and a looping
        // one for the ambience. Sharing one would make the effects loop as well.
        return place.AddComponent(
            new RacingAudioManager
            {
                GameplayAudioConfig = Configuration,
                GameplaySfxAudioSource = place.AddComponent<AudioSource>(),
                AmbientAudioSource = place.AddComponent(new AudioSource { IsLooping = true }),
                VehicleAudioPlayerPrefab = BuildEngine(),
            }
        );
    }

    /// <summary>Falls on everything alike.</summary>
    public static void AddRain(SceneObject weather) =>
        weather.AddComponent(
            new WeatherSound
            {
                Clip = "Sounds/Weather/Rain",
                Source = weather.AddComponent(new AudioSource { IsLooping = true, Group = AudioGroup.Sfx }),
            }
        );

    /// <summary>
    /// Expects the folder in the name, so "Crowd/Win1" becomes "Sounds/Crowd/Win1".
    /// </summary>
    private static ContentAudioClipWithVolume Sound(string name) => new() { Clip = $"Sounds/{name}" };

    /// <summary>
    /// The engine has no parent, since it is handed over as a prefab and not placed in the race.
    /// Its four loops are separate sources, so each can have its own volume and pitch at the same
    /// moment.
    /// </summary>
    private static VehicleAudioPlayer BuildEngine()
    {
        var engine = new SceneObject("Engine sound");
        return engine.AddComponent(
            new VehicleAudioPlayer
            {
                IdleSource = AddLoop(StandingEngineSpatialBlend),
                RevSource = AddLoop(0f),
                SustainSource = AddLoop(StandingEngineSpatialBlend),
                BurnoutSource = AddLoop(StandingEngineSpatialBlend),
            }
        );

        // Closes over the engine object, so each call adds another source to it. They differ in
        // the spatial blend alone.
        AudioSource AddLoop(float spatialBlend) =>
            engine.AddComponent(
                new AudioSource
                {
                    IsLooping = true,
                    Group = AudioGroup.Sfx,
                    FollowsTime = true,
                    SpatialBlend = spatialBlend,
                    FullVolumeMeters = EngineFullVolumeMeters,
                }
            );
    }
}
