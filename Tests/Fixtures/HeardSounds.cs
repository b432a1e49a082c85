using Engine.Audio;

namespace Tests;

/// <summary>
/// Tells by listening which sounds begin. Each is short and steady and half as loud as the one before, so that the sum says which of
/// them sound together.
/// </summary>
public sealed class HeardSounds
{
    private const float Seconds = 0.1f;

    private readonly float[] piece = new float[(int)(AudioClip.SampleRate * TestWorld.FrameSeconds) * 2];
    private readonly TestWorld test;
    private readonly string[][] signals;
    private int sounding;

    /// <param name="signals">By address without "Sounds/"; names that share an entry cannot be told apart.</param>
    public HeardSounds(TestWorld test, params string[][] signals)
    {
        (this.test, this.signals) = (test, signals);
        test.World.Audio.HasOutput = true;
        for (var i = 0; i < signals.Length; i++)
        {
            foreach (var name in signals[i])
                Register(name, MathF.ScaleB(1f, -i - 1), Seconds);
        }
    }

    /// <summary>What has begun so far; of an entry the first name.</summary>
    public List<string> Log { get; } = [];

    /// <summary>Sounds that are there and make no noise.</summary>
    public void AddSilent(params IEnumerable<string> names)
    {
        foreach (var name in names)
            Register(name, 0f, seconds: 1f);
    }

    public void RunFrames(int count = 1)
    {
        for (; count > 0; count--)
        {
            test.AdvanceFrames(1);
            Listen();
        }
    }

    private void Register(string name, float level, float seconds)
    {
        var clip = new AudioClip(name, [.. Enumerable.Repeat(level, (int)(seconds * AudioClip.SampleRate))]);
        test.World.Content.Register($"Sounds/{name}", () => clip);
    }

    private void Listen()
    {
        test.World.Audio.Render(piece);

        // A sound in the middle reaches each ear with the root of half its power.
        var sum = (int)MathF.Round(MathF.ScaleB(piece[^1] * MathF.Sqrt(2f), signals.Length));
        for (var i = 0; i < signals.Length; i++)
        {
            if ((sum & ~sounding & (1 << (signals.Length - i - 1))) != 0)
                Log.Add(signals[i][0]);
        }

        sounding = sum;
    }
}
