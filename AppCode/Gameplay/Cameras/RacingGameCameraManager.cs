/*
 * Turns the course of a race into what its cameras show. Initialize must run before Start and
 * Update, which use the manager and components it stores; SetCars then ties the camera targets to
 * the cars. Race events arrive through SetCameraState and HandleRaceOver, which choose the shot by
 * setting integers on the animator. Update runs every frame and, from the stored race state,
 * adjusts shake, post-processing weight and sideways aim. The camera style is separate from the
 * phase: it lives in the preferences and reaches the animator through UpdateCameraStyle.
 */
using System.Collections;
using Engine.Injection;
using Engine.Rendering.Cameras;
using Engine.Rendering.PostProcessing;
using Lattix.DependencyInjection;
using Lattix.GameData;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Gameplay.Tuning;
using PDLX.Services;
using PDLX.Shared;
using static PDLX.RaceEvents.RaceEventPoolSaveData;
using RaceState = PDLX.Gameplay.Race.RacingGameManager.RaceState;

namespace PDLX.Gameplay.Cameras;

/// <summary>Drives the race cameras: the shot for each phase and camera style, with shake, sway and blur.</summary>
public sealed class RacingGameCameraManager : Component, IInjectOnLoad
{
    public const string RacingGameCameraStyleKey = "RacingGameCameraStyle";

    // The parameters by which a race scene chooses its shot.
    public const string LoadingValue = "Loading";
    public const string RaceStateValue = "RaceState";
    public const string CameraStyleValue = "RacingCameraStyle";

    /// <summary>
    /// Continues the shot numbers 0 to 3 of SetCameraState, but is set apart from them because it
    /// may have to wait for the player to finish.
    /// </summary>
    private const int RaceOverShot = 4;
    private const float ToastSeconds = 3f;

    /// <summary>Applied for one frame when the camera changes in a paused race, because cameras need game time to move.</summary>
    private const double PausedTimeScale = 0.01;

    /// <summary>The styles that the camera button goes through.</summary>
    private static readonly RacingGameCameraStyleType[] RacingGameCameraStyleOrder =
    [
        RacingGameCameraStyleType.Dynamic,
        RacingGameCameraStyleType.Follow,
    ];

    private RacingGameManager gameManager = null!;
    private RacingGameComponents components = null!;
    private CameraNoise? cameraShake;
    private CameraNoise? raceStartShake;
    private PlayerCarController? humanCar;
    private HumanInputController? humanInput;
    private RaceState currentCameraState = RaceState.BeforeStart;
    /// <summary>
    /// Tells apart the two halves of the RaceOver state: the player still driving after the
    /// opponent's win, and the player done.
    /// </summary>
    private bool hasLocalPlayerFinished;
    /// <summary>
    /// The level at which the shake rests. Changing it does not touch the running shake, which
    /// drifts there in UpdateShakes.
    /// </summary>
    private float baseShakeIntensity;
    /// <summary>
    /// The aim without sway. UpdateSway adds to this value instead of to the current offset, so
    /// sway does not pile up from frame to frame.
    /// </summary>
    private Vector3 baseTargetOffset;
    private float sway;

    /// <summary>Whether the cars are still loading.</summary>
    public bool Loading
    {
        set => components.CameraStateAnimator.SetBool(LoadingValue, value);
    }

    public VolumeProfile? VolumeProfile => components.PostProcessingVolume.OrNone()?.Profile;

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration AppConfiguration { get; set; } = null!;

    [InjectedProperty]
    private RaceUIService RaceUIService { get; set; } = null!;

    [InjectedProperty]
    private ToastService ToastService { get; set; } = null!;

    private GameplayConfigurationConstants Constants => (GameplayConfigurationConstants)ConstantsManager.Constants;

    private RacingGameCameraConfiguration Config => AppConfiguration.RacingGameCameraConfig;

    private bool IsLaunching => currentCameraState is RaceState.LaunchStaging or RaceState.LaunchReady;

