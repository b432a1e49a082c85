/*
 * Builds four short films, each a child of one selector object with its own timeline. A film
 * method yields shots with a length, a camera and a path; Add lays them end to end, turns them
 * into tracks and sets two signals, one at the start of the last shot and one at the end. The
 * signals of all films go to the same receiver. The cameras outrank the race's shots only while
 * their track keeps them active.
 */
using Engine.Rendering.Cameras;
using Engine.Rendering.Timelines;
using PDLX.Shared;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>The intro sequences that play while a race is set up. One of them is chosen at random.</summary>
internal sealed class RaceIntros
{
    // The signal names that the intro's listeners expect.
    private const string FinalCameraStarted = "FinalCameraStarted";
    private const string IntroFinished = "IntroFinished";

    /// <summary>Above all shots of the race.</summary>
    private const int Priority = 10;

    /// <summary>Lets a camera behind a car look down the strip.</summary>
    private static readonly Vector3 Ahead = new(0f, 0.3f, 5f);

    /// <summary>
    /// Parent of the intros. It must exist before the first Add, which hangs each new intro under
    /// it.
    /// </summary>
    private readonly SceneObject selector;
    private readonly CutsceneSignalReceiver receiver;
    private readonly RaceRig rig;

    /// <summary>
    /// Stores the receiver and the rig first, because the Add calls below run the film methods at
    /// once and these read the rig's targets.
    /// </summary>
    public RaceIntros(SceneObject race, CutsceneSignalReceiver receiver, RaceRig rig)
    {
        (this.receiver, this.rig) = (receiver, rig);
        selector = new SceneObject("Intros", race);
        Selector = selector.AddComponent<IntroSequenceSelector>();
        Add("Over the stands", OverTheStands);
        Add("Out of the smoke", OutOfTheSmoke);
        Add("Along the wall", AlongTheWall);
        Add("Under the tree", UnderTheTree);
    }

    public IntroSequenceSelector Selector { get; }

    // Each ends behind the player's car, from where the race goes on.

    private IEnumerable<Shot> OverTheStands(SceneObject intro)
    {
        // Has no target to aim at, so its keys give angles as well as places. The camera looks
        // back towards the cars and comes in from z 74 to z 34.
        yield return new(
            2.6f,
            Film(intro, 54f),
            [
                new(0f, new Vector3(3f, 15f, 74f), new Vector3(13f, 184f, 0f)),
                new(2.6f, new Vector3(1.5f, 6f, 34f), new Vector3(9f, 181f, 0f)),
            ]
        );
        // Aims a little below and behind the player's target while it moves in beside the car.
        yield return new(
            2.1f,
            Film(intro, 40f, rig.PlayerTarget).Watching(new Vector3(0f, -0.25f, -1f)).Handheld(0.4f),
            Way(2.1f, new(6.2f, 0.45f, -8.8f), new(5.9f, 0.6f, -7.6f))
        );
        // Climbs from 0.5 to 2.3 while it falls back to z -10.6, and aims ahead of the car to end
        // in a view down the strip.
        yield return new(
            1.9f,
            Film(intro, 48f, rig.PlayerTarget).Watching(Ahead).Handheld(),
            Way(1.9f, new(-0.4f, 0.5f, -7.4f), new(0.9f, 2.3f, -10.6f))
        );
    }

    private IEnumerable<Shot> OutOfTheSmoke(SceneObject intro)
    {
        yield return new(
            2.2f,
            Film(intro, 46f, rig.PlayerTarget).Watching().Handheld(0.4f),
            Way(2.2f, new(1.6f, 0.7f, -13f), new(2.6f, 1.1f, -10.5f))
        );
        // The only shot in these films that tracks the opponent.
        yield return new(
            2f,
            Film(intro, 42f, rig.OpponentTarget).Watching().Handheld(),
            Way(2f, new(-6.3f, 0.7f, 3.4f), new(-6.5f, 0.9f, 1.2f))
        );
        yield return new(
            2.1f,
            Film(intro, 50f, rig.PlayerTarget).Watching(Ahead).Handheld(),
            Way(2.1f, new(-5.4f, 5.6f, -4f), new(0.4f, 3f, -10.8f))
        );
    }

