namespace Lattix.MessageQueue;

/// <summary>Registers a dialog style's template. It sits on the start-up script's object and receives its messages.</summary>
public sealed class DialogInitializationWithPrefab : Component
{
    public required AbstractDialog DialogPrefab { get; set; }

    public string Style { get; set; } = AbstractDialog.DefaultStyle;

    public void DoInitialization() => AbstractDialog.SetPrefabStyle(DialogPrefab, Style);
}
