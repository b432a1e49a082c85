namespace Engine.Gui;

/// <summary>An open group. Disposing it also closes groups left open inside, so an exception cannot unbalance the layout.</summary>
public readonly struct GuiGroup : IDisposable
{
    private readonly ImmediateGui gui;
    private readonly int depth;

    internal GuiGroup(ImmediateGui gui, int depth) => (this.gui, this.depth) = (gui, depth);

    public void Dispose() => gui.EndGroups(depth);
}
