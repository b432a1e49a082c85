using Engine.Json;
using Lattix.Util.Json;

namespace Lattix.Util.Net.Services.Rewards;

/// <summary>Fetches the rewards that the support has granted to a player.</summary>
public sealed class AppRewardsAPIClient(IVornickWebServiceClientFactory clientFactory)
{
    public const string ServiceID = "rewards";
    public const string GetAppRewardsEndpoint = "apprewards";

    private readonly IVornickWebServiceClient client = clientFactory.CreateClient(ServiceID);

    /// <param name="consume">The service hands these rewards out for the last time.</param>
    /// <returns>The rewards as a JSON object.</returns>
    /// <exception cref="AppRewardsException">The service refused.</exception>
    public async Task<string> GetAppRewards(string userID, bool consume)
    {
        var (response, error) = await client.Get<GetAppRewardsResponse>(
            GetAppRewardsEndpoint,
            request =>
            {
                request.AddParameter("userID", Uri.EscapeDataString(userID));
                request.AddParameter("consume", consume.ToString());
            },
            treatErrorCodeAsNormalResponse: true
        );
        if (!string.IsNullOrEmpty(error.Error))
            throw new AppRewardsException(error.Error, error.ErrorCode);

        var rewards = (response.rewards ?? []).ToJson();
        IssueManager.LogIssue(IssueType.Saving, $"Downloaded support reward recovery data: {rewards}");
        return rewards;
    }

    public sealed class AppRewardsException(string error, int code) : Exception(error)
    {
        public string Error => Message;

        public int Code { get; } = code;
    }

    private sealed class GetAppRewardsResponse
    {
        public JsonMap? rewards { get; init; }
    }
}
