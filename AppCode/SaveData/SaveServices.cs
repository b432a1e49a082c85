/*
 * Registers the services for signing in, for managing saves and for building a SaveGame. Add
 * covers what exists without a loaded save, while AddPerSave fills a container with services that
 * belong to one save.
 */
using Engine.Injection;
using Lattix.Saving;
using Lattix.Saving.Backings;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Identities;
using Lattix.Saving.SignIn;
using PDLX.Menu.SignIn;
using PDLX.TestLab;

namespace PDLX.SaveData;

internal static class SaveServices
{
    public static void Add(Container container)
    {
        container.AddShared<IdentityProvider, IdentityProviderAnonymous>(IdentityProviderAnonymous.Key);
        AccountServices.Add(container);
        // The caller supplies these three data objects; the time source and installer that
        // SaveGame also needs come from the container.
        container.AddParameterFactory<GameData, IdentityData, MergedTransactionData, SaveGame>();
        container.AddShared<PDLXSaveManager>();
        container.AddForward<AbstractSaveManager, PDLXSaveManager>();
        if (GameLoopTestUtil.IsTestingScenario)
            container.AddShared<SaveBacking, EphemeralSaveBacking>();
    }

    public static void AddPerSave(Container container)
    {
        SignInServices.AddPerSave(container);
        container.AddShared<MultiplayerDataManager>();
        container.AddShared<GameEventSaveTrigger>();
        container.AddShared<DateDataManager>();
        container.AddPerRequest<FutureDates>();
    }
}
