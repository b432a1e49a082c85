/*
 * Shows one toggle for a shared constant, whose starting state is read once, when Build runs.
 */
namespace PDLX.DesignConsole.Tools;

/// <summary>Edits the constant for remote assets.</summary>
public sealed class DesignConsoleRemoteAssetsScreen() : CheatScreen("Remote Assets")
{
    protected override void Build() =>
        AddToggle("Skip Load Remote Assets", Constants.SkipLoadRemoteAssets, isOn => Constants.SkipLoadRemoteAssets = isOn);
}
