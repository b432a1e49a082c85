using Engine.Injection;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Serialization;
using Lattix.Startup;
using Lattix.Util.Time;
using Lattix.Util.VKS;

namespace Lattix.Saving;

/// <summary>
/// A save game while it is loaded: its records, and a container with the services that work on them. The records are shared
/// with whoever stores them.
/// </summary>
/// <typeparam name="TMainData">What it is stored as.</typeparam>
/// <typeparam name="TGameData">What the game remembers.</typeparam>
public abstract class SaveGameBase<TMainData, TGameData> : ISaveGameBase
    where TMainData : MainDataBase<TGameData>
    where TGameData : GameDataBase
{
    private readonly ILattixInstaller installer;

    protected SaveGameBase(TMainData record, ITimeSource timeSource, ILattixInstaller installer)
        : this(record.GameData, record.IdentityData, record.TransactionData, timeSource, installer) { }

    protected SaveGameBase(
        TGameData gameData,
        IdentityData identity,
        MergedTransactionData transactions,
        ITimeSource timeSource,
        ILattixInstaller installer
    )
    {
        (GameData, Identity, Transactions, this.installer) = (gameData, identity, transactions, installer);
        Container = installer.InstallSaveGame(this);
        Transactions.Initialize(this, timeSource, Resolve<RewardDataContext>());
        Currency = Resolve<CurrencyManager>();
        Inventory = Resolve<InventoryManager>();
        Expirables = Resolve<ExpirablesManager>();
    }

    public TGameData GameData { get; }

    public GameDataBase GameDataBase => GameData;

    public IdentityData Identity { get; }

    public MergedTransactionData Transactions { get; }

    public CurrencyManager Currency { get; }

    public ExpirablesManager Expirables { get; }

    public InventoryManager Inventory { get; }

    /// <summary>What it was last stored as.</summary>
    public TMainData? LastSaveData { get; set; }

    public Container Container { get; }

    /// <summary>True during a merge whose winner the player has chosen.</summary>
    public bool ManualResolutionMerge { get; private set; }

    public T Resolve<T>()
        where T : class => Container.Resolve<T>();

    /// <summary>Merges the other record's ledger, and takes its identities when this game has none. Game data is not merged.</summary>
    public virtual void Merge(TMainData record) => Merge(record.IdentityData, record.TransactionData);

    /// <inheritdoc cref="Merge(TMainData)"/>
    public virtual void Merge(SaveGameBase<TMainData, TGameData> saveGame) => Merge(saveGame.Identity, saveGame.Transactions);

    public virtual void PrepareForMerge(bool manualResolution) => ManualResolutionMerge = manualResolution;

    public virtual void FinishMerge() => ManualResolutionMerge = false;

    public virtual bool HasNontrivialData() => Transactions.HasNontrivialData() || GameData.HasNontrivialData();

    public virtual bool Validate() => GameData.Validate() && Transactions.Validate();

    public virtual void CollectDifferences(
        SaveGameBase<TMainData, TGameData> originalGame,
        List<Difference> differences,
        CollectDifferencesContext context
    )
    {
        context.SaveGame = this;
        GameData.CollectDifferences(originalGame.GameData, differences, "Game", context);
        Difference.CollectEnumerableDifferences<object>(
            differences,
            "Identity",
            originalGame.Identity.Identities.Values,
            Identity.Identities.Values,
            context.EntryToString
        );
        Transactions.CollectDifferences(originalGame.Transactions, differences, "Transactions", context);
    }

    /// <summary>Releases the services of a game that was only built to be compared or merged, and never became current.</summary>
    public void Discard() => Container.Dispose();

    /// <summary>Whoever loads and replaces save games makes one current at a time.</summary>
    public void BecomeCurrentGameBase()
    {
        AddToContext();
        installer.InstallSaveGameRuntime(Container);
        Transactions.BecomeCurrentGame();
        BecomeCurrentGame();
    }

    /// <summary>Its services are gone afterwards.</summary>
    public void ResignCurrentGameBase()
    {
        installer.UninstallSaveGameRuntime(Container);
        Transactions.ResignCurrentGame();
        ResignCurrentGame();
        RemoveFromContext();
    }

    public virtual void AddToContext(EvaluatorVariables? context = null) =>
        (context ?? EvaluatorVariables.Instance).SetContextValue(SaveGameExtensions.ContextName, this);

    public virtual void RemoveFromContext(EvaluatorVariables? context = null)
    {
        context ??= EvaluatorVariables.Instance;
        if (context.GetContextValue<object>(SaveGameExtensions.ContextName) == this)
            context.RemoveContextValue(SaveGameExtensions.ContextName);
    }

    public EvaluatorVariables AsContext()
    {
        var context = new EvaluatorVariables();
        AddToContext(context);
        return context;
    }

    protected virtual void BecomeCurrentGame() { }

    protected virtual void ResignCurrentGame() { }

    private void Merge(IdentityData identity, MergedTransactionData transactions)
    {
        if (!Identity.HasAny)
            Identity.CopyFrom(identity);
        Transactions.Merge(transactions);
    }
}
