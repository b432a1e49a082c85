using Engine.Json;
using Lattix.Saving;
using Lattix.Saving.Backings;
using Lattix.Saving.DataStorage;
using Tests.Play.Accounts;
using static Lattix.Saving.AbstractSaveManager;

namespace Tests.Play.Saving;

/// <summary>One device, whose files come to harm while the game is closed.</summary>
public sealed class DeviceSaveTests : IDisposable
{
    private readonly HeadlessGame game = SavingDriver.StartSynchronized();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Closing_the_window_saves_and_uploads_what_was_just_earned()
    {
        game.Saves.CurrentSaveGame.Currency.GetCurrency(CurrencyType.Cash).AwardInGame(77, "test");
        var (cash, user) = (game.Cash, game.Saves.Backing.SavingId);

        game.Close();
        var stored = JsonText.TryParseMap(File.ReadAllText(game.SaveFile))!;
        game.Launch();

        Assert.Equal(true, stored["Synchronized"]);
        Assert.Equal((cash, user), (game.Cash, game.Saves.Backing.SavingId));
        Assert.Null(game.Alert);
    }

    [Fact]
    public void Synchronising_the_games_own_save_never_reloads_it()
    {
        var running = game.Saves.CurrentSaveGame;
        game.Earn(5);
        game.Saves.ExpectChangeDuringSync(static (_, _) => { });

        Assert.Equal(SyncResult.Success, game.Synchronize());

        Assert.Same(running, game.Saves.CurrentSaveGame);
        Assert.Empty(game.Saves.Backing.PendingInventoryDelta!);
        Assert.Equal(SaveResult.NotRequired, game.Saves.SaveData());
    }

    [Theory]
    [InlineData("an empty file", "", "FormatException")]
    [InlineData("half a file", """{"Data":"{\"metaB""", "FormatException")]
    [InlineData("no record inside", """{"Data":"not a record"}""", "Data format unrecognized")]
    [InlineData(
        "a broken dataset",
        """{"Data":"{\"metaBytes\":\"{}\",\"identityBytes\":\"{}\",\"gameBytes\":\"{\\\"OwnedParts\\\":7}\",\"transactionBytes\":\"{}\"}"}""",
        "InvalidDataException"
    )]
    public void A_damaged_save_is_kept_and_the_one_before_it_is_loaded(string damage, string content, string error)
    {
        game.Connection.IsOnline = false;
        game.Earn(40);
        var cash = game.Cash;
        game.Close();
        File.WriteAllText(game.SaveFile, content);

        game.OpenSave(error);

        Assert.True(cash == game.Cash, damage);
        Assert.Contains("the save before it", game.WaitForAlert().Message);
        Assert.Equal([content], game.KeptSaves(KeptSaveReason.Damaged));
    }

    [Fact]
    public void Without_the_latest_save_the_one_before_it_is_loaded()
    {
        game.Connection.IsOnline = false;
        game.Earn(40);
        var cash = game.Cash;
        game.Close();
        File.Delete(game.SaveFile);

        game.OpenSave();

        Assert.Equal(cash, game.Cash);
    }

    [Fact]
    public void With_both_copies_damaged_the_cloud_save_comes_back()
    {
        game.Earn(40);
        var cash = game.Cash;
        CloseAndDamageBothCopies();

        game.OpenSave("FormatException");

        Assert.Contains("your cloud save", game.WaitForAlert().Message);
        Assert.Equal(cash, game.Cash);
        Assert.Equal(2, game.KeptSaves(KeptSaveReason.Damaged).Length);
    }

    [Fact]
    public void With_nothing_left_the_player_is_told_and_starts_anew()
    {
        CloseAndDamageBothCopies();
        File.Delete(game.SignInFile);

        game.OpenSave("FormatException");

        Assert.Equal("Game progress will be lost. (deserialization error)", game.WaitForAlert().Message);
        Assert.Equal(SaveResult.Success, game.Saves.SaveData());
    }

    [Fact]
    public void A_save_of_a_newer_version_is_left_alone()
    {
        var newer = game.Saves.SaveDataToString(game.Saves.CurrentSaveGame, new Metadata(20305, 20305));
        game.Connection.IsOnline = false;
        game.Close();
        var content = new JsonMap { ["Data"] = newer }.ToString();
        File.WriteAllText(game.SaveFile, content);

        game.OpenSave();
        game.Earn(1);

        Assert.Equal("You must be running at least version 2.3.5 to load this game.", game.WaitForAlert().Message);
        Assert.Equal([newer], game.KeptSaves(KeptSaveReason.Newer));
        game.Close();
        Assert.Equal(content, File.ReadAllText(game.SaveFile));
    }

