using System.Net;
using Tests.Play.Network;

namespace Tests.Play.RandomPlay;

/// <summary>Now and then takes the server away for a few dozen actions: it is unreachable, or answers with errors or nonsense.</summary>
public sealed class Outages(TestConnection connection, SeededRandom random)
{
    private const int ActionsBetween = 300;
    private const int LongestOutage = 60;

    /// <summary>A request that was sent during an outage may fail this many actions after it.</summary>
    private const int Aftermath = 3;

    /// <summary>The errors with which the game reports that a request has failed.</summary>
    private static readonly string[] Reports =
    [
        "VornickWebServiceClient.ReportFailure",
        "User could not be authenticated",
        "User could not be authorized",
        "failed to load content catalog",
        "Failed to download the assets",
        "failed to submit game",
        "failed to get next game",
        "failed to get game",
        "Unexpected error while calling endpoint",
        "aborting race: next game returned no replay",
        "Unable to submit support request",
        "AppSupportRequestException",
        "Attempting to add unauthenticated identity",
        "purchasing is not supported",
        "The sign-in service could not be reached",
        "The remote configuration from",
    ];

    /// <summary>Negative once the outage is over.</summary>
    private int actionsLeft = -Aftermath;

    /// <summary>Whether an error only reports the running outage.</summary>
    public bool Explain(LogLine error) => actionsLeft > -Aftermath && Reports.Any(error.Text.Contains);

    /// <summary>When the machine sleeps, the requests that are under way time out as in an outage, or their token expires.</summary>
    public void NoteSleep() => actionsLeft = Math.Max(actionsLeft, 0);

    /// <returns>What has changed, or null.</returns>
    public string? Step()
    {
        if (--actionsLeft == 0)
            return Set("server is back", isOnline: true);
        if (actionsLeft > 0 || random.Next(ActionsBetween) > 0)
            return null;

        actionsLeft = 1 + random.Next(LongestOutage);
        return random.Next(3) switch
        {
            0 => Set("server stops", isOnline: false),
            1 => Set("server fails", isOnline: true, HttpStatusCode.ServiceUnavailable),
            _ => Set("server answers nonsense", isOnline: true, HttpStatusCode.OK),
        };
    }

    private string Set(string change, bool isOnline, HttpStatusCode? status = null)
    {
        connection.IsOnline = isOnline;
        connection.Intercept = status is { } code ? _ => new HttpResponseMessage(code) { Content = new StringContent("<html>") } : null;
        return change;
    }
}
