/*
 * Plays one car's engine through four layers, each wrapping its own audio source. Initialize
 * builds the layers and loads their clips, so it must come before any call that switches them.
 * Callers start and stop layers, and Update then steers the pitch of those that are wanted: from
 * engine speed while driving, from elapsed time in a burnout and from the player's input while
 * revving. After the finish, BeginPostRaceTransition takes the driving layer off the engine speed
 * and lets it sink to a fixed pitch until StartSustain resets it.
 */
using Engine.Audio;
using Lattix.Util.Collections;
using PDLX.Gameplay.Cars;

namespace PDLX.Gameplay.Sounds;

/// <summary>
/// The engine of one car in four layers: idling, revving up, driving and spinning its tyres. The race audio or the replay
/// switches the layers; the pitch follows the car by itself.
/// </summary>
public sealed class VehicleAudioPlayer : Component
{
    /// <summary>Keeps the player's own engine in front.</summary>
    private const float OpponentLoudness = 0.45f;

    private AbstractCarController car = null!;
    private bool isLocalPlayer;
    private EngineLayer idle = null!;
    private EngineLayer rev = null!;
    private EngineLayer sustain = null!;
    private EngineLayer burnout = null!;

    /// <summary>
    /// Takes the place of the car's own engine speed while it is set; null means the car is read.
    /// </summary>
    private float? engineRpmOverride;
    private double burnoutStartTime;
    /// <summary>
    /// Gear changes counted since StartSustain. Each one shifts the driving pitch by
    /// EngineShiftPitchAdjustment.
    /// </summary>
    private int upshiftCount;

    /// <summary>How fast the pitch sinks after the finish; null before it.</summary>
    private float? dampingPerSecond;

    /// <summary>Raised when the car begins to drive.</summary>
    public event Action? EngineSustainStarted;

    // All but the sound of revving up are loops.

    public required AudioSource IdleSource { get; set; }

    public required AudioSource RevSource { get; set; }

    public required AudioSource SustainSource { get; set; }

    public required AudioSource BurnoutSource { get; set; }

    /// <summary>The sounds of the car's class; null for a silent car.</summary>
    public VehicleSoundGroupConfiguration? SoundGroup { get; private set; }

    public bool EngineSustainActive => sustain.IsWanted;

    private VehicleConfigurationData CarConfig => car.VehicleConfig;

    /// <summary>Must be called first.</summary>
    /// <param name="isLocalPlayer">Only the player's own car is heard revving up.</param>
    public void Initialize(VehicleSoundGroupConfiguration? cfg, bool isLocalPlayer, AbstractCarController car)
    {
        SoundGroup = cfg;
        this.isLocalPlayer = isLocalPlayer;
        this.car = car;
        // Given to all four layers, so the opponent's whole engine plays at 0.45 of the player's
        // loudness.
        var loudness = isLocalPlayer ? 1f : OpponentLoudness;
        idle = new EngineLayer(this, IdleSource, loudness);
        rev = new EngineLayer(this, RevSource, loudness);
        // Without a sound group the fade lasts 0 seconds.
        sustain = new EngineLayer(this, SustainSource, loudness) { FadeInSeconds = cfg?.SustainFadeInSeconds ?? 0f };
        burnout = new EngineLayer(this, BurnoutSource, loudness) { FadeInSeconds = cfg?.BurnoutFadeInSeconds ?? 0f };
        car.GearChanged += OnGearChanged;

        idle.Load(cfg?.EngineIdleSounds.RandomElement());
        // StartRev and StopRev return early for other cars, so the clip would never be used there.
        if (isLocalPlayer)
            rev.Load(cfg?.RevSound);
        sustain.Load(cfg?.EngineSustainSound);
        burnout.Load(cfg?.BurnoutSound);
    }

    public void StartIdle() => idle.Start();

    public void FadeInIdle() => idle.Start(SoundGroup?.FinishLineEngineFadeSeconds ?? 0f);

    public void StopIdle() => idle.Stop();

    public void StartRev()
    {
        if (!isLocalPlayer)
            return;

        // Set before the start, so that the sound does not begin at the pitch where the last pull
        // ended. Update raises it from here.
        rev.Pitch = CarConfig.RevMinPitch;
        rev.Start();
        // The idle layer only recedes instead of stopping, which lets StopRev bring it back.
        idle.Recede(isHidden: true);
    }

    public void StopRev()
    {
        if (!isLocalPlayer)
            return;

        rev.Stop();
        idle.Recede(isHidden: false);
    }

    public void StartSustain()
    {
        // Read before the layer starts, because starting changes it. A repeated call resets pitch
        // and upshifts but does not raise the event again.
        var wasActive = EngineSustainActive;
        // Ends a sinking pitch left over from an earlier finish; otherwise FollowEngine would keep
        // ignoring the engine speed.
        dampingPerSecond = null;
        upshiftCount = 0;
        sustain.Pitch = CarConfig.EngineStartPitch;
        sustain.Start();
        if (!wasActive)
            EngineSustainStarted?.Invoke();
    }

    public void StopSustain() => sustain.Stop();

    public void FadeOutSustain()
    {
        if (EngineSustainActive)
            sustain.FadeOut(SoundGroup?.FinishLineEngineFadeSeconds ?? 0f);
    }

