using Engine.Assets;
using Engine.Json;
using Lattix.Util.Collections;

namespace Lattix.GameData;

/// <summary>Which versions there are, and to which of them players are asked to change.</summary>
public sealed class UpdateManagerConfiguration : DataAsset
{
    private const string SectionKey = "UpdateManager";
    private const string VersionPrefix = "Version_";

    /// <summary>By the version's text, such as "1.8.0"; null until remote configuration has named one.</summary>
    [NotSerialized]
    public Dictionary<string, UpdateManagerVersionInfo>? Versions { get; private set; }

    public UpdateManagerUpdate? ForceUpdate { get; set; }

    public UpdateManagerUpdate? RequestUpdate { get; set; }

    public UpdateManagerShowFeedbackPrompt? ShowFeedbackPrompt { get; set; }

    public FeedbackPromptConfiguration? Feedback { get; set; }

    /// <summary>Takes over the keys of the section "UpdateManager" that name versions, such as "Version_1_8_0".</summary>
    public void SetVersionsFromConfiguration(JsonMap config)
    {
        foreach (var (key, settings) in config.Get<JsonMap>(SectionKey) ?? [])
        {
            if (
                !key.StartsWith(VersionPrefix, StringComparison.Ordinal)
                || key[VersionPrefix.Length..] is not { Length: > 0 } digits
                || !digits.All(character => char.IsAsciiDigit(character) || character == '_')
            )
                continue;

            var version = digits.Replace('_', '.');
            Versions ??= [];
            if (!Versions.TryGetValue(version, out var info))
                Versions[version] = info = DataAsset.Create<UpdateManagerVersionInfo>();
            Configuration.ApplyDictionary(info, settings as JsonMap);
            info.Version = version;
        }
    }
}

public sealed class UpdateManagerVersionInfo : DataAsset
{
    public string Version { get; set; } = "";

    /// <summary>What players read about the version, line by line.</summary>
    public List<string> Changes { get; set; } = [];

    /// <summary>The lowest level of the system that the version runs on.</summary>
    public int MinAndroidAPI { get; set; }

    public string? MinIOSVersion { get; set; }
}

public sealed class UpdateManagerUpdate : DataAsset
{
    public string? ToAppVersion { get; set; }
}

public sealed class UpdateManagerShowFeedbackPrompt : DataAsset
{
    public string? ForAppVersion { get; set; }
}

public sealed class FeedbackPromptConfiguration : DataAsset
{
    public int MinDelay { get; set; }

    public int MaxDelay { get; set; }
}