    private RacingGameCameraStyleType StoredStyle
    {
        // A device with no stored choice gets Dynamic.
        get => (RacingGameCameraStyleType)World.Preferences.GetInt(RacingGameCameraStyleKey, (int)RacingGameCameraStyleType.Dynamic);
        set => World.Preferences.Set(RacingGameCameraStyleKey, (int)value);
    }

    /// <summary>The number that players see for a style.</summary>
    public static int GetCameraStyleOrder(RacingGameCameraStyleType style) =>
        Math.Max(0, Array.IndexOf(RacingGameCameraStyleOrder, style)) + 1;

    public void Initialize(RacingGameManager gameManager, RacingGameComponents components)
    {
        this.gameManager = gameManager;
        this.components = components;
        cameraShake = components.InGameVirtualCamera.GetComponent<CameraNoise>();
        raceStartShake = components.RaceStartRotationComposer?.GetComponent<CameraNoise>();
        ResetCameraShake();
        // The effects start invisible; SetCameraState brings them in when the race begins.
        components.PostProcessingVolume.Weight = 0f;
        components.PostProcessingVolume.IsEnabled = Constants.EnableMotionBlur;
        UpdateCameraStyle();
        RaceUIService.NextCameraStyleButtonPressed += NextCameraStyle;
    }

    /// <summary>Lets the cameras follow the cars.</summary>
    /// <param name="ai">Null when the player races alone.</param>
    public void SetCars(PlayerCarController human, AbstractCarController? ai)
    {
        humanCar = human;
        humanInput = human.GetComponent<HumanInputController>();
        var parts = human.AbstractVehicleComponents.CommonVehicleComponents;
        Attach(components.HumanPlayerCameraTarget, parts?.CameraTarget, keepsRotation: true);
        Attach(components.AIPlayerCameraTarget, ai?.AbstractVehicleComponents.CommonVehicleComponents?.CameraTarget, keepsRotation: true);
        Attach(components.FollowCameraTarget, human.FollowCameraTarget, keepsRotation: false);
        Attach(components.LookBehindCameraTarget, human.LookBehindCameraTarget, keepsRotation: false);

        // A distance or height of 0 means that the car sets none, and the camera keeps its own
        // value.
        if (parts is { FollowDistance: > 0f and var distance })
            components.DynamicFollowCamera?.CameraDistance = distance;
        if (parts is { StartHeightOffset: > 0f and var height } && components.RaceStartCamera is { } startCamera)
            startCamera.FollowOffset = startCamera.FollowOffset with { Y = height };
        baseTargetOffset = components.RaceStartRotationComposer?.TargetOffset ?? Vector3.Zero;

        static void Attach(Transform target, Transform? point, bool keepsRotation)
        {
            // Without a point, as for the missing opponent of a solo race, the target stays where
            // it is.
            if (point is null)
                return;

            // The position is zeroed after the change of parent, so the target sits exactly on the
            // point. Keeping the world placement then preserves only its rotation.
            target.SceneObject.SetParent(point.SceneObject, keepWorldPlacement: keepsRotation);
            target.LocalPosition = Vector3.Zero;
        }
    }

    // The look

    /// <summary>Chooses between the standard motion blur and the smoother one, which costs more.</summary>
    public void UseStandardMotionBlur(bool useStandardMotionBlur)
    {
        // The two calls take opposite values, so at most one of the blurs is active through this
        // method. An effect that the profile lacks is skipped.
        SetVolumeComponentEnabled<MotionBlur>(useStandardMotionBlur);
        SetVolumeComponentEnabled<SmoothMotionBlur>(!useStandardMotionBlur);
    }

    public T? GetVolumeComponent<T>()
        where T : VolumeEffect => VolumeProfile?.Get<T>();

    /// <returns>Whether the post-processing of the race has such an effect.</returns>
    public bool SetVolumeComponentEnabled<T>(bool enable)
        where T : VolumeEffect
    {
        var effect = GetVolumeComponent<T>();
        effect?.IsActive = enable;
        return effect is not null;
    }

    // Shakes

    public void SetPreRaceBaseShake() => baseShakeIntensity = Config.PreRaceBaseShakeIntensity;

