using Engine.Injection;
using Engine.UI.Animation;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;

namespace PDLX.Menu.Dialogs;

/// <summary>
/// The dialog of the game's messages. Tags before the text of a button choose its look: the tag of a
/// <see cref="TaggedButton"/>, then "&lt;disabled&gt;".
/// </summary>
public sealed class PDLXDialog : AbstractDialog, IFocusable, IInjectOnLoad
{
    private const string CloseSign = "❌";
    private const string DisabledTag = "<disabled>";

    private Action? singleAction;
    private int actionCount;

    public required Label MessageTextbox { get; set; }

    public required Label TitleTextbox { get; set; }

    /// <summary>A template, as the other buttons are: copies of it appear beside it.</summary>
    public required Button Button { get; set; }

    public Button? CancelButton { get; set; }

    /// <summary>Covers the game. With a single button a tap on it counts as that button.</summary>
    public Button? DarkBackground { get; set; }

    public TaggedButton[] TaggedButtons { get; set; } = [];

    public required Animator Animator { get; set; }

    /// <summary>How long the dialog takes to disappear.</summary>
    public float DismissDuration { get; set; } = 0.25f;

    public bool CanCloseWithEscape { get; set; } = true;

    public bool CanCloseWithBackground { get; set; } = true;

    public int FocusPriority => FocusPriorities.Dialog;

    [InjectedProperty]
    [NotSerialized]
    public FocusManager FocusManager { get; set; } = null!;

    [InjectedProperty]
    [NotSerialized]
    public IThreadingUtil ThreadingUtil { get; set; } = null!;

    public override string Message
    {
        get => MessageTextbox.Text;
        set
        {
            MessageTextbox.Text = value;
            MessageTextbox.SceneObject.IsActive = value.Length > 0;
        }
    }

    public override string TitleText
    {
        get => TitleTextbox.Text;
        set => TitleTextbox.Text = value;
    }

    public override void AddButton(string title, Action action)
    {
        var template = ChooseTemplate(ref title, action);
        var copy = template.SceneObject.Copy(template.SceneObject.Parent);
        var button = copy.GetComponent<Button>()!;
        if (title.StartsWith(DisabledTag, StringComparison.Ordinal))
        {
            title = title[DisabledTag.Length..];
            button.IsInteractable = false;
        }

        copy.Name = title;
        if (copy.GetComponentInChildren<Label>(includeInactive: true) is { } label)
            label.Text = title;
        button.Clicked.Add(action);
        copy.IsActive = true;
        (singleAction, actionCount) = (action, actionCount + 1);
    }

    /// <summary>Nothing below a dialog ever hears the wish to go back.</summary>
    public IFocusable.BackPressedResult BackPressed()
    {
        if (!Dismissed && CanCloseWithEscape)
            Dismiss(DialogResult.Escape);
        return IFocusable.BackPressedResult.Handled;
    }

    protected override void Start()
    {
        if (DarkBackground is not null && actionCount == 1 && CanCloseWithBackground)
            DarkBackground.Clicked.Add(singleAction!);
        FocusManager.PushFocus(this);
        base.Start();
    }

    protected override void OnDestroyed()
    {
        FocusManager.PopFocus(this);
        base.OnDestroyed();
    }

    protected override void AnimateIn() => Animator.SetTrigger("Show");

    protected override void AnimateOutAndDestroy()
    {
        Animator.SetTrigger("Hide");
        ThreadingUtil.RunLater(SceneObject.Destroy, DismissDuration);
    }

    private Button ChooseTemplate(ref string title, Action action)
    {
        if (CancelButton is not null && title == CloseSign && action == Cancel)
            return CancelButton;

        foreach (var tagged in TaggedButtons)
        {
            if (!title.StartsWith(tagged.Tag, StringComparison.Ordinal))
                continue;

            title = title[tagged.Tag.Length..];
            return tagged.Button;
        }

        return Button;
    }

    /// <summary>Another look of a button, for texts that begin with the tag.</summary>
    public sealed record TaggedButton(string Tag, Button Button) : ICopiedWithObject
    {
        public object CopyFor(Func<object?, object?> translate) => new TaggedButton(Tag, (Button)translate(Button)!);
    }
}