    [Fact]
    public void A_new_anonymous_user_adopts_the_save_when_the_sign_in_is_lost()
    {
        game.Earn(40);
        var (cash, user) = (game.Cash, game.Saves.Backing.SavingId);
        game.Close();
        File.Delete(game.SignInFile);

        game.Launch();
        game.Upload();

        Assert.Equal(cash, game.Cash);
        Assert.NotEqual(user, game.Saves.Backing.SavingId);
    }

    [Fact]
    public void A_write_that_fails_is_reported_and_leaves_the_old_save()
    {
        var before = File.ReadAllText(game.SaveFile);
        game.LockSave();
        game.Data.TotalCratesOpened++;

        Assert.Equal(SaveResult.PersistenceException, game.Saves.SaveData());

        Assert.Equal(before, File.ReadAllText(game.SaveFile));
        game.UnlockSave();
        Assert.Equal(SaveResult.Success, game.Saves.SaveData());
    }

    [Fact]
    public void A_full_disk_is_told_once_and_the_upload_goes_on()
    {
        game.LockSave();
        game.Earn(5);
        Assert.Contains("cannot be saved", game.WaitForAlert().Message);
        game.SettleDialogs();

        game.Earn(5);
        Assert.Equal(SaveSyncResult.SavePersistenceException, game.Test.Await(game.Saves.SaveDataAsync(synchronize: true, force: false)));
        Assert.Equal(game.Saves.Backing.GetData(), game.ReadCloudSave());
        Assert.Null(game.Alert);

        game.UnlockSave();
        Assert.Contains("again", game.WaitForAlert().Message);
        Assert.Equal(game.Saves.Backing.GetData(), JsonText.TryParseMap(File.ReadAllText(game.SaveFile))!["Data"]);
    }

    [Theory]
    [InlineData("at once", true)]
    [InlineData("the game was opened without a connection", false)]
    public void What_a_full_disk_did_not_take_comes_back_from_the_cloud_without_a_question(string when, bool isOnline)
    {
        game.Connection.IsOnline = false;
        game.Earn(3);
        game.Connection.IsOnline = true;
        game.LockSave();
        game.Earn(40);
        game.SettleDialogs();
        game.Synchronize();
        var cash = game.Cash;
        game.Close();
        game.UnlockSave();

        game.OwnNetwork!.Clock.Advance(TimeSpan.FromDays(1));
        game.Connection.IsOnline = isOnline;
        game.OpenSave();
        Assert.Equal(cash - 40, game.Cash);
        if (!isOnline)
            game.SettleAtHome();
        game.Connection.IsOnline = true;
        game.WaitUntilSynchronized();

        Assert.True(cash == game.Cash, when);
        Assert.Null(game.Alert);
    }

    [Fact]
    public void A_background_save_never_overwrites_a_later_one()
    {
        for (var crates = 0; crates < 20; crates++)
        {
            game.Data.TotalCratesOpened++;
            game.Saves.SaveInBackgroundAsync(synchronize: false);
        }

        game.Data.TotalCratesOpened++;
        game.Saves.SaveData();
        Workers.WaitUntilIdle();

        Assert.Equal(game.Saves.Backing.GetData(), JsonText.TryParseMap(File.ReadAllText(game.SaveFile))!["Data"]);
    }

