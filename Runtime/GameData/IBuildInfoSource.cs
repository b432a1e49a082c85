namespace Lattix.GameData;

/// <summary>The facts of a build, supplied by the game.</summary>
public interface IBuildInfoSource
{
    /// <summary>Short, as it stands in addresses.</summary>
    string ApplicationName { get; }

    AppStore Store { get; }

    string AppleID { get; }

    int BuildNumber { get; }

    string BuildName { get; }

    DateTime BuildDate { get; }

    string BuildComputer { get; }

    string Commit { get; }

    string Branch { get; }
}
