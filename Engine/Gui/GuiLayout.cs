namespace Engine.Gui;

/// <summary>Overrides the size that a control would take by itself.</summary>
public readonly record struct GuiLayout(float? Width = null, float? Height = null);
