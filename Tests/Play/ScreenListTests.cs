/*
 * Opens each listed screen by its address in a game of its own and requires some text after 1.5
 * seconds.
 */
using PDLX.Screens;

namespace Tests.Play;

public class ScreenListTests
{
    public static TheoryData<string> Addresses => [.. ScreenList.All.Select(screen => screen.Address)];

    [Theory]
    [MemberData(nameof(Addresses))]
    public void Every_listed_screen_opens_alone_without_an_error(string address)
    {
        using var game = HeadlessGame.Start(address);

        game.Test.Advance(1.5);

        Assert.NotEmpty(game.Player.ShownTexts);
    }
}