    private IEnumerable<Shot> AlongTheWall(SceneObject intro)
    {
        yield return new(
            2.4f,
            Film(intro, 58f),
            [
                new(0f, new Vector3(6.4f, 1f, 46f), new Vector3(1f, 186f, 0f)),
                new(2.4f, new Vector3(6.2f, 1.1f, 15f), new Vector3(1f, 192f, 0f)),
            ]
        );
        // Keeps its distance to the side at 6.6 and slides back by 5, so the car passes through
        // the view from front to rear.
        yield return new(
            2f,
            Film(intro, 40f, rig.PlayerTarget).Watching().Handheld(),
            Way(2f, new(6.6f, 0.8f, 0.4f), new(6.6f, 0.9f, -4.6f))
        );
        yield return new(
            1.8f,
            Film(intro, 46f, rig.PlayerTarget).Watching(Ahead).Handheld(),
            Way(1.8f, new(6.4f, 2f, -6.2f), new(3.4f, 2.9f, -10.8f))
        );
    }

    private IEnumerable<Shot> UnderTheTree(SceneObject intro)
    {
        // Starts low and tilted up by 12 degrees, then rises and levels out to 4. Like other shots
        // without a target, it takes its angles from the keys.
        yield return new(
            2f,
            Film(intro, 40f),
            [
                new(0f, new Vector3(-1.5f, 0.9f, 2.2f), new Vector3(-12f, 24f, 0f)),
                new(2f, new Vector3(-1f, 1.7f, 0.6f), new Vector3(-4f, 12f, 0f)),
            ]
        );
        yield return new(
            2.2f,
            Film(intro, 38f, rig.PlayerTarget).Watching().Handheld(0.5f),
            Way(2.2f, new(2.9f, 0.6f, 8f), new(2.2f, 0.8f, 5.8f))
        );
        yield return new(
            2f,
            Film(intro, 46f, rig.PlayerTarget).Watching(Ahead).Handheld(),
            Way(2f, new(0.3f, 1f, -3.4f), new(1f, 2.6f, -10.6f))
        );
    }

    /// <summary>
    /// Makes a camera for one shot. Without a target nothing is tracked, and the path has to supply
    /// the angles.
    /// </summary>
    private static VirtualCamera Film(SceneObject intro, float fieldOfView, Transform? target = null)
    {
        var camera = intro.AddShot(RaceRig.Film, fieldOfView, target);
        camera.Priority = Priority;
        return camera;
    }

    /// <summary>A track that only moves a camera; the camera aims itself.</summary>
    private static PoseKey[] Way(float seconds, Vector3 from, Vector3 to) => [new(0f, from, Vector3.Zero), new(seconds, to, Vector3.Zero)];

    /// <summary>The last shot shows the cars as they stand on the line, so their burnout ends with it.</summary>
    private void Add(string name, Func<SceneObject, IEnumerable<Shot>> film)
    {
        var intro = new SceneObject(name, selector);
        // Here start is the time at which the next shot begins and last the time at which the
        // latest one began. For shots of 2.6, 2.1 and 1.9 seconds they end as 6.6 and 4.7.
        var (tracks, start, last) = (new List<TimelineTrack>(), 0f, 0f);
        // The film methods are iterators, so a shot's camera is created under the intro as this
        // loop reaches it.
        foreach (var shot in film(intro))
        {
            // A shot ends at exactly the time at which the next one starts, so there is neither a
            // gap nor an overlap.
            tracks.Add(new ShotTrack(shot.Camera.SceneObject, new PoseTrack(shot.Camera.Transform, shot.Way), start, start + shot.Seconds));
            (last, start) = (start, start + shot.Seconds);
        }

        // After the loop, last is the start of the final shot and start the end of the film: 4.7
        // and 6.6 seconds for the stands. A film needs at least one shot, or both signals fall at
        // 0.
        var timeline = intro.AddComponent(
            new TimelinePlayer { Tracks = tracks, Signals = [new(FinalCameraStarted, last), new(IntroFinished, start)] }
        );
        timeline.SignalEmitted += receiver.ReceiveSignal;
    }

    /// <summary>
    /// The keys in Way count from the start of the shot, not of the film, and should run to
    /// Seconds.
    /// </summary>
    private sealed record Shot(float Seconds, VirtualCamera Camera, PoseKey[] Way);

    /// <summary>Switches a camera on for its part of the film, and moves it through this part only.</summary>
    private sealed class ShotTrack(SceneObject camera, PoseTrack way, float from, float to) : TimelineTrack
    {
        /// <summary>
        /// The end of the shot on the film's clock, not its length, so the track of the last shot
        /// reaches to the end of the film.
        /// </summary>
        public override float Duration => to;

        public override void Apply(float time)
        {
            // The start belongs to the shot and the end does not: at 2.6 seconds the first camera
            // of the stands goes off and the second comes on. At the film's end none is active,
            // which leaves the view to the race's own shots.
            camera.IsActive = time >= from && time < to;
            // Turns film time into shot time: for a shot from 4.7 on, 5.7 on the film's clock is 1
            // second into its path.
            way.Apply(time - from);
        }
    }
}
