/*
 * Lists the fetcher's configs and flags in a group of controls that is emptied and refilled
 * whenever the filter or a display toggle changes. Every such change ends in RefreshFilter, which
 * calls ListResults and copes with a pattern that takes too long. While the screen is pushed it is
 * subscribed to the ConfigManager, whose completed configuration resets the filter and adds a
 * dictionary view. OnPop ends the subscription.
 */
using System.Text.RegularExpressions;
using Engine.Injection;
using Engine.Json;
using Engine.Text;
using Lattix.DesignConsole.Controls;
using Lattix.GameData;

namespace Lattix.DesignConsole.Screens.Backend;

/// <summary>Shows the state of the remote configuration's fetch, and its values and flags filtered by a pattern.</summary>
public sealed class DesignConsoleRemoteConfigScreen : DesignConsoleScreen, IConfigOverrideHandler
{
    private const int MaxValueLength = 1500;

    /// <summary>Timers refuse delays of many days.</summary>
    private const int MaxDelaySeconds = 86_400;

    private const string Indent = "  ";

    /// <summary>
    /// Limits each single match or replacement, not the whole listing. A pattern with nested
    /// repetition such as "(a+)+$" can otherwise run for a very long time on a long key.
    /// </summary>
    private static readonly TimeSpan MatchTimeout = TimeSpan.FromMilliseconds(200);

    private readonly DesignConsoleControlGroup results = new();
    private bool truncateValues = true;
    private bool twoLines;
    private bool formatJson;
    private string configFilter = "";
    /// <summary>
    /// Null means no filter: every key is listed and none is highlighted.
    /// </summary>
    private Regex? configRegex;
    /// <summary>
    /// Set when a pattern cannot be parsed or runs out of time, and cleared by the next call of
    /// SetFilter.
    /// </summary>
    private string? configRegexError;
    /// <summary>
    /// Stays null, and the dictionary view stays hidden, until a completed configuration is
    /// reported.
    /// </summary>
    private JsonMap? loadedConfig;

    bool IConfigOverrideHandler.ReportCachedConfig => false;

    [InjectedProperty]
    private IRemoteConfigFetcher Fetcher { get; set; } = null!;

    [InjectedProperty]
    private ConfigManager ConfigManager { get; set; } = null!;

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    private IConstants Constants => ConstantsManager.Constants;

    public override void OnPush()
    {
        AddText("Config Fetch State", () => $"{Fetcher.ConfigFetchState}");
        AddText("Remote Config Status", () => $"{Fetcher.LastFetchStatus}");
        AddText("Last Fetch Complete?", () => $"{Fetcher.LastFetchComplete}");
        AddText("Last Failure", () => $"{Fetcher.LastFetchFailureReason}");
        AddButton("Refresh", Fetcher.Refresh);
        AddToggle("Use 'test_' Parameters", Constants.UseBackendTestParams, isOn => Constants.UseBackendTestParams = isOn);
        AddDisplayToggle("Truncate Values", truncateValues, isOn => truncateValues = isOn);
        AddDisplayToggle("Labels on separate line", twoLines, isOn => twoLines = isOn);
        AddDisplayToggle("Prettify JSON", formatJson, isOn => formatJson = isOn);
        AddIntTextField(
            "Artificial Fetch Delay",
            () => Constants.RemoteConfigFetcherArtificialDelaySeconds,
            seconds => Constants.RemoteConfigFetcherArtificialDelaySeconds = seconds,
            max: MaxDelaySeconds
        );
        AddTextField("Search (Regex)", () => configFilter, SetFilter);
        // Added once, so the results keep their place below the search field while only their
        // content is replaced.
        AddControl(results);
        ConfigManager.SubscribeToRemoteConfigUpdates(this, applyLastFetch: false);
        RefreshFilter();
    }

    public override void OnPop() => ConfigManager.UnsubscribeFromRemoteConfigUpdates(this);

