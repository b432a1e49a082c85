using Engine.Injection;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Identities;

namespace PDLX.SaveData;

internal static class SaveServices
{
    public static void Add(Container container)
    {
        container.AddShared<IdentityProvider, IdentityProviderAnonymous>(IdentityProviderAnonymous.Key);
        container.AddParameterFactory<GameData, IdentityData, MergedTransactionData, SaveGame>();
        container.AddShared<PDLXSaveManager>();
        container.AddForward<AbstractSaveManager, PDLXSaveManager>();
    }

    public static void AddPerSave(Container container)
    {
        container.AddShared<MultiplayerDataManager>();
        container.AddShared<GameEventSaveTrigger>();
        container.AddShared<DateDataManager>();
    }
}
