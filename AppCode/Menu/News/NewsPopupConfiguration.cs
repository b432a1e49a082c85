using System.Globalization;
using Engine.Json;
using Lattix.Saving;
using Lattix.Util.Text;
using Lattix.Util.Time;
using Lattix.Util.VKS;

namespace PDLX.Menu.News;

/// <summary>A news item: its pages, its reward, and the players and dates that it is for.</summary>
public sealed class NewsPopupConfiguration
{
    /// <summary>Stored in the save game once the player has read it.</summary>
    public string Id { get; set; } = "";

    // Dates in US Central time, unless they end in an offset or in "Z".

    public string StartTime { get; set; } = "";

    public string EndTime { get; set; } = "";

    /// <summary>Opens as a full-screen page and not as a dialog.</summary>
    public bool FullScreen { get; set; }

    /// <summary>The outermost element of each page.</summary>
    public List<NewsContentEntry> Pages { get; set; } = [];

    public JsonMap? DialogConfiguration { get; set; }

    public string InboxTitle { get; set; } = "";

    public string InboxDescription { get; set; } = "";

    /// <summary>Whether it opens by itself on the home page. All news are in the inbox.</summary>
    public bool TriggersPopup { get; set; } = true;

    // Versions of the game, such as "1.2.0"; empty for no limit.

    public string MinAppVersion { get; set; } = "";

    public string MaxAppVersion { get; set; } = "";

    public SerializableExpression? Condition { get; set; }

    /// <summary>Granted when the player closes it for the first time.</summary>
    public RewardData? DismissReward { get; set; }

    /// <summary>Whether ID, dates and all pages are valid. News with any mistake are not shown at all.</summary>
    public bool IsValidForDisplay() => !string.IsNullOrWhiteSpace(Id) && TryGetWindow(out _, out _) && NewsContentEntry.AreValid(Pages);

    public bool IsCurrentTimeInWindow(ITimeSource timeSource)
    {
        var now = timeSource.Now.ToUniversalTime();
        return TryGetWindow(out var start, out var end) && start <= now && now <= end;
    }

    public bool IsCurrentAppVersionInRange()
    {
        var version = VersionUtil.ConvertToInt(World.Current.Platform.AppVersion);
        return (string.IsNullOrWhiteSpace(MinAppVersion) || version >= VersionUtil.ConvertToInt(MinAppVersion))
            && (string.IsNullOrWhiteSpace(MaxAppVersion) || version <= VersionUtil.ConvertToInt(MaxAppVersion));
    }

    public bool IsConditionMet(EvaluatorVariables? variables) =>
        Condition is null or { IsEmpty: true } || variables is null || Condition.GetValue<bool>(variables);

    /// <summary>False when one of the two dates cannot be read.</summary>
    public bool TryGetStartUtc(out DateTime start) => TryGetWindow(out start, out _);

    private static bool TryParse(string text, out DateTime date)
    {
        if (
            !DateTime.TryParse(
                text,
                CultureInfo.InvariantCulture,
                DateTimeStyles.AdjustToUniversal | DateTimeStyles.AllowWhiteSpaces,
                out date
            )
        )
            return false;

        if (date.Kind != DateTimeKind.Utc)
            date = TimeUtil.FromCtToUtc(DateTime.SpecifyKind(date, DateTimeKind.Utc));
        return true;
    }

    private bool TryGetWindow(out DateTime start, out DateTime end)
    {
        end = default;
        return TryParse(StartTime, out start) && TryParse(EndTime, out end);
    }
}
