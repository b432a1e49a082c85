/*
 * Drives the non-engine sounds of a race and creates one engine player per car. Nothing begins
 * until both Start and Initialize have run; BeginOnce then loads the sounds, subscribes to the
 * race and sets up the cars that exist already, while later ones arrive through the ready events.
 * From there race events trigger the chimes and crowd reactions, and Update turns dragging the
 * slingshot into revving. The list of engine players is shared with the doppler helper and also
 * serves pausing and false starts.
 */
using Engine.Audio;
using Engine.Injection;
using Engine.Rendering.Cameras;
using Lattix.DependencyInjection;
using Lattix.Util.Collections;
using Lattix.Util.Content;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Menu.Garage.Model;
using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;
using RaceState = PDLX.Gameplay.Race.RacingGameManager.RaceState;

namespace PDLX.Gameplay.Sounds;

/// <summary>Plays the sounds of a race: lights, grades, crowd and engines. Sounds that the scene does not configure are skipped.</summary>
public sealed class RacingAudioManager : Component, IInjectOnLoad
{
    private const AudioGroup DefaultGroup = AudioGroup.Sfx;

    /// <summary>
    /// Filled by SetUp as cars become ready, so it may hold none, one or both of the cars.
    /// </summary>
    private readonly List<VehicleAudioPlayer> players = [];
    private RacingGameManager? gameManager;
    private LoadedRaceSounds sounds = null!;
    private EngineDoppler doppler = null!;
    private CarAudioWiring? humanCar;
    private CarAudioWiring? opponentCar;
    private bool hasStarted;
    private bool isInitialized;
    /// <summary>
    /// Remembers what Update last did, so that the rev sound is started once per pull and not again
    /// in each frame.
    /// </summary>
    private bool isRevPlaying;

    /// <summary>Whether a pull on the handle revs the engine up. False from a launch or false start until the next pull-back.</summary>
    private bool mayRev = true;

    /// <summary>The crowd will react to a loss when the second car has finished.</summary>
    private bool isLoseReactionDue;

    public required RacingGameplayAudioConfiguration GameplayAudioConfig { get; set; }

    public AudioSource? GameplaySfxAudioSource { get; set; }

    /// <summary>Plays the crowd's background noise in a loop.</summary>
    public AudioSource? AmbientAudioSource { get; set; }

    /// <summary>The engine sounds, copied for each car.</summary>
    public VehicleAudioPlayer? VehicleAudioPlayerPrefab { get; set; }

    [InjectedProperty]
    private QuickRepairController Repair { get; set; } = null!;

    [InjectedProperty]
    private GeneralAudioManager GeneralAudio { get; set; } = null!;

    [InjectedProperty]
    private RaceControlService RaceControl { get; set; } = null!;

    [InjectedProperty]
    private RaceUIService RaceUI { get; set; } = null!;

    /// <summary>Must be called after the race manager has been initialised.</summary>
    public void Initialize(RacingGameManager gameManager)
    {
        this.gameManager = gameManager;
        BeginOnce();
    }

    /// <summary>Suspends the doppler effect, so that a camera cut does not bend the pitch of the engines.</summary>
    public void SuspendDopplerForCut(bool scheduleRestore) => doppler.Suspend(scheduleRestore);

    /// <summary>
    /// Hands over the player list while it is still empty; SetUp adds to that same list later. The
    /// helper has to exist before SetUp binds one of its methods.
    /// </summary>
    protected override void OnCreated() => doppler = new EngineDoppler(this, players);

    protected override void Start()
    {
        hasStarted = true;
        BeginOnce();
    }

    protected override void Update()
    {
        // Without a wired player car there is nothing to rev. StartRev relies on this check when
        // it uses humanCar.
        if (humanCar is null)
            return;

        // A missing controller counts as not pulling, so a rev that is playing stops when the
        // controller goes away.
        var isPulling = RaceUI.SlingshotController is { IsDragging: true };
        if (isRevPlaying && !isPulling)
            StopRev();
        else if (!isRevPlaying && isPulling && mayRev)
            StartRev();
    }

