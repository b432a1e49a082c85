using Engine.Json;
using Lattix.Consent;
using Lattix.Startup;

namespace Lattix.Analytics.Hosted;

/// <summary>The hosted analytics service of this machine: a file in the data folder, written while collection is on.</summary>
public sealed class LocalHostedAnalytics(IBackendApp backend, LocalConsentPlatform consent) : IHostedAnalytics
{
    public const string FileName = "analytics.jsonl";

    private readonly AnalyticsFile file = new(FileName, consent);

    /// <summary>While true, everything that is sent is lost.</summary>
    public bool IsUnavailable { get; set; }

    public Task<string> GetAppInstanceIDAsync() => backend.GetInstallationIDAsync();

    public void SetUserID(string userID) => Record(new JsonMap { ["userID"] = userID });

    public void SetUserProperty(string name, string value) => Record(new JsonMap { ["property"] = name, ["value"] = value });

    public void LogEvent(string name, JsonMap parameters) => Record(new JsonMap { ["event"] = name, ["parameters"] = parameters });

    private void Record(JsonMap record)
    {
        if (backend.CollectsAnalytics && !IsUnavailable)
            file.Append(record);
    }
}