    /// <summary>Lowers volume and pitch after the finish, while the car rolls out.</summary>
    public void BeginPostRaceTransition()
    {
        // A car that is not driving or has no sounds has nothing to lower, so dampingPerSecond
        // stays as it was.
        if (!EngineSustainActive || SoundGroup is not { } sounds)
            return;

        var seconds = sounds.FinishLineSustainDampAfterCrossSeconds;
        // Spreads the distance to the target evenly over the time: from pitch 1.25 to 0.85 in 2
        // seconds gives 0.2 per second. Without a duration the rate is so large that the pitch
        // jumps in the next update.
        dampingPerSecond = seconds > 0f ? Math.Abs(sounds.FinishLineSustainTargetPitch - sustain.Pitch) / seconds : float.MaxValue;
        sustain.Damp(sounds.FinishLineSustainTargetVolume, seconds);
    }

    public void StartBurnout()
    {
        // FollowBurnout measures its progress from this moment, so a repeated call begins the
        // pitch curve anew.
        burnoutStartTime = Clock.Time;
        burnout.Pitch = CarConfig.BurnoutMinPitch;
        burnout.Start();
    }

    public void StopBurnout() => burnout.Stop();

    public void Pause()
    {
        // Works on the sources rather than the layers, so pausing does not go through their Start
        // and Stop.
        IdleSource.Pause();
        RevSource.Pause();
        SustainSource.Pause();
        BurnoutSource.Pause();
    }

    public void Resume()
    {
        IdleSource.Resume();
        RevSource.Resume();
        SustainSource.Resume();
        BurnoutSource.Resume();
    }

    /// <summary>Turns the doppler effect off.</summary>
    public void SuspendDoppler() => SustainSource.DopplerLevel = 0f;

    public void RestoreDoppler() => SustainSource.DopplerLevel = SoundGroup?.DopplerLevel ?? 0f;

    public void ApplyLiveRaceSpatialBlend() =>
        SustainSource.SpatialBlend = SoundGroup?.LiveRaceSustainSpatialBlend ?? SustainSource.SpatialBlend;

    /// <summary>Places the sound of the engine fully at the car.</summary>
    public void ApplyReplaySpatialBlend() => SustainSource.SpatialBlend = 1f;

    /// <summary>Sets the engine speed for the pitch in a replay, whose cars have no running engine.</summary>
    public void OverrideEngineRpm(float rpm) => engineRpmOverride = rpm;

    public void ClearEngineRpmOverride() => engineRpmOverride = null;

    protected override void Update()
    {
        // A silent car has no curves to follow.
        if (SoundGroup is not { } sounds)
            return;

        if (EngineSustainActive)
            FollowEngine(sounds);
        if (burnout.IsWanted)
            FollowBurnout(sounds);
        if (rev.IsWanted)
            rev.Pitch = float.Lerp(CarConfig.RevMinPitch, CarConfig.RevMaxPitch, Share(sounds.RevPitchCurve, car.NormalizedRevInput));
    }

    /// <summary>
    /// The car is null when the component is destroyed before Initialize.
    /// </summary>
    protected override void OnDestroyed() => car?.GearChanged -= OnGearChanged;

    /// <summary>
    /// Clamps before and after the curve, so a curve that overshoots cannot push a pitch past its
    /// configured ends.
    /// </summary>
    private static float Share(AnimationCurve curve, float share) => Math.Clamp(curve.Evaluate(Math.Clamp(share, 0f, 1f)), 0f, 1f);

    private void FollowEngine(VehicleSoundGroupConfiguration sounds)
    {
        // After the finish the engine speed no longer matters, and the pitch moves at a constant
        // rate until it rests at the target.
        if (dampingPerSecond is { } damping)
        {
            sustain.Pitch = Smoothing.MoveTowards(sustain.Pitch, sounds.FinishLineSustainTargetPitch, damping * Clock.DeltaTime);
            return;
        }

        var share = Share(sounds.EnginePitchCurve, CarConfig.GetNormalizedRpm(engineRpmOverride ?? car.CurrentRPM));
        // With a start pitch of 1, an end pitch of 2, a share of 0.5 and two upshifts at 0.1 each,
        // the result is 1.7. The upshift part comes after the clamped share and can carry the
        // pitch beyond the end pitch.
        var pitch =
            float.Lerp(CarConfig.EngineStartPitch, CarConfig.EngineEndPitch, share) + (sounds.EngineShiftPitchAdjustment * upshiftCount);
        Glide(sustain, pitch, sounds);
    }

    private void FollowBurnout(VehicleSoundGroupConfiguration sounds)
    {
        var elapsed = (float)(Clock.Time - burnoutStartTime);
        // Checking the duration first also prevents a division by zero. With 2 seconds, an elapsed
        // time of 0.5 reads the curve at 0.25; after 2 seconds the pitch glides to its resting
        // value.
        if (sounds.BurnoutDuration > 0f && elapsed <= sounds.BurnoutDuration)
            burnout.Pitch = float.Lerp(
                CarConfig.BurnoutMinPitch,
                CarConfig.BurnoutMaxPitch,
                Share(sounds.BurnoutRpmCurve, elapsed / sounds.BurnoutDuration)
            );
        else
            Glide(burnout, sounds.BurnoutPostDurationPitch, sounds);
    }

    /// <summary>
    /// Limits the step per frame: at a rate of 4 and a frame of 0.02 seconds, the pitch moves by at
    /// most 0.08.
    /// </summary>
    private void Glide(EngineLayer layer, float pitch, VehicleSoundGroupConfiguration sounds) =>
        layer.Pitch =
            sounds.EnginePitchChangeRatePerSecond > 0f
                ? Smoothing.MoveTowards(layer.Pitch, pitch, sounds.EnginePitchChangeRatePerSecond * Clock.DeltaTime)
                : pitch;

    private void OnGearChanged(int gear)
    {
        // A change into first gear or neutral does not count, nor does one while the car is not
        // driving or after the finish.
        if (gear > 1 && EngineSustainActive && dampingPerSecond is null)
            upshiftCount++;
    }
}
