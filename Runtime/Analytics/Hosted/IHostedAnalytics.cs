using Engine.Json;

namespace Lattix.Analytics.Hosted;

/// <summary>The client library of the hosted analytics service.</summary>
public interface IHostedAnalytics
{
    /// <summary>Identifies this installation to the service.</summary>
    Task<string> GetAppInstanceIDAsync();

    void SetUserID(string userID);

    void SetUserProperty(string name, string value);

    /// <param name="parameters">Each value is a long, a double or a string.</param>
    void LogEvent(string name, JsonMap parameters);
}
