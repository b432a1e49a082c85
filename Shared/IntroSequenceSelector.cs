using Engine.Frames;
using Engine.Rendering.Timelines;

namespace PDLX.Shared;

/// <summary>Plays one of the intro timelines on its child objects.</summary>
public sealed class IntroSequenceSelector : Component
{
    private TimelinePlayer[]? options;
    private TimelinePlayer? intro;

    /// <summary>Plays only the selected intros, for the developer console.</summary>
    public static bool ForceIntroSequence
    {
        get => World.State<Choice>().IsForced;
        set => World.State<Choice>().IsForced = value;
    }

    public static List<int> SelectedIntroSequences => World.State<Choice>().Selected;

    public bool IsPlaying => intro is { IsPlaying: true };

    /// <summary>Does nothing in a scene without intros.</summary>
    public void BeginIntro()
    {
        CollectOptions();
        if (options.Length == 0)
            return;

        intro = options[PickOne(options.Length)];
        intro.SceneObject.IsActive = true;
        intro.Play();
    }

    /// <summary>Jumps to the end, which still sends its signals.</summary>
    public void SkipIntroSequence() => intro?.Time = intro.Duration;

    protected override void Start() => CollectOptions();

    private static int PickOne(int count)
    {
        if (ForceIntroSequence && SelectedIntroSequences is { Count: > 0 } chosen)
        {
            var index = chosen[SeededRandom.Shared.Next(chosen.Count)];
            if (index >= 0 && index < count)
                return index;
        }

        return SeededRandom.Shared.Next(count);
    }

    /// <summary>The race may begin its intro before this component had its first frame.</summary>
    [MemberNotNull(nameof(options))]
    private void CollectOptions()
    {
        if (options is not null)
            return;

        options = [.. SceneObject.Children.Select(static child => child.GetComponent<TimelinePlayer>()).OfType<TimelinePlayer>()];
        foreach (var option in options)
            option.SceneObject.IsActive = false;
    }

    private sealed class Choice
    {
        public bool IsForced { get; set; }

        public List<int> Selected { get; } = [0];
    }
}