    public void SetRaceBaseShake() => baseShakeIntensity = Config.RaceBaseShakeIntensity;

    public void SetPostRaceBaseShake() => baseShakeIntensity = Config.PostRaceBaseShakeIntensity;

    public void TriggerStartRaceShake() => TriggerCameraShake(Config.StartRaceShakeIntensity);

    public void TriggerShiftShake(ShiftData data)
    {
        var byGear = Config.ShiftShakeIntensityPerGear;
        // With the default table of six entries, gear 2 shakes at 0.2 and gear 7 takes the last,
        // 0.5. An empty table means no shake.
        if (byGear.Count > 0)
            TriggerCameraShake(byGear[Math.Clamp(data.Gear, 0, byGear.Count - 1)]);
    }

    /// <summary>Shakes the picture. A stronger shake that still runs is kept.</summary>
    /// <param name="intensity">Negative for the default.</param>
    public void TriggerCameraShake(float intensity) =>
        cameraShake?.AmplitudeGain = Math.Max(
            cameraShake.AmplitudeGain,
            intensity < 0f ? Config.DefaultTriggeredShakeIntensity : intensity
        );

    /// <summary>
    /// Drops to the resting level at once, without the decay, even if a stronger shake is running.
    /// </summary>
    public void ResetCameraShake() => cameraShake?.AmplitudeGain = baseShakeIntensity;

    // Shots

    public RaceState GetCurrentCameraState() => currentCameraState;

    /// <summary>Applies the camera style that is stored on the device.</summary>
    public void UpdateCameraStyle()
    {
        // The animator receives the enum's own value, not the number that players see.
        components.CameraStateAnimator.SetInteger(CameraStyleValue, (int)StoredStyle);
        if (Clock.TimeScale == 0.0)
            StartRoutine(ShowWhilePaused());

        IEnumerator ShowWhilePaused()
        {
            // One frame at 0.01 lets the cameras move to the new shot. The scale is then left to
            // RacingTimeScaleMultipliers instead of being written back as 0 here.
            Clock.TimeScale = PausedTimeScale;
            yield return null;
            RacingTimeScaleMultipliers.Apply();
        }
    }

    protected override void Start()
    {
        gameManager.RaceStateChanged += SetCameraState;
        gameManager.RaceOver += HandleRaceOver;
    }

    protected override void Update()
    {
        var deltaTime = Clock.DeltaTime;
        UpdateShakes(deltaTime);
        UpdateLook(deltaTime);
        UpdateSway(deltaTime);
    }

    protected override void OnDestroyed()
    {
        RaceUIService.NextCameraStyleButtonPressed -= NextCameraStyle;
        gameManager.RaceStateChanged -= SetCameraState;
        gameManager.RaceOver -= HandleRaceOver;
        // Subscribed only if the opponent won; removing a handler that was not added does nothing.
        gameManager.SecondPlaceFinished -= HandleSecondPlaceFinished;
    }

    private void NextCameraStyle()
    {
        // Wraps around: Follow at index 1 leads to (1 + 1) % 2 = 0, Dynamic. A stored style
        // outside the order has index -1 and also leads to 0.
        var next = (Array.IndexOf(RacingGameCameraStyleOrder, StoredStyle) + 1) % RacingGameCameraStyleOrder.Length;
        StoredStyle = RacingGameCameraStyleOrder[next];
        UpdateCameraStyle();
        ToastService.ShowToast($"Camera {GetCameraStyleOrder(StoredStyle)} selected", ToastSeconds);
    }

    private void SetCameraState(RaceState raceState)
    {
        // Repeated states change nothing. The field starts as BeforeStart, so a first event with
        // that state sets no shot either.
        if (raceState == currentCameraState)
            return;

        currentCameraState = raceState;
        // States without a shot, RaceOver among them, give null and leave the picture as it is;
        // HandleRaceOver decides when the final shot comes.
        int? shot = raceState switch
        {
            RaceState.BeforeStart => 0,
            RaceState.PreLaunchPullback => 1,
            RaceState.LaunchStaging or RaceState.LaunchReady => 2,
            RaceState.Racing => 3,
            _ => null,
        };
        if (shot is { } number)
            components.CameraStateAnimator.SetInteger(RaceStateValue, number);
        // Jumps to full strength at the start instead of fading in; UpdateLook then holds it
        // there.
        if (raceState == RaceState.Racing)
            components.PostProcessingVolume.Weight = 1f;
    }

