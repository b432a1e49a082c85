/*
 * Announces version 9.0.0 in the server folder of a headless game, launches it and checks the
 * dialog, the store page and whether the game quits.
 */
using Engine.Input;
using PDLX.Server.Configuration;
using Tests.Play;

namespace Tests.AppCode.Menu.Home;

public class AppUpdateManagerTests
{
    [Theory]
    [InlineData(false, "Update", true)]
    [InlineData(false, "Later", false)]
    [InlineData(false, null, false)]
    [InlineData(true, "Update", true)]
    [InlineData(true, null, true)]
    public void A_newer_version_is_offered_on_the_home_page_and_a_forced_one_ends_the_game(bool isForced, string? button, bool opensStore)
    {
        using var game = new HeadlessGame();
        // Written before Launch, so that the game finds the announcement when it starts.
        File.WriteAllText(
            Path.Combine(game.OwnNetwork!.ServerFolder, RemoteConfigService.Folder, UpdateService.UpdateFile),
            $$"""{ "version": "9.0.0", "forced": {{(isForced ? "true" : "false")}} }"""
        );
        game.Device.FindPage = static _ => "https://store.example/game";
        game.Launch();
        game.Test.Advance(1.0);
        Assert.Equal((isForced, !isForced), (game.Player.Shows("Update Required"), game.Player.Shows("Later")));

        // No button means Escape. It dismisses an optional update like Later, but on a forced one
        // it acts like Update: the store opens and the game quits.
        if (button is null)
            game.Player.PressKey(Key.Escape);
        else
            game.Player.Press(button);
        game.Test.Advance(1.0);

        Assert.Equal((opensStore, isForced), (game.Device.OpenedUrls.Count == 1, game.Test.World.IsQuitRequested));
    }
}
