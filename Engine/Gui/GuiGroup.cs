namespace Engine.Gui;

/// <summary>An open group. Closing it closes whatever was left open inside, so a failure in between does no harm.</summary>
public readonly struct GuiGroup : IDisposable
{
    private readonly ImmediateGui gui;
    private readonly int depth;

    internal GuiGroup(ImmediateGui gui, int depth) => (this.gui, this.depth) = (gui, depth);

    public void Dispose() => gui.EndGroups(depth);
}
