using Lattix.Util.VKS;

namespace Lattix.Saving;

public static class SaveGameExtensions
{
    /// <summary>The name under which formulas find their save game.</summary>
    public const string ContextName = "$SaveGame";

    /// <summary>The save game that a formula is evaluated for: its context's own, else the current one. Null when there is none.</summary>
    public static ISaveGameBase? GetSaveGame(this EvaluatorVariables? context) =>
        context?.GetContextValue<ISaveGameBase>(ContextName) ?? EvaluatorVariables.Instance.GetContextValue<ISaveGameBase>(ContextName);
}
