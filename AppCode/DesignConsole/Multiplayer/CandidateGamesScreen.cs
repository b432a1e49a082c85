/*
 * Asks the multiplayer service for races that suit the selected car and lists them as buttons that
 * open each one. Build only puts up a placeholder and starts the fetch; the fetch later replaces
 * it with either the list or an error message.
 */
using Engine.Injection;
using PDLX.AsyncMultiplayer;
using PDLX.Menu.Garage.Model;

namespace PDLX.DesignConsole.Multiplayer;

/// <summary>Lists the stored races that matchmaking would offer for the selected car.</summary>
internal sealed class CandidateGamesScreen : CheatScreen
{
    [InjectedProperty]
    private AsyncMultiplayerAPIService Service { get; set; } = null!;

    [InjectedProperty]
    private GarageModel Garage { get; set; } = null!;

    protected override void Build()
    {
        AddText("fetching...");
        AsyncUtil.FireAndForget(FetchAsync());
    }

    private async Task FetchAsync()
    {
        try
        {
            // A missing car or configuration throws inside the try, so it ends up as a message on
            // the screen.
            var car = Garage.VehicleSelection.VehicleBody!;
            var games = await Service.GetNextGameMetadatasAsync(
                car.ShortId,
                car.VehicleConfiguration!.PerformanceGroup,
                possibleTracks: null
            );
            // Null is turned into an exception to share the error display below. An empty array is
            // a valid answer and gives a list without games.
            ShowGames(games ?? throw new InvalidOperationException("The service returned no list of games; the log says why."));
        }
        catch (Exception failure)
        {
            RemoveAllControls();
            AddText("something went wrong:");
            AddText(failure.Message);
        }
    }

    private void ShowGames(AsyncMultiplayerGamePointer[] games)
    {
        // Made into an array once, as the copy button and the race buttons both use it. Zip pairs
        // each game with its title by position.
        var titles = games.Select(static (game, index) => $"{index}: (id:{game.GameId}, version:{game.ReplayVersion})").ToArray();
        RemoveAllControls();
        AddCopyButton(() => string.Join('\n', titles));
        AddSpace();
        foreach (var (game, title) in games.Zip(titles))
            AddScreenButton(title, () => new GetGameScreen(game.GameId, game.ReplayVersion));
    }
}