    /// <summary>If the opponent wins, the race camera stays until the player has finished.</summary>
    private void HandleRaceOver(RaceResult result, bool localPlayerFinishedFirst, float duration)
    {
        if (localPlayerFinishedFirst)
            SetCameraToRaceOver();
        else
            gameManager.SecondPlaceFinished += HandleSecondPlaceFinished;
    }

    /// <summary>
    /// Reached only after the opponent has won, so the second to finish is the local player.
    /// </summary>
    private void HandleSecondPlaceFinished(float time) => SetCameraToRaceOver();

    private void SetCameraToRaceOver()
    {
        components.CameraStateAnimator.SetInteger(RaceStateValue, RaceOverShot);
        hasLocalPlayerFinished = true;
    }

    private void UpdateShakes(float deltaTime)
    {
        if (cameraShake is null)
            return;

        // Without a living car and input there are no revs to read, so the start camera rests at
        // the base level.
        if (!humanInput.IsAlive() || !humanCar.IsAlive())
        {
            raceStartShake?.AmplitudeGain = baseShakeIntensity;
        }
        else if (IsLaunching || currentCameraState == RaceState.PreLaunchPullback)
        {
            var highest = humanCar.VehicleConfig.MaximumStartRPM;
            // The guard avoids a division by zero. With 3000 of 5000 revs, a base of 0.1 and the
            // default scale of 0.5, the shake is 0.1 + 0.6 * 0.5 = 0.4.
            var revs = highest > 0f ? humanInput.RPMValue / highest : 0f;
            raceStartShake?.AmplitudeGain = baseShakeIntensity + (revs * Config.LaunchRPMShakeScale);
        }
        else
        {
            // Runs outside the launch phases only, so a shake triggered during them waits to
            // decay. At the default rate of 0.5 per second, 0.5 falls to a base of 0.15 in 0.7
            // seconds.
            cameraShake.AmplitudeGain = Smoothing.MoveTowards(
                cameraShake.AmplitudeGain,
                baseShakeIntensity,
                Config.ShakeDecayRate * deltaTime
            );
        }
    }

    private void UpdateLook(float deltaTime)
    {
        // The race look outlasts the opponent's win for as long as the player is still driving.
        var isRacing = currentCameraState == RaceState.Racing || (currentCameraState == RaceState.RaceOver && !hasLocalPlayerFinished);
        var volume = components.PostProcessingVolume;
        volume.Weight = Smoothing.MoveTowards(volume.Weight, isRacing ? 1f : 0f, Config.RacingVolumeWeightTransitionSpeed * deltaTime);
    }

    /// <summary>Moves the camera's aim sideways with that of the launch.</summary>
    private void UpdateSway(float deltaTime)
    {
        if (components.RaceStartRotationComposer is not { } composer)
            return;

        // Outside the launch the wanted sway is 0, so the aim glides back to its resting place.
        var wanted = IsLaunching && humanInput.IsAlive() ? humanInput.AngleValue * Config.LaunchCameraSwayAmount : 0f;
        // Nothing to move, so the composer's offset is left untouched.
        if (wanted == 0f && sway == 0f)
            return;

        // Closes a share of the gap each frame: at the default smoothing of 5, a frame of 0.02
        // seconds covers a tenth. The clamp keeps a long frame from overshooting, as 0.5 seconds
        // would give 2.5.
        sway += (wanted - sway) * Math.Clamp(deltaTime * Config.LaunchCameraSwaySmoothing, 0f, 1f);
        composer.TargetOffset = baseTargetOffset + new Vector3(sway, 0f, 0f);
    }
}
