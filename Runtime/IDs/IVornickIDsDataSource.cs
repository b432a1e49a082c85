namespace Lattix.IDs;

/// <summary>Stores the IDs that the real-time service has assigned to this installation and its player.</summary>
public interface IVornickIDsDataSource
{
    /// <summary>Loads what an earlier run has kept.</summary>
    void Initialize();

    /// <summary>Calls back whenever the id changes.</summary>
    void RegisterIDChangeListener(VornickIDType type, Action callback);

    void UnregisterIDChangeListener(VornickIDType type, Action callback);

    /// <summary>Null when there is none; writing nothing removes it.</summary>
    string? this[VornickIDType type] { get; set; }

    bool HasID(VornickIDType type);
}
