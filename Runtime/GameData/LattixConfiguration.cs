using Engine.Json;

namespace Lattix.GameData;

/// <summary>The framework's own settings. They also listen to what the device remembers from an earlier run.</summary>
public sealed class LattixConfiguration : Configuration
{
    public RatingsPromptConfiguration? RatingsPrompt { get; set; }

    public UpdateManagerConfiguration? UpdateManager { get; set; }

    /// <summary>The IDs of the devices that have opted out of attribution.</summary>
    public List<ulong> AttributionOptOutUsers { get; set; } = [];

    /// <summary>The share of a purchase that the platform's store keeps.</summary>
    public float IAPCut { get; set; }

    public override bool ReportCachedConfig => true;

    public override void Initialize(ConfigManager configManager) =>
        configManager.SubscribeToRemoteConfigUpdates(this, applyLastFetch: true);

    public override void HandleConfigOverrideCompleted(JsonMap otherConfig)
    {
        CreateNewAssetsForDictionary(this, otherConfig);
        UpdateManager?.SetVersionsFromConfiguration(otherConfig);
        ApplyDictionary(this, otherConfig);
    }
}
