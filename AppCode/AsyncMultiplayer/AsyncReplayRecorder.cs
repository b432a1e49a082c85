/*
 * Collects the player's run as key frames and hands the finished replay to the multiplayer
 * service. The constructor subscribes to the race's events, which drive the recording: the
 * countdown clears the old data and opens it, launch, shifts and fixed steps add frames, and the
 * crossing adds the finish and the times. Initialize and the setters supply car, track, player and
 * opponent; Initialize has to precede SetOpponentData, because it clears the opponent.
 * FinishRecording must close a recording before GenerateReplay may build the replay from it.
 */
using System.Globalization;
using Lattix.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Gameplay.Tuning;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.AsyncMultiplayer;

/// <summary>Records the player's races and hands them in, so that others can race against them.</summary>
public sealed class AsyncReplayRecorder
{
    private const string GameModeId = "race";

    /// <summary>Stands in the player's history for a race that could not be handed in.</summary>
    private const string FailedUpload = "failed";

    /// <summary>
    /// Below zero, so that GetNotInsertIntoPoolReasons counts an unfinished race as one without a
    /// positive time.
    /// </summary>
    private const float NotFinished = -1f;

    private readonly AsyncMultiplayerAPIService multiplayer;
    private readonly MultiplayerDataManager history;
    private readonly GameplayConfigurationConstantsManager constantsManager;
    /// <summary>
    /// Cleared and refilled for each race. GenerateReplay copies it into an array, so a replay that
    /// is still being uploaded keeps its frames when the next recording clears the list.
    /// </summary>
    private readonly List<AsyncReplayV3.ReplayRaceKeyFrame> frames = [];

    /// <summary>
    /// Null until Initialize, in spite of its type; RecordWhileRunning tests for that before the
    /// car is read.
    /// </summary>
    private AbstractCarController car = null!;
    private AsyncReplayV3.ReplayCarData carData = new();
    private AsyncReplayV3.ReplayTrackData trackData = new();
    private AsyncReplayV3.ReplayPlayerData playerData = new();
    private AsyncReplayV3.ReplayOpponentData? opponentData;

    private bool isRecording;
    private AsyncReplayV3.WheelieInformation wheelie = new();
    private float reactionTime;
    /// <summary>
    /// Kept from RaceOver until the second car finishes, since a race that the player did not win
    /// is closed only then.
    /// </summary>
    private RaceResult raceResult;
    private string? finishResult;
    /// <summary>
    /// Counted from the launch, while totalTime counts from green: with green at 103.0, the launch
    /// at 103.4 and the crossing at 115.4 they become 12.0 and 12.4.
    /// </summary>
    private float raceTime = NotFinished;
    private float totalTime;

    // Game times; 0 until they are known.
    private double startedAt;
    private double greenAt;
    private double launchedAt;

    public AsyncReplayRecorder(
        RaceControlService race,
        AsyncMultiplayerAPIService multiplayer,
        MultiplayerDataManager history,
        GameplayConfigurationConstantsManager constantsManager
    )
    {
        this.multiplayer = multiplayer;
        this.history = history;
        this.constantsManager = constantsManager;
        race.CountdownStarted += StartRecording;
        race.CountdownComplete += OnCountdownComplete;
        race.PlayerLaunched += OnPlayerLaunched;
        race.PlayerReactionTimeRecorded += seconds => reactionTime = seconds;
        // The wheelie's time is made relative to the start of the recording, like that of the
        // frames: started at 100.0 and triggered at 104.5, it is stored as 4.5.
        race.WheelieTriggered += (maxAngle, riseDuration, settleDuration) =>
            RecordWheelieInformation(new WheelieInformation((float)(Now - startedAt), maxAngle, riseDuration, settleDuration));
        race.PlayerShifted += shift => RecordWhileRunning(AsyncReplayFrameType.shift, shift.Quality);
        race.PlayerFixedUpdate += () => RecordWhileRunning(AsyncReplayFrameType.step, QTEResult.None);
        race.PlayerFinishedRace += (_, crossingTime) => OnPlayerFinishedRace(crossingTime);
        race.RaceOver += OnRaceOver;
        race.SecondPlaceFinished += OnSecondPlaceFinished;
    }