    void IConfigOverrideHandler.HandleConfigOverrideCompleted(JsonMap otherConfig) => AddResults(otherConfig);

    private void AddResults(JsonMap config)
    {
        // Text and regex are reset together, so that the search field does not show a pattern that
        // is no longer applied.
        configFilter = "";
        configRegex = null;
        loadedConfig = config;
        RefreshFilter();
    }

    private void AddDisplayToggle(string label, bool value, Action<bool> set) =>
        AddToggle(
            label,
            value,
            isOn =>
            {
                set(isOn);
                // Must follow the setter, because the listing reads the field that it changes.
                RefreshFilter();
            }
        );

    /// <summary>An invalid pattern leaves the last valid one in force.</summary>
    private void SetFilter(string pattern)
    {
        // Kept even if the pattern is invalid, so that the field goes on showing what was typed.
        configFilter = pattern;
        configRegexError = null;
        try
        {
            // For a malformed pattern the constructor throws before the assignment. After "test",
            // typing "test(" therefore still filters by "test" and shows the error.
            configRegex = pattern == "" ? null : new Regex(pattern, RegexOptions.IgnoreCase, MatchTimeout);
        }
        catch (ArgumentException failure)
        {
            configRegexError = failure.Message;
        }

        RefreshFilter();
    }

    private void RefreshFilter()
    {
        try
        {
            ListResults();
        }
        catch (RegexMatchTimeoutException failure)
        {
            // With no regex the second listing cannot time out. It clears the group first, so
            // entries added before the timeout do not appear twice.
            configRegex = null;
            configRegexError = failure.Message;
            ListResults();
        }
    }

    private void ListResults()
    {
        results.Controls.Clear();
        if (configRegexError is not null)
            ListText($"<color=#ff0000>Filter error: {Markup.Escape(configRegexError)}</color>");

        ListText("<b>Config:</b>");
        // The filter runs lazily inside the loop, so a timeout can strike after some entries have
        // been added. In the replacement $0 is the matched text: "max" colours the first three
        // letters of "MaxLives".
        foreach (var (key, value) in Fetcher.Configs.Where(entry => IsListed(entry.Key)))
            ListEntry(configRegex?.Replace(key, "<color=#ffff00>$0</color>") ?? key, FormatValue(value));

        ListText("<b>Flags:</b>");
        foreach (var (key, isSet) in Fetcher.Flags.Where(entry => IsListed(entry.Key)))
            ListEntry(key, $"{isSet}");

        if (loadedConfig is null)
            return;

        ListText("<b>Dictionary View:</b>");
        ListText(Markup.Escape(JsonText.Write(loadedConfig, Indent)));
    }

    /// <summary>
    /// The match may lie anywhere in the key unless the pattern has anchors.
    /// </summary>
    private bool IsListed(string key) => configRegex?.IsMatch(key) ?? true;

    private string FormatValue(string value)
    {
        // Only text starting with a brace or bracket is tried as JSON. Other text, and text that
        // fails to parse, stays as it is.
        if (formatJson && value is ['{' or '[', ..] && JsonText.TryParse(value, out var parsed))
            value = JsonText.Write(parsed, Indent);
        // Comes after formatting, so indentation counts towards the limit. Cutting before escaping
        // keeps an escape sequence from being split: 1,800 characters give the first 1,500 and
        // "plus 300 more".
        return truncateValues && value.Length > MaxValueLength
            ? $"{Markup.Escape(value[..MaxValueLength])}\n<color=#909090>(plus {value.Length - MaxValueLength} more characters)</color>"
            : Markup.Escape(value);
    }

    /// <summary>
    /// The value is displayed as markup, so it must arrive escaped, as FormatValue returns it.
    /// </summary>
    private void ListEntry(string key, string value)
    {
        if (twoLines)
            ListText($"<b>{key}</b>\n{value}");
        else
            results.Controls.Add(new DesignConsoleTextControl(key, value));
    }

    private void ListText(string text) => results.Controls.Add(new DesignConsoleTextControl(text));
}
