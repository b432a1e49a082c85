/*
 * Starts the game with damaged preferences or failing services and checks that the player reaches
 * home or the error scene. Each test begins with a licensed game that has been closed, spoils one
 * thing, and starts it again. Sabotage hooks into the next opening and adds a component that wraps
 * the game's installer, so that one chosen service throws when it is resolved from the save game's
 * container.
 */
using Engine.Injection;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Startup;
using PDLX.SaveData;

namespace Tests.Play;

/// <summary>Whatever fails at the start, the player sees the game, or is told that it cannot go on.</summary>
public sealed class StartFaultTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    /// <summary>
    /// Closing leaves a licensed save behind and lets each test change preferences or hooks before
    /// the next start.
    /// </summary>
    public StartFaultTests() => game.Close();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The values fail in different ways: the largest 64-bit integer is valid JSON but extreme as a
    /// time, "{" is cut-off JSON, and NaN is a float that no volume range contains.
    /// </summary>
    [Theory]
    [InlineData("RatingsPromptManager:lastShownTimes", "[9223372036854775807]")]
    [InlineData("RatingsPromptManager:lastShownTimes", "{")]
    [InlineData("MusicVolume", "NaN")]
    [InlineData("backendMessagingToken", "")]
    public void A_damaged_preference_is_done_without(string key, string value)
    {
        game.Preferences.Set(key, value);

        game.Launch();

        game.SettleAtHome();
    }

    [Fact]
    public void A_service_that_fails_is_done_without()
    {
        // Must come before Launch, since the sabotage is attached when the game opens.
        Sabotage<DateDataManager>();

        game.Launch();

        game.SettleAtHome();
        Assert.NotEmpty(game.OpenRaceChoice());
    }

    [Fact]
    public void A_save_game_that_cannot_begin_leads_to_the_error_scene()
    {
        Sabotage<PlayerManager>();

        game.Open();
        game.Test.ExpectError("The save game could not begin.");
        game.Test.AdvanceUntil(() => game.Player.Shows("The game cannot go on."), "the error scene");

        game.Player.Press("Quit");
        Assert.True(game.Test.World.IsQuitRequested);
    }

    /// <summary>
    /// Scenes without an InitializationScript are passed over. The expected error text is the same
    /// type name that the failing factory throws, so the two must change together.
    /// </summary>
    private void Sabotage<TService>()
        where TService : class =>
        game.Opened += test =>
        {
            test.ExpectError(nameof(Saboteur<>));
            test.World.Scenes.SceneEntering += static scene =>
                scene.Find<InitializationScript>()?.SceneObject.AddComponent<Saboteur<TService>>();
        };

    /// <summary>Lets one service of the save game fail whenever it is asked for.</summary>
    private sealed class Saboteur<TService> : Component, ILattixInstaller
        where TService : class
    {
        private ILattixInstaller installer = null!;

        public void DoInstall(Container container)
        {
            // The real installer is resolved before this one is registered in its place; in the
            // other order the component could get itself back and call itself without end.
            installer = container.Resolve<ILattixInstaller>();
            container.AddInstance<ILattixInstaller>(this);
        }

        public void Install(Container container) => installer.Install(container);

        public Container InstallSaveGame<TMainData, TGameData>(SaveGameBase<TMainData, TGameData> saveGame)
            where TMainData : MainDataBase<TGameData>
            where TGameData : GameDataBase
        {
            // The real installation runs first and the failing factory is added on top, which
            // relies on the later registration being the one used. Nothing throws until the
            // service is resolved.
            var container = installer.InstallSaveGame(saveGame);
            container.AddFactory<TService>(static _ => throw new InvalidOperationException(nameof(Saboteur<>)));
            return container;
        }

        public void InstallSaveGameRuntime(Container saveGameContainer) => installer.InstallSaveGameRuntime(saveGameContainer);

        public void UninstallSaveGameRuntime(Container saveGameContainer) => installer.UninstallSaveGameRuntime(saveGameContainer);
    }
}