    [Fact]
    public void Flushing_stores_a_background_save_that_has_not_reached_the_disk()
    {
        game.LockSave();
        game.Data.TotalCratesOpened++;
        game.Saves.SaveInBackgroundAsync(synchronize: false);
        Workers.WaitUntilIdle();
        game.Test.AdvanceFrames(1);
        game.UnlockSave();

        game.Saves.Backing.Flush();

        Assert.Equal(game.Saves.Backing.GetData(), JsonText.TryParseMap(File.ReadAllText(game.SaveFile))!["Data"]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_kept_save_comes_back_when_the_player_copies_it_to_the_save_folder(bool isSignedInToItsAccount)
    {
        game.CreateAccount("ada@example.org");
        game.Earn(40);
        var cash = game.Cash;
        game.Connection.IsOnline = false;
        game.Saves.SignOutAndResetGame();
        game.SettleAtHome();
        game.Connection.IsOnline = true;
        game.Restart();
        game.SettleAtHome();
        var folder = Path.GetDirectoryName(game.SaveFile)!;
        var kept = Assert.Single(Directory.GetFiles(Path.Combine(folder, "Kept")));
        if (isSignedInToItsAccount)
            game.SignIn("ada@example.org");
        Assert.NotEqual(cash, game.Cash);

        game.Close();
        File.Copy(kept, Path.Combine(folder, "Recovery.txt"));
        game.Launch();
        game.Upload();
        game.Restart();

        Assert.Equal((cash, !isSignedInToItsAccount), (game.Cash, game.Saves.Backing.Anonymous));
    }

    [Theory]
    [InlineData("is linked to none", true, "{}", true)]
    [InlineData("is linked to this one", false, """{"password":{"ID":"ADA@example.org"}}""", true)]
    [InlineData("was linked to this one by another way to sign in", true, """{"google":{"ID":"ada"}}""", true)]
    [InlineData("is linked to another one", true, """{"password":{"ID":"bo@example.org","IdentityName":"Bo"}}""", false)]
    [InlineData("is linked to another one by another way to sign in", false, """{"google":{"ID":"bo","IdentityName":"Bo"}}""", false)]
    public void A_kept_save_replaces_an_accounts_game_unless_it_belongs_to_another_account(
        string save,
        bool isSameGame,
        string links,
        bool isTaken
    )
    {
        game.CreateAccount("ada@example.org");
        var texts = RecordTexts.Parse(game.Saves.SaveCurrentDataToString()!);
        var kept = texts with
        {
            IdentityBytes = $"{{\"Identities\":{links}}}",
            GameBytes = isSameGame ? texts.GameBytes : texts.GameBytes!.Replace(game.Data.SaveID, "another game"),
        };
        var (cash, recoveryFile) = (game.Cash, game.Resolve<SaveFolder>().RecoveryFile);
        game.Earn(40);
        game.Close();
        File.WriteAllText(recoveryFile, kept.ToJson());

        game.OpenSave();

        Assert.True((isTaken ? cash : cash + 40) == game.Cash, save);
        Assert.Equal(!isTaken, File.Exists(recoveryFile));
        if (!isTaken)
            Assert.Contains("another account (Bo)", game.WaitForAlert().Message);
    }

    [Theory]
    [InlineData("is whole", true, "")]
    [InlineData("is damaged indeed", false, "FormatException")]
    public void A_save_that_was_kept_as_damaged_comes_back_if_it_can_be_read(string file, bool isTaken, string error)
    {
        var (cash, recoveryFile) = (game.Cash, game.Resolve<SaveFolder>().RecoveryFile);
        var damaged = File.ReadAllText(game.SaveFile);
        game.Earn(40);
        game.Close();
        File.WriteAllText(recoveryFile, isTaken ? damaged : damaged.Replace("metaBytes", "metaBytes\\"));

        game.OpenSave(error);

        Assert.True((isTaken ? cash : cash + 40) == game.Cash, file);
        Assert.Equal(!isTaken, File.Exists(recoveryFile));
    }

    [Fact]
    public void Recovery_data_of_another_account_is_refused()
    {
        game.CreateAccount("ada@example.org");
        var recovered = game.Saves.SaveCurrentDataToString()!.Replace("ada@", "bo@");

        var refusal = game.Saves.LoadRecoveryData(recovered, forSupport: false);

        Assert.Equal((ErrorCode.InvalidUser, "bo@example.org"), (refusal.Code, refusal.UserInfo![Error.RequiredUserKey]));
    }

    [Fact]
    public void Recovery_data_from_support_replaces_the_game_and_the_old_one_is_kept()
    {
        var (cash, recovered) = (game.Cash, game.Saves.SaveCurrentDataToString()!);
        game.Earn(40);

        Assert.False(game.Saves.LoadRecoveryData(recovered, forSupport: true).IsFailure);

        Assert.Equal(cash, game.Cash);
        Assert.Single(game.KeptSaves(KeptSaveReason.Conflict));
        game.SettleAtHome();
    }

    [Fact]
    public void A_recovered_game_that_is_linked_to_an_account_asks_the_player_to_sign_in()
    {
        game.CreateAccount("ada@example.org");
        var recovered = game.Saves.SaveCurrentDataToString()!;
        game.Saves.SignOutAndResetGame();
        game.SettleAtHome();

        game.Saves.LoadRecoveryData(recovered, forSupport: true);

        game.WaitForText("Sign back in to continue syncing");
    }

    private void CloseAndDamageBothCopies()
    {
        game.Close();
        File.WriteAllText(game.SaveFile, "{");
        File.WriteAllText($"{game.SaveFile}.previous", "[");
    }
}
