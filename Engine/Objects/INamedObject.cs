namespace Engine.Objects;

/// <summary>An engine object that settings refer to by name and never embed.</summary>
public interface INamedObject
{
    string Name { get; }
}
