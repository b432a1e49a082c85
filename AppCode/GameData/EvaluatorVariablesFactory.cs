using Lattix.Util.VKS;
using Lattix.Util.VKS.Statements;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.SaveData;

namespace PDLX.GameData;

/// <summary>Makes the contexts in which the formulas of a save game are evaluated: the player's variables plus the effects of crew and sponsorships.</summary>
public sealed class EvaluatorVariablesFactory(SaveGame saveGame, Lazy<SponsorshipModel> sponsorships, Lazy<CrewModel> crew)
{
    /// <summary>The variables of every context. Services register theirs here once.</summary>
    public EvaluatorVariables Template { get; } = new();

    /// <summary>
    /// Calls every function whose name begins with the prefix, in the order in which they were stored. Effects leave such functions in a
    /// context to be asked at certain moments.
    /// </summary>
    public static void ExecutePostProcess(EvaluatorVariables finalContext, string prefix, object[]? args)
    {
        var functions = finalContext
            .GetAllContextValues()
            ?.Where(entry => entry.Key.StartsWith(prefix, StringComparison.Ordinal))
            .Select(static entry => entry.Value)
            .OfType<FunctionStatement>()
            .ToArray();
        foreach (var function in functions ?? [])
            function.Invoke(finalContext, args ?? []);
    }

    /// <param name="now">Decides which sponsorships count; the zero date stands for the present.</param>
    public EvaluatorVariables Create(DateTime now = default) => Apply(new EvaluatorVariables(), now);

    /// <summary>Completes a context.</summary>
    /// <inheritdoc cref="Create"/>
    public EvaluatorVariables Apply(EvaluatorVariables variables, DateTime now = default)
    {
        variables.AddFrom(Template);
        saveGame.AddToContextRaw(variables);
        crew.Value.ApplyActiveCrewEffects(variables);
        sponsorships.Value.ApplyActiveSponsorshipEffects(variables, now);
        return variables;
    }
}
