namespace PDLX.Shared;

/// <summary>Marks the land around the strip, which developers can leave out.</summary>
public sealed class Terrain : Component;
