namespace Tests.Play.Saving;

/// <summary>Saves as released versions wrote them. They are never edited: a failure here means that players would lose their game.</summary>
public class SaveFixtureTests
{
    [Theory]
    [InlineData("1.0.0", 5321)]
    public void A_save_of_an_earlier_version_loads_and_plays(string version, int cash)
    {
        using var game = HeadlessGame.Create(game =>
        {
            Directory.CreateDirectory(Path.GetDirectoryName(game.SaveFile)!);
            File.Copy(Path.Combine(AppContext.BaseDirectory, "Saving", "Fixtures", $"Main-{version}.txt"), game.SaveFile);
            game.Open();
            game.WaitForSaveGame();
        });

        Assert.Null(game.Alert);
        Assert.Equal(cash, game.Cash);
        Assert.Equal(1, game.Saves.CurrentSaveGame.Transactions.Count);
        Assert.NotEmpty(game.Data.OwnedVehicles);
        game.SettleAtHome();
    }
}