    protected override void OnDestroyed()
    {
        // The handlers below are added only in BeginOnce, so a component destroyed earlier has
        // none to remove.
        if (!isInitialized)
            return;

        Repair.QuickRepairPerformed -= OnQuickRepairPerformed;
        RaceControl.RacePauseChange -= OnRacePauseChange;
        World.Rendering.VirtualCameras.Activated -= OnCameraActivated;
    }

    /// <summary>Begins once the component has started and the race is known, whichever comes last.</summary>
    private void BeginOnce()
    {
        // Start and Initialize both end up here, and the first to come returns at this check. The
        // flag also keeps a repeated call from subscribing twice.
        if (isInitialized || !hasStarted || gameManager is not { } race)
            return;

        isInitialized = true;
        // Has to come before ListenTo, which binds a method of this object to the countdown.
        sounds = new LoadedRaceSounds(this, GameplayAudioConfig, GameplaySfxAudioSource);
        StartAmbience(GameplayAudioConfig.CrowdAmbienceSounds.RandomElement());
        // Inactive sources are included, and a group that is already set is kept. The engine
        // copies made by SetUp come later and are not part of this pass.
        foreach (var source in World.Scenes.FindAll<AudioSource>(includeInactive: true))
            source.Group ??= DefaultGroup;

        ListenTo(race);
        Repair.QuickRepairPerformed += OnQuickRepairPerformed;
        RaceControl.RacePauseChange += OnRacePauseChange;
        World.Rendering.VirtualCameras.Activated += OnCameraActivated;
        // The cars may have become ready before the events were subscribed to, so the current ones
        // are tried directly. One that is not there yet is skipped and comes through its event.
        SetUpPlayerCar(race.PlayerHumanCar);
        SetUpOpponentCar(race.PlayerAICar);
    }

    private void StartAmbience(ContentAudioClipWithVolume? sound) =>
        ContentLoaderHelper.LoadAudioClip(
            sound?.Clip,
            this,
            clip =>
            {
                if (AmbientAudioSource is not { } source)
                    return;

                source.Clip = clip;
                source.Volume = sound!.Volume;
                source.Play();
            },
            allowMultiple: true
        );

    private void ListenTo(RacingGameManager race)
    {
        race.PlayerHumanCarReady += SetUpPlayerCar;
        race.PlayerAICarReady += SetUpOpponentCar;
        race.RaceStateChanged += OnRaceStateChanged;
        race.CountdownTick += sounds.PlayCountdown;
        race.PlayerStartedRace += OnPlayerStartedRace;
        race.PlayerFalseStart += OnPlayerFalseStart;
        race.PlayerDisqualified += EndRev;
        race.RaceOver += OnRaceOver;
        race.SecondPlaceFinished += OnSecondPlaceFinished;
    }

    // The cars

    private void SetUpPlayerCar(AbstractCarController? car)
    {
        // The direct call and the ready event can both deliver the car; the first one that is
        // wired wins.
        if (humanCar is not null || !car.IsAlive())
            return;

        humanCar = SetUp(car, isLocalPlayer: true);
        // Shift chimes are for the local player only, so the opponent's setup has no counterpart
        // to this.
        if (car is PlayerCarController player)
            player.Shifted += OnShifted;
    }

    private void SetUpOpponentCar(AbstractCarController? car)
    {
        if (opponentCar is null && car.IsAlive())
            opponentCar = SetUp(car, isLocalPlayer: false);
    }

