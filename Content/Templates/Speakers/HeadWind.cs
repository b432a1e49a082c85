/*
 * Drives the volume and pitch of a wind loop by how fast the audio listener moves. The clip loads
 * in Start and plays once it arrives, while Update adjusts the source every frame.
 */
using Engine.Audio;
using Lattix.Util.Content;

namespace PDLX.Content.Templates.Speakers;

/// <summary>The air that rushes past whoever rides along: the faster, the louder and sharper.</summary>
internal sealed class HeadWind : Component
{
    private const float FullSpeed = 90f;
    private const float StandingPitch = 0.7f;
    private const float FullSpeedPitch = 1.5f;

    public required AudioSource Source { get; set; }

    protected override void Start() =>
        ContentLoaderHelper.LoadAudioClip(
            "Sounds/Weather/Wind",
            this,
            clip =>
            {
                Source.Clip = clip;
                Source.Play();
            }
        );

    protected override void Update()
    {
        // Capped at 1. At a speed of 45 the volume is 0.5 and the pitch 1.1; without a listener
        // the wind is silent.
        var speed = World.Audio.Listener is { } ears ? Math.Min(1f, ears.Velocity.Length() / FullSpeed) : 0f;
        (Source.Volume, Source.Pitch) = (speed, float.Lerp(StandingPitch, FullSpeedPitch, speed));
    }
}
