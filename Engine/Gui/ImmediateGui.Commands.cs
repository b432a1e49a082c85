namespace Engine.Gui;

/// <summary>Use of the controls by their titles, for tests and scripts. Each call runs a pass at once.</summary>
public sealed partial class ImmediateGui
{
    private GuiCommand? command;

    /// <summary>Everything shown, from the lowest window to the topmost and in the order of the calls.</summary>
    public IEnumerable<GuiControl> Controls => pages.SelectMany(static shown => shown.Controls);

    /// <summary>Presses a button, a toggle or an option of a grid; false when there is none of this title.</summary>
    public bool Press(string title) => Run(new GuiCommand(GuiVerb.Press, title));

    /// <summary>Writes into the field of this title, in place of what is there.</summary>
    public bool Type(string title, string text) => Run(new GuiCommand(GuiVerb.Type, title, Text: text));

    public bool Slide(string title, float value) => Run(new GuiCommand(GuiVerb.Slide, title, Value: value));

    private bool Run(GuiCommand next)
    {
        command = next;
        foreach (var shown in pages)
            shown.NeedsLayout = true;
        var isObeyed = RunPass(new GuiEvent(GuiEventKind.Command, pointer));
        command = null;
        return isObeyed;
    }

    private bool IsCommanded(GuiVerb verb, string title, out GuiCommand given)
    {
        given = command ?? default;
        if (Event.Kind != GuiEventKind.Command || given.Verb != verb || given.Title != title)
            return false;

        Consume();
        return true;
    }

    private enum GuiVerb
    {
        Press,
        Type,
        Slide,
    }

    private readonly record struct GuiCommand(GuiVerb Verb, string Title, string Text = "", float Value = 0f);
}