    private CarAudioWiring? SetUp(AbstractCarController car, bool isLocalPlayer)
    {
        if (VehicleAudioPlayerPrefab is not { } template)
            return null;

        var copy = template.SceneObject.Copy(car.SceneObject);
        copy.Name = $"{template.Name}_{(isLocalPlayer ? "Local" : "Opponent")}";
        var player = copy.GetComponent<VehicleAudioPlayer>()!;
        // Creates the layers of the player, which the wiring and the check of EngineSustainActive
        // below depend on.
        player.Initialize(car.VehicleConfig.SoundGroup, isLocalPlayer, car);
        // Subscribed before the wiring is built, so that an engine started during the wiring still
        // restores its doppler.
        player.EngineSustainStarted += doppler.RestoreAfterStart;
        players.Add(player);
        // The current state is passed along because a car can become ready when the race is
        // already under way.
        var wiring = new CarAudioWiring(car, player, gameManager!.CurrentRaceState);
        // An engine that is not driving yet keeps its doppler off until EngineSustainStarted
        // restores it.
        if (!player.EngineSustainActive)
            player.SuspendDoppler();
        return wiring;
    }

    private void StartRev()
    {
        humanCar!.Player.StartRev();
        isRevPlaying = true;
    }

    private void StopRev()
    {
        // The car is known here, because isRevPlaying becomes true only after StartRev has used
        // it.
        humanCar!.Player.StopRev();
        isRevPlaying = false;
    }

    /// <summary>Stops the sound of revving up until the next pull-back.</summary>
    private void EndRev()
    {
        // The handle may still be held at this moment. Without the cleared flag, the next Update
        // would start the sound again.
        mayRev = false;
        if (isRevPlaying)
            StopRev();
    }

    private void OnCameraActivated(CameraActivation activation)
    {
        // Blends between cameras and cuts of other brains leave the doppler alone.
        if (activation.IsCut && activation.Brain == gameManager!.RacingComponents.CinematicBrain)
            SuspendDopplerForCut(scheduleRestore: true);
    }

    // The race

    private void OnRaceStateChanged(RaceState state) => mayRev |= state == RaceState.PreLaunchPullback;

    private void OnPlayerStartedRace(LaunchData launch)
    {
        // Only the engine speed is graded here; the launch angle does not change the chime.
        sounds.PlayLaunch(QTEFeedbackEvaluator.GetLaunchRpmTier(launch));
        EndRev();
    }

    private void OnShifted(ShiftData shift)
    {
        // A shift without a grade stays silent, while a missed one still gets the bad chime.
        if (QTEFeedbackEvaluator.TryGetShiftTier(shift, out var tier))
            sounds.PlayShift(tier);
    }

    private void OnPlayerFalseStart()
    {
        sounds.PlayFalseStart();
        // Both cars go back to idling, not just the one of the player.
        foreach (var player in players)
        {
            player.StopSustain();
            player.StartIdle();
        }

        EndRev();
    }

    private void OnRaceOver(RaceResult raw, bool localPlayerFinishedFirst, float duration)
    {
        // The race setup turns the raw result and the duration into the verdict. Anything other
        // than PlayerWon counts as a loss for the crowd.
        var hasWon = gameManager!.RaceSetup!.GetRaceResult(raw, duration) == RaceResult.PlayerWon;
        // A win is cheered at once, but a loss waits for OnSecondPlaceFinished.
        isLoseReactionDue = !hasWon;
        if (hasWon)
            sounds.PlayWinReaction();
    }

    private void OnSecondPlaceFinished(float duration)
    {
        if (isLoseReactionDue)
            sounds.PlayLoseReaction();
        // Cleared so that one loss brings no more than one reaction.
        isLoseReactionDue = false;
    }

    /// <summary>
    /// Affects the engines only. When the pause ends because the player quits, they stay paused
    /// rather than sounding again on the way out.
    /// </summary>
    private void OnRacePauseChange(bool isPaused)
    {
        if (isPaused)
            players.ForEach(static player => player.Pause());
        else if (!RaceControl.IsQuitting)
            players.ForEach(static player => player.Resume());
    }

    private void OnQuickRepairPerformed(VehicleInstanceData car, int amount) => GeneralAudio.PlayRepairSound();
}
