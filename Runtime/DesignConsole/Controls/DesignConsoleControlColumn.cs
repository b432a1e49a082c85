/*
 * Takes child handling and drawing from the row and swaps only the layout group, so the children
 * run downwards.
 */
using Engine.Gui;

namespace Lattix.DesignConsole.Controls;

/// <summary>Stacks its children.</summary>
public sealed class DesignConsoleControlColumn(params IEnumerable<DesignConsoleControl?> children) : DesignConsoleControlRow(children)
{
    protected override GuiGroup Begin() => Gui.BeginVertical();
}
