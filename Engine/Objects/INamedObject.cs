namespace Engine.Objects;

/// <summary>An object of the engine that settings refer to by its name and never hold inside themselves.</summary>
public interface INamedObject
{
    string Name { get; }
}
