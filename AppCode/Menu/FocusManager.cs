using Engine.Input;
using PDLX.Gameplay.Sounds;

namespace PDLX.Menu;

/// <summary>
/// Decides who answers when the player wants to go back. Whatever can answer registers while it is shown; the one with the
/// highest priority is asked first.
/// </summary>
public sealed class FocusManager : IDisposable
{
    private readonly List<IFocusable> handlers = [];
    private readonly GeneralAudioManager generalAudio;
    private readonly InputAction back;

    public FocusManager(GeneralAudioManager generalAudio)
    {
        this.generalAudio = generalAudio;
        back = World.Current.Devices.AddAction("Back", InputBinding.Key(Key.Escape));
        back.Performed += OnBack;
        back.Enable();
    }

    /// <summary>Called at every press, before anybody is asked.</summary>
    public Action? BackButtonPressed { get; set; }

    /// <summary>Null while nobody has registered.</summary>
    public IFocusable? CurrentFocus => handlers.FirstOrDefault();

    /// <summary>One that is registered already moves to its place.</summary>
    public void PushFocus(IFocusable focusable)
    {
        PopFocus(focusable);
        var before = CurrentFocus;
        var place = handlers.FindIndex(other => other.FocusPriority <= focusable.FocusPriority);
        handlers.Insert(place < 0 ? handlers.Count : place, focusable);
        TellChange(before);
    }

    public void PopFocus(IFocusable handler)
    {
        var before = CurrentFocus;
        handlers.Remove(handler);
        TellChange(before);
    }

    public void Dispose() => back.Dispose();

    private void TellChange(IFocusable? before)
    {
        if (CurrentFocus == before)
            return;

        (before as IFocusCallbacks)?.OnFocusLost();
        (CurrentFocus as IFocusCallbacks)?.OnFocusGained();
    }

    private void OnBack()
    {
        // A dialog of the system lies over everything, and has the key to itself.
        if (!World.Current.Ui.Events.IsEnabled)
            return;

        try
        {
            BackButtonPressed?.Invoke();
            Ask();
        }
        finally
        {
            // A finger that still rests on what has just closed must not press what lies beneath.
            World.Current.Devices.ResetPointer();
        }
    }

    private void Ask()
    {
        // Whoever answers may come and go; that counts from the next press on.
        foreach (var handler in handlers.ToArray())
        {
            switch (handler.BackPressed())
            {
                case IFocusable.BackPressedResult.Handled:
                    generalAudio.PlayCancelButtonClick();
                    return;
                case IFocusable.BackPressedResult.Canceled:
                    return;
            }
        }
    }
}
