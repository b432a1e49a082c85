namespace Lattix.Saving;

/// <summary>A loaded save game as its services see it.</summary>
public interface ISaveGameBase;
