namespace Tests.Play.Accounts;

/// <summary>A part of the benchmark "accounts", which plays the other journeys, too.</summary>
public class AccountJourneyTests
{
    [Theory]
    [InlineData("keeping the local game")]
    [InlineData("keeping the remote game")]
    public void No_failed_request_costs_a_game_or_what_is_earned_afterwards(string journey)
    {
        var losses = AccountJourneys.All[journey].FindLosses().ToArray();

        Assert.True(losses.Length == 0, string.Join('\n', losses));
    }
}
