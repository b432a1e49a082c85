namespace Engine.Gui;

/// <summary>What a caller asks for in place of the size that a control would take by itself.</summary>
public readonly record struct GuiLayout(float? Width = null, float? Height = null);
