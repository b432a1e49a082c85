using Engine.Injection;
using Engine.UI.Animation;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using PDLX.Kit.Sounds;
using static PDLX.Kit.Sounds.ButtonClickSound;

namespace PDLX.Menu.Dialogs;

/// <summary>
/// The dialog of the game's messages. Tags before the text of a button choose its sound and look: "&lt;silent&gt;", then the tag of a
/// <see cref="TaggedButton"/>, then "&lt;disabled&gt;".
/// </summary>
public class PDLXDialog : AbstractDialog, IFocusable, IInjectOnLoad
{
    private const string CloseSign = "❌";
    private const string SilentTag = "<silent>";
    private const string SpendTag = "<green>";
    private const string DisabledTag = "<disabled>";

    /// <summary>A button whose text holds one of these costs money.</summary>
    private static readonly string[] MoneySigns = ["currency", "💵", "💰", "🪙"];

    private readonly List<Label?> buttonTitles = [];
    private Action? singleAction;
    private Button? singleButton;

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
    private FocusManager FocusManager { get; set; } = null!;

    [InjectedProperty]
    private IThreadingUtil ThreadingUtil { get; set; } = null!;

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
        var isSilent = CutTag(ref title, SilentTag);
        var (template, isSpend) = ChooseTemplate(ref title, action);
        var copy = template.SceneObject.Copy(template.SceneObject.Parent);
        var button = copy.GetComponent<Button>()!;
        if (CutTag(ref title, DisabledTag))
            button.IsInteractable = false;

        var sound = copy.GetOrAddComponent<ButtonClickSound>();
        sound.ClickType =
            isSilent ? ButtonSoundType.Silent
            : IsRefusal(action) ? ButtonSoundType.Cancel
            : isSpend ? ButtonSoundType.Spend
            : sound.ClickType;

        copy.Name = title;
        var label = copy.GetComponentInChildren<Label>(includeInactive: true);
        label?.Text = title;
        buttonTitles.Add(label);
        button.Clicked.Add(action);
        copy.IsActive = true;
        singleAction = action;
        singleButton = button;
    }

    /// <param name="index">The first button is 0.</param>
    public void RenameButton(int index, string title) => buttonTitles[index]?.Text = title;

    /// <summary>A dialog consumes Back even when it cannot be closed by it.</summary>
    public IFocusable.BackPressedResult BackPressed()
    {
        if (!Dismissed && CanCloseWithEscape)
            Dismiss(DialogResult.Escape);
        return IFocusable.BackPressedResult.Handled;
    }

    protected override void Start()
    {
        if (DarkBackground is not null && buttonTitles.Count == 1 && CanCloseWithBackground && singleButton!.IsInteractable)
        {
            DarkBackground.SceneObject.AddComponent(
                new ButtonClickSound { ClickType = singleButton.GetComponent<ButtonClickSound>()!.ClickType }
            );
            DarkBackground.Clicked.Add(singleAction!);
        }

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

    /// <summary>Whether the action is this dialog's "no" or "cancel".</summary>
    protected bool IsRefusal(Action action) => action == No || action == Cancel;

    private static bool CutTag(ref string title, string tag)
    {
        if (!title.StartsWith(tag, StringComparison.Ordinal))
            return false;

        title = title[tag.Length..];
        return true;
    }

    private (Button Template, bool IsSpend) ChooseTemplate(ref string title, Action action)
    {
        if (CancelButton is not null && title == CloseSign && action == Cancel)
            return (CancelButton, false);

        foreach (var tagged in TaggedButtons)
        {
            if (CutTag(ref title, tagged.Tag))
                return (tagged.Button, false);
        }

        return MoneySigns.Any(title.Contains)
            ? (Array.Find(TaggedButtons, tagged => tagged.Tag == SpendTag)?.Button ?? Button, true)
            : (Button, false);
    }

    /// <summary>Another look of a button, for texts that begin with the tag.</summary>
    public sealed record TaggedButton(string Tag, Button Button) : ICopiedWithObject
    {
        public object CopyFor(Func<object?, object?> translate) => new TaggedButton(Tag, (Button)translate(Button)!);
    }
}