    public GameplayConfigurationConstants Constants => (GameplayConfigurationConstants)constantsManager.Constants;

    /// <summary>
    /// Game time is held as a double and narrowed to float only after a subtraction, so that short
    /// spans stay precise even when the clock has run for long.
    /// </summary>
    private static double Now => World.Current.Clock.Time;

    // Who races in what and where. It stays until the next race is built.

    public void Initialize(VehicleSelectionData selection, IEnumerable<VehiclePartInstanceData> parts, PlayerCarController car)
    {
        this.car = car;
        // A race without a recorded opponent would otherwise keep the one from the race before.
        opponentData = null;
        carData = AsyncReplayV3.ReplayCarData.Of(selection.VehicleBody!, parts);
    }

    public void SetTrackData(string id, RaceTrackCondition condition, float weight, float altitude, float azimuth) =>
        trackData = new AsyncReplayV3.ReplayTrackData
        {
            Id = id,
            Condition = condition,
            ConditionWeight = weight,
            Altitude = altitude,
            Azimuth = azimuth,
        };

    public void SetPlayerData(string? name, string? id, string? avatar, int level, int rank, string? guildName, string? guildLogo) =>
        playerData = new AsyncReplayV3.ReplayPlayerData
        {
            Name = name,
            Id = id,
            Avatar = avatar,
            Level = level,
            Rank = rank,
            GuildName = guildName,
            GuildLogo = guildLogo,
        };

    /// <param name="replay">Null for an opponent that was not recorded.</param>
    public void SetOpponentData(IAsyncReplay? replay, string? gameId) =>
        opponentData = replay is not AsyncReplayV3 { Player: var player, Game: var game }
            ? null
            : new AsyncReplayV3.ReplayOpponentData
            {
                Name = player.Name,
                Id = player.Id,
                Avatar = player.Avatar,
                Level = player.Level,
                Rank = player.Rank,
                GuildName = player.GuildName,
                GuildLogo = player.GuildLogo,
                GameId = gameId,
                RaceTime = game.RaceTime,
            };

    // The recording

    /// <summary>Drops what has been recorded before.</summary>
    public void StartRecording()
    {
        frames.Clear();
        startedAt = Now;
        greenAt = 0.0;
        launchedAt = 0.0;
        finishResult = null;
        reactionTime = 0f;
        raceTime = NotFinished;
        totalTime = 0f;
        wheelie = new AsyncReplayV3.WheelieInformation();
        isRecording = true;
        // Comes after isRecording is set, as RecordKeyFrame throws without it. The zeros are
        // passed directly, so this frame does not read the car.
        RecordKeyFrame(AsyncReplayFrameType.start, QTEResult.None, 0f, 0f, 0f, 0f, 0f);
    }

    /// <param name="time">Game time; null for now.</param>
    public void RecordKeyFrame(
        AsyncReplayFrameType type,
        QTEResult rating,
        float rpm,
        float position,
        float rotation,
        float velocity,
        float acceleration,
        double? time = null
    )
    {
        // Race events that may come late are held back by RecordWhileRunning and
        // OnPlayerFinishedRace; a direct caller has to start the recording first.
        if (!isRecording)
            throw new InvalidOperationException("attempting to record a replay key frame when not started!");

        // This frame also fixes the moment of the launch, from which the race time and the launch
        // time are derived later.
        if (type == AsyncReplayFrameType.launchRpm)
            launchedAt = Now;
        // Type and rating are stored as the names of their enum members, so renaming a member
        // changes what is written.
        frames.Add(
            new AsyncReplayV3.ReplayRaceKeyFrame
            {
                Type = Enum.GetName(type),
                Time = (float)((time ?? Now) - startedAt),
                Rating = Enum.GetName(rating),
                MeterPosition = rpm,
                CarPosition = position,
                CarRotation = rotation,
                CarVelocity = velocity,
                CarAcceleration = acceleration,
            }
        );
    }

