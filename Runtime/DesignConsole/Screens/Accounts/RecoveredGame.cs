using Lattix.Saving;

namespace Lattix.DesignConsole.Screens.Accounts;

/// <summary>The save game that the data recovery screen has loaded last. It is never the current game.</summary>
internal sealed class RecoveredGame
{
    public ISaveGameBase? Game { get; set; }

    /// <summary>When, where and by whom its record was saved.</summary>
    public string? Description { get; set; }
}
