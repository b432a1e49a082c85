using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Saving.Backings;
using Lattix.Saving.Identities;
using PDLX.Menu.SignIn.Email;
using PDLX.SaveData;
using Tests.Play.Accounts;
using static Lattix.Saving.AbstractSaveManager;
using AccessAccountMethod = Lattix.Saving.Identities.IdentityProviderEmailPassword.AccessAccountMethod;

namespace Tests.Play.Saving;

/// <summary>What the saving tests do to a running game, and what they ask of it.</summary>
public static class SavingDriver
{
    /// <summary>A licensed player at home, whose save is in the cloud.</summary>
    public static HeadlessGame StartSynchronized() =>
        HeadlessGame.Create(static game =>
        {
            game.LaunchLicensed();
            game.Upload();
        });

    extension(HeadlessGame game)
    {
        public PDLXSaveManager Saves => game.Resolve<PDLXSaveManager>();

        public int Cash => game.Saves.CurrentSaveGame.Currency.GetCurrency(CurrencyType.Cash).Balance;

        public string SaveFile => Path.Combine(game.Device.PersistentDataPath, "test", "SaveGame", "Main.txt");

        public string SignInFile => Path.Combine(game.Device.PersistentDataPath, "test", "SignIn.json");

        private string PreviousSaveFile => $"{game.SaveFile}.previous";

        /// <summary>The system dialog that is showing, or is next.</summary>
        public DialogMessage? Alert => game.Resolve<MessageQueueManager>().SystemMessages.GetMessageAt(0)?.Message as DialogMessage;

        /// <summary>The account of the game service, which belongs to this device.</summary>
        public string GameServiceFile => Path.Combine(game.Device.PersistentDataPath, "gameService.json");

        public string[] KeptSaves(KeptSaveReason reason) => [.. game.Resolve<SaveFolder>().FindKept(reason).Select(File.ReadAllText)];

        /// <summary>Earns cash, and waits for the save that follows.</summary>
        public void Earn(int cash)
        {
            game.Saves.CurrentSaveGame.Currency.GetCurrency(CurrencyType.Cash).AwardInGame(cash, "test");
            game.Test.Advance(0.6);
        }

        /// <summary>Makes every write of the save fail, as a full disk does.</summary>
        public void LockSave()
        {
            Workers.WaitUntilIdle();
            File.Delete(game.PreviousSaveFile);
            Directory.CreateDirectory(game.PreviousSaveFile);
            game.Test.ExpectError(game.PreviousSaveFile);
        }

        public void UnlockSave() => Directory.Delete(game.PreviousSaveFile);

        public SyncResult Synchronize() => game.Test.Await(game.Saves.SynchronizeAsync(true));

        public void Upload() =>
            Assert.Equal(SaveSyncResult.Success, game.Test.Await(game.Saves.SaveDataAsync(synchronize: true, force: true)));

        public void WaitUntilSynchronized() =>
            game.Test.AdvanceUntil(() => game.Saves.Backing is { SavingId: not null, HasUnsynchronizedData: false }, "the upload");

        public void RunSql(FormattableString statement) =>
            game.Test.Await(game.OwnNetwork!.Server.RunAsync(context => context.Db.Execute(statement)));

        /// <summary>The only save that the game's own server holds.</summary>
        public string? ReadCloudSave() =>
            game.Test.Await(
                game.OwnNetwork!.Server.RunAsync(static context =>
                    context.Db.Query<string>($"SELECT data FROM documents").SingleOrDefault()
                )
            );

        /// <summary>Opens the game up to the point where its save is loaded.</summary>
        public void OpenSave(params string[] expectedErrors)
        {
            game.Open();

            game.Test.ExpectError("User could not be authenticated");
            Array.ForEach(expectedErrors, game.Test.ExpectError);
            game.WaitForSaveGame();
        }

        public DialogMessage WaitForAlert()
        {
            game.Test.AdvanceUntil(() => game.Alert is not null, "a dialog");
            return game.Alert!;
        }

        public void CreateAccount(string email) => game.SignIn(email, AccessAccountMethod.AddToCurrentUser);

        /// <summary>Links the account at once, without the upload and the questions that the account screens put before it.</summary>
        public void SignIn(string email, AccessAccountMethod method = AccessAccountMethod.SignInAsExistingUser)
        {
            var provider = game.Resolve<IEnumerable<IdentityProvider>>().OfType<IdentityProviderEmailPassword>().Single();
            var login = provider.LoginAsync();
            var form = World.Current.Scenes.FindAll<EmailSignInPanel>().Single();
            form.SetMode(method);
            form.InitializeFields(email, AccountDriver.Password);
            form.ConfirmPassword.Field.Text = AccountDriver.Password;
            form.Submit();
            Assert.Null(game.Test.Await(login));
            Assert.Equal(SyncResult.Success, game.Test.Await(game.Saves.LinkAccountAsync(provider)));
            game.Test.Await(game.Saves.WaitForSyncToComplete(synchronize: false));
            provider.HandleSignInComplete();
        }
    }
}
