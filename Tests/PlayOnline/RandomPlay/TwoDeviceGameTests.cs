/*
 * Plays 80 actions for each of two numbers; a loss comes back as text and becomes the failure's
 * message, null means none.
 */
namespace Tests.Play.RandomPlay;

/// <summary>A short form of the benchmark "accounts".</summary>
public class TwoDeviceGameTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void No_progress_is_lost_that_the_player_has_not_agreed_to_lose(int number)
    {
        var loss = TwoDeviceGame.FindLoss(number, actions: 80);

        Assert.True(loss is null, loss);
    }
}
