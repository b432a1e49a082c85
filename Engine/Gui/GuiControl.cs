namespace Engine.Gui;

public enum GuiControlKind
{
    Label,
    Button,
    Toggle,
    TextField,
    Slider,
    SelectionGrid,
}

/// <summary>The description of one control in a pass.</summary>
/// <param name="Title">Its own text, or that of the label before it.</param>
/// <param name="Text">What is written in it.</param>
/// <param name="Value">Of a slider; the chosen option of a grid; 1 for a toggle that is on.</param>
public readonly record struct GuiControl(GuiControlKind Kind, string Title, string Text = "", float Value = 0f);