    /// <summary>Records the player's car as it is now.</summary>
    /// <param name="backwardSeconds">How long ago it was where it shall be recorded.</param>
    /// <inheritdoc cref="RecordKeyFrame"/>
    public void RecordReplayFrame(AsyncReplayFrameType type, QTEResult rating, double? time = null, double backwardSeconds = 0.0)
    {
        var body = car.VehicleRb!;
        // The run goes along Z, so position, speed and acceleration are taken from that axis
        // alone.
        var velocity = body.LinearVelocity.Z;
        // Only the position is moved back, in a straight line at the present speed: at 402 with
        // speed 50, 0.01 seconds back gives 401.5. The other values stay those of now.
        // Acceleration is force over mass, so 12000 over 1200 gives 10.
        RecordKeyFrame(
            type,
            rating,
            car.CurrentRPM,
            body.Position.Z - ((float)backwardSeconds * velocity),
            body.Rotation.ToEulerDegrees().Y,
            velocity,
            body.AccumulatedForce.Z / body.Mass,
            time
        );
    }

    /// <summary>Only the last wheelie of a race counts.</summary>
    public void RecordWheelieInformation(WheelieInformation information) =>
        wheelie = new AsyncReplayV3.WheelieInformation
        {
            Time = information.Time,
            MaxAngle = information.MaxAngle,
            RiseTime = information.RiseDuration,
            SettleTime = information.SettleDuration,
        };

    /// <summary>
    /// The name of the result becomes the replay's Resolution. From here on RecordKeyFrame refuses
    /// frames and GenerateReplay is allowed.
    /// </summary>
    public void FinishRecording(RaceResult result) => (finishResult, isRecording) = (result.ToString(), false);

    public AsyncReplayV3 GenerateReplay()
    {
        if (isRecording)
            throw new InvalidOperationException("attempting to generate a replay from a game that is currently being recorded!");

        // The car, track, player, opponent and wheelie objects are shared with the replay, not
        // copied. That works because this class replaces them with new ones and does not change
        // them in place; keep to that, or a replay on its way could change.
        return new AsyncReplayV3
        {
            MetaData = new AsyncReplayV3.ReplayMetaData
            {
                AppVersion = World.Current.Platform.AppVersion,
                ReplayVersion = AsyncReplayV3.VersionValue,
                GameModeId = GameModeId,
                TimeRecorded = World.Time.GetUtcNow().UtcDateTime.ToString("o", CultureInfo.InvariantCulture),
                NotInsertIntoPoolReasons = [.. GetNotInsertIntoPoolReasons()],
            },
            Player = playerData,
            Opponent = opponentData,
            Car = carData,
            Game = new AsyncReplayV3.ReplayGameData
            {
                Track = trackData,
                RaceTime = raceTime,
                TotalTime = totalTime,
                ReactionTime = reactionTime,
                LaunchTime = (float)(launchedAt - greenAt),
                HasLaunchTime = true,
                Race = new AsyncReplayV3.ReplayRaceData { Frames = [.. frames], WheelieInfo = wheelie },
                Resolution = finishResult,
            },
        };
    }

    /// <summary>
    /// Runs lazily, but GenerateReplay spreads it into an array at once, so the reasons reflect the
    /// settings at that moment. Several can apply together; an unfinished race has at least the
    /// first.
    /// </summary>
    public IEnumerable<string> GetNotInsertIntoPoolReasons()
    {
        if (raceTime <= 0f)
            yield return "race time is not positive";
        if (reactionTime < 0f)
            yield return "reaction time is negative";
        if (Constants.CheatOverrideLaunchQTEResult != QTEResult.None)
            yield return "cheating for perfect launch";
        if (Constants.CheatOverrideShiftQTEResult != QTEResult.None)
            yield return "cheating for perfect shift";
        // Tests for null and not for zero, so any value that is set counts as cheating.
        if (RacingGameManager.CheatOverrideRaceSecondsDifference is not null)
            yield return "cheating race seconds difference";
    }

