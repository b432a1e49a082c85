namespace Lattix.MessageQueue;

/// <summary>Gives a style its template. It stands beside the start-up script, which calls it by its messages.</summary>
public sealed class DialogInitializationWithPrefab : Component
{
    public required AbstractDialog DialogPrefab { get; set; }

    public string Style { get; set; } = AbstractDialog.DefaultStyle;

    public void DoInitialization() => AbstractDialog.SetPrefabStyle(DialogPrefab, Style);
}
