/*
 * Advances the world frame by frame and collects the audio rendered for each, so that tests can
 * measure it.
 */
using Engine.Audio;

namespace Tests;

/// <summary>Stands in for the device and keeps what it was given.</summary>
public sealed class Loudspeaker
{
    private readonly float[] piece = new float[(int)(AudioClip.SampleRate * TestWorld.FrameSeconds) * 2];
    private readonly TestWorld test;

    public Loudspeaker(TestWorld test)
    {
        this.test = test;
        test.World.Audio.HasOutput = true;
    }

    public List<float> Heard { get; } = [];

    /// <summary>
    /// Left and right samples alternate, so i - 2 is the same ear's previous sample. Throws until
    /// Listen has run.
    /// </summary>
    public float LargestJump => Enumerable.Range(2, Heard.Count - 2).Max(i => MathF.Abs(Heard[i] - Heard[i - 2]));

    public void Listen(int frames = 1)
    {
        for (; frames > 0; frames--)
        {
            test.AdvanceFrames(1);
            test.World.Audio.Render(piece);
            Heard.AddRange(piece);
        }
    }
}
