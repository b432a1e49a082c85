namespace PDLX.Gameplay.PostPlayUI.Replay;

internal readonly record struct CarPose(Vector3 Position, Quaternion Rotation)
{
    public static CarPose Lerp(CarPose from, CarPose to, float amount) =>
        new(Vector3.Lerp(from.Position, to.Position, amount), Quaternion.Slerp(from.Rotation, to.Rotation, amount));
}

/// <summary>The poses of both cars at every physics step of a race.</summary>
internal sealed class PoseRecording
{
    /// <summary>Enough for a race without false starts, so that the list does not grow while it runs.</summary>
    private const int UsualFrames = 1500;

    private static readonly Comparer<Frame> ByTime = Comparer<Frame>.Create(static (a, b) => a.Time.CompareTo(b.Time));

    private readonly List<Frame> frames = new(UsualFrames);

    public void Add(Frame frame) => frames.Add(frame);

    /// <summary>The poses at a game time, interpolated. Outside the recording its first or last frame holds.</summary>
    /// <returns>Null when nothing was recorded.</returns>
    public Frame? Sample(double time)
    {
        if (frames.Count == 0)
            return null;

        var next = IndexAtOrAfter(time);
        if (next == 0 || next == frames.Count)
            return frames[Math.Max(0, next - 1)];

        var (from, to) = (frames[next - 1], frames[next]);
        var amount = (float)((time - from.Time) / (to.Time - from.Time));
        return new Frame(time, CarPose.Lerp(from.Player, to.Player, amount), CarPose.Lerp(from.Opponent, to.Opponent, amount));
    }

    public Frame? FindAtOrAfter(double time) => IndexAtOrAfter(time) is var index && index < frames.Count ? frames[index] : null;

    private int IndexAtOrAfter(double time)
    {
        var index = frames.BinarySearch(new Frame { Time = time }, ByTime);
        return index >= 0 ? index : ~index;
    }

    /// <param name="Time">Game time.</param>
    /// <param name="Opponent">The player's pose again in a solo race.</param>
    public readonly record struct Frame(double Time, CarPose Player, CarPose Opponent);
}
