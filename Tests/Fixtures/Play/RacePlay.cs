using PDLX.Gameplay.PostPlayUI;
using PDLX.Menu.ChooseRace;

namespace Tests.Play;

/// <summary>The presses that lead from the home page into a race, and from its results on.</summary>
public static class RacePlay
{
    /// <summary>Opens the race choice and waits until its cards can be pressed.</summary>
    public static RaceEventCard[] OpenRaceChoice(this HeadlessGame game)
    {
        game.Player.Press("Race");
        return game.WaitForOffers();
    }

    public static RaceEventCard[] WaitForOffers(this HeadlessGame game)
    {
        RaceEventCard[] Cards() => [.. game.Test.World.Scenes.FindAll<RaceEventCard>()];
        game.SettleDialogs(() => Cards() is { Length: > 0 } cards && cards.All(static card => card.RaceButton.Button.CanInteract));
        return Cards();
    }

    /// <summary>Waits until the figures stand in front of the replay, and closes any tip.</summary>
    public static void WaitForResults(this HeadlessGame game) =>
        game.SettleDialogs(() =>
            game.Test.World.Scenes.Find<PostPlayUIView>() is { Wipe.SceneObject.IsActive: false } && game.Player.Shows("Continue")
        );

    public static void LeaveResults(this HeadlessGame game)
    {
        game.WaitForResults();
        game.Player.Press("Continue");
    }
}
