/*
 * Plays 300 random actions for each of two numbers and fails with the collected errors or the dead
 * end as its message.
 */
namespace Tests.Play.RandomPlay;

/// <summary>A short form of the benchmark "monkey".</summary>
public class MonkeyTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Random_play_meets_no_error_and_no_dead_end(int number)
    {
        var game = MonkeyGame.Play(number, actions: 300);

        Assert.True(game.Errors.Count == 0, string.Join("\n", game.Errors));
        Assert.True(game.DeadEnd is null, game.DeadEnd);
    }
}
