using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Startup;
using Lattix.Util.Time;
using Lattix.Util.VKS;
using PDLX.GameData;

namespace PDLX.SaveData;

/// <summary>A loaded save of this game, with the container of its services.</summary>
public sealed class SaveGame(
    GameData gameData,
    IdentityData identity,
    MergedTransactionData transactions,
    ITimeSource timeSource,
    ILattixInstaller installer
) : SaveGameBase<MainData, GameData>(gameData, identity, transactions, timeSource, installer)
{
    private EvaluatorVariablesFactory Variables => field ??= Resolve<EvaluatorVariablesFactory>();

    /// <summary>A given context also receives the player's variables and the effects of crew and sponsorships.</summary>
    public override void AddToContext(EvaluatorVariables? context = null)
    {
        if (context is null)
            base.AddToContext();
        else
            Variables.Apply(context);
    }

    /// <summary>Adds only the save game itself.</summary>
    public void AddToContextRaw(EvaluatorVariables context) => base.AddToContext(context);
}
