namespace Engine.Assets;

/// <summary>A named text that comes with the game.</summary>
public sealed class TextAsset(string name, string text) : INamedObject
{
    public string Name => name;

    public string Text => text;

    public override string ToString() => Text;
}
