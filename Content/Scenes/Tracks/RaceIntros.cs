using Engine.Rendering.Cameras;
using Engine.Rendering.Timelines;
using PDLX.Shared;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Short films that show track and cars while the race gets ready.</summary>
internal static class RaceIntros
{
    // Who listens to the intro knows these words.
    private const string FinalCameraStarted = "FinalCameraStarted";
    private const string IntroFinished = "IntroFinished";

    /// <summary>Above all shots of the race.</summary>
    private const int Priority = 10;

    public static IntroSequenceSelector Add(SceneObject race, CutsceneSignalReceiver receiver)
    {
        var selector = new SceneObject("Intros", race).AddComponent<IntroSequenceSelector>();
        AddIntro(selector.SceneObject, receiver, "Down the strip",
            new PoseKey(0f, new Vector3(-5f, 0.8f, 8f), new Vector3(0f, 165f, 0f)),
            new PoseKey(2.5f, new Vector3(-1f, 0.9f, 7f), new Vector3(2f, 190f, 0f)),
            new PoseKey(5f, new Vector3(3f, 1.4f, 6f), new Vector3(6f, 205f, 0f)));
        return selector;
    }

    private static void AddIntro(SceneObject selector, CutsceneSignalReceiver receiver, string name, params PoseKey[] keys)
    {
        var intro = new SceneObject(name, selector);
        var camera = new SceneObject("Camera", intro).AddComponent(new VirtualCamera { Priority = Priority, FieldOfView = 44f });
        var end = keys[^1].Time;
        var timeline = intro.AddComponent(new TimelinePlayer
        {
            Tracks = [new PoseTrack(camera.Transform, keys), new ActivationTrack(camera.SceneObject, 0f, end)],
            Signals = [new(FinalCameraStarted, end - 1.5f), new(IntroFinished, end)],
        });
        timeline.SignalEmitted += receiver.ReceiveSignal;
    }
}