    /// <summary>Hands the recorded race in. Nobody waits for it.</summary>
    public void SaveReplay() => AsyncUtil.FireAndForget(SaveReplayAsync());

    private async Task SaveReplayAsync()
    {
        try
        {
            // GenerateReplay runs before the first await, so the replay is complete by the time
            // SaveReplay returns, whatever the next race does to the fields. If it throws, the
            // catch below logs it.
            var game = await multiplayer.SubmitGameAsync(GenerateReplay());
            if (game is null)
                Log.W("failed to upload the replay");
            else
                Log.D($"replay saved as: {game.GameId}");
            // A null answer still gets an entry, under the failure marker; an exception skips this
            // line and is only logged.
            history.AddUploadedGameToHistory(game?.GameId ?? FailedUpload);
        }
        catch (Exception failure)
        {
            Log.E("something went wrong when uploading the replay!");
            Log.Ex(failure);
        }
    }

    /// <summary>A car may still report something when the race is over for the recording.</summary>
    private void RecordWhileRunning(AsyncReplayFrameType type, QTEResult rating)
    {
        // Both conditions matter: RecordKeyFrame throws when nothing is being recorded, and
        // RecordReplayFrame reads the car's body.
        if (isRecording && car is not null)
            RecordReplayFrame(type, rating);
    }

    /// <summary>The event comes again when the lights go out; only the first one is green.</summary>
    private void OnCountdownComplete()
    {
        if (greenAt == 0.0)
            greenAt = Now;
    }

    private void OnPlayerLaunched(LaunchData launch)
    {
        // One launch gives two frames, as each holds a single rating. The first one also sets
        // launchedAt.
        RecordWhileRunning(AsyncReplayFrameType.launchRpm, launch.RPMResult);
        RecordWhileRunning(AsyncReplayFrameType.launchAngle, launch.AngleResult);
    }

    /// <summary>The car's position is that of the end of the step, so its position at the crossing lies behind it.</summary>
    private void OnPlayerFinishedRace(double crossingTime)
    {
        if (!isRecording)
            return;

        var clock = World.Current.Clock;
        // With a fixed time of 20.00 and steps of 0.02 the step ends at 20.02. A crossing at
        // 20.015 lies 0.005 seconds before that, which at speed 50 moves the position back by
        // 0.25.
        var stepEnd = clock.FixedTime + clock.FixedDeltaTime;
        RecordReplayFrame(AsyncReplayFrameType.finish, QTEResult.None, crossingTime, stepEnd - crossingTime);
        // The second finish frame holds the unshifted position at the end of the step. It follows
        // the crossing, so the frame times keep rising.
        RecordReplayFrame(AsyncReplayFrameType.finish, QTEResult.None, stepEnd);
        (raceTime, totalTime) = ((float)(crossingTime - launchedAt), (float)(crossingTime - greenAt));
    }

    private void OnRaceOver(RaceResult result, bool localPlayerFinishedFirst, float duration)
    {
        raceResult = result;
        // A win closes the recording at once, so the crossing has to be reported before this
        // event. After any other result it stays open, and the player's own finish can still be
        // recorded.
        if (result == RaceResult.PlayerWon)
            FinishRecording(result);
    }

    private void OnSecondPlaceFinished(float finishTime)
    {
        if (raceResult != RaceResult.PlayerWon)
            FinishRecording(raceResult);
        // The hand-in waits for the second car in either case. The recording is closed by now,
        // here or in OnRaceOver, as GenerateReplay demands.
        SaveReplay();
    }
}
