using Engine.Rendering.Timelines;

namespace PDLX.Shared;

/// <summary>Plays one of the intros below it.</summary>
public sealed class IntroSequenceSelector : Component
{
    /// <summary>Developers can choose the intro.</summary>
    public static bool ForceIntroSequence { get; set; }

    public static List<int> SelectedIntroSequences { get; } = [0];

    public void BeginIntro() => throw new NotImplementedException();

    /// <summary>Jumps to the end, which still calls out its signals.</summary>
    public void SkipIntroSequence() => throw new NotImplementedException();
}
