/*
 * Builds a console page that evaluates the rules of the ratings prompt one at a time and offers
 * buttons that change what they read. OnPush adds sections for the remote switch, the history, the
 * version and session marks, the times and the counters, then the combined verdict. The verdict
 * lines are functions rather than fixed text, so a change made with a button shows up in them
 * without rebuilding the page. State lives in the ratings manager and the time utilities; the page
 * itself keeps none. A derived page can put its own rules above the final verdict.
 */
using Engine.Injection;
using Lattix.Util.Ratings;
using Lattix.Util.Text;
using Lattix.Util.Time;

namespace Lattix.DesignConsole.Screens.Engagement;

/// <summary>Shows rule by rule why the ratings prompt would appear or not, and changes what the rules read.</summary>
public class DesignConsoleRatingsPromptScreen() : DesignConsoleScreen("Ratings Prompt")
{
    /// <summary>
    /// "Unset" has to stay first: the selection grid in AddHistory works with positions in this
    /// table, and writes position 0 back as null instead of a stored text.
    /// </summary>
    private static readonly (string Option, string Stored)[] Responses =
    [
        ("Unset", ""),
        ("OK", RatingsPromptManager.ResponseOK),
        ("Later", RatingsPromptManager.ResponseLater),
        ("No", RatingsPromptManager.ResponseNo),
    ];

    /// <summary>
    /// Each entry becomes a button in AddTimes. The spans are positive here and negated there.
    /// </summary>
    private static readonly (string Name, TimeSpan Span)[] RealTimeSteps =
    [
        ("10 days", TimeSpan.FromDays(10)),
        ("1 day", TimeSpan.FromDays(1)),
        ("10 hours", TimeSpan.FromHours(10)),
        ("1 hour", TimeSpan.FromHours(1)),
        ("10 minutes", TimeSpan.FromMinutes(10)),
        ("1 minute", TimeSpan.FromMinutes(1)),
    ];

    /// <summary>
    /// Matches the manager's rule methods, so that they can be handed to AddVerdict directly. The
    /// reason is optional, and is shown whenever it isn't blank, whatever the result.
    /// </summary>
    protected delegate bool Rule(out string? whyNot);

    [InjectedProperty]
    private RatingsPromptManager Manager { get; set; } = null!;

    [InjectedProperty]
    private ITimeSource TimeSource { get; set; } = null!;

    /// <summary>
    /// The controls are added here and not in the constructor, because the injected properties
    /// can't be set until the object exists. The order of the calls is the order on the page.
    /// </summary>
    public override void OnPush()
    {
        AddButton("Show Ratings Prompt", click => ShowRatingsPrompt(click.Displayer, force: false));
        AddButton("Force Show Ratings Prompt", click => ShowRatingsPrompt(click.Displayer, force: true));
        Action[] sections = [AddRemoteSwitch, AddHistory, AddMarks, AddTimes, AddCounters];
        foreach (var addSection in sections)
        {
            AddSpace();
            addSection();
        }

        AddSpace();
        // The prompt delegate is looked up once, when the page is pushed; only its answer is asked
        // for again later.
        AddVerdict("App reports showing allowed: ", Manager.RatingsPromptDelegate.ShouldShowPrompt);
        AddExtraControls();
        AddText("\n--------------");
        AddText(() => $"Should show ratings prompt: {Decide()}");
    }

    /// <summary>"True" in green or "False" in red, followed by the reason if there is one.</summary>
    protected static string ColoredBoolean(bool value, string? reason = null) =>
        $"<color={(value ? "green" : "red")}>{value}</color>{(string.IsNullOrWhiteSpace(reason) ? "" : $"; reason: {reason}")}";

    /// <summary>Adds the controls for the game's own rules, above the final verdict.</summary>
    protected virtual void AddExtraControls() { }

    /// <summary>A line that checks the rule whenever it is drawn.</summary>
    protected void AddVerdict(string title, Rule rule) => AddText(() => title + ColoredBoolean(rule(out var whyNot), whyNot));

    private void AddRemoteSwitch()
    {
        // The line and the button share this one configuration object, so a press flips both the
        // verdict and the button's own title, which is a function for that reason.
        var config = Manager.Configuration;
        AddText(() => $"Is remotely enabled: {ColoredBoolean(config.Enabled)}");
        AddButton(
            () => config.Enabled ? "Temporarily force disabled remotely" : "Temporarily force enabled remotely",
            _ => config.Enabled = !config.Enabled
        );
    }

    private void AddHistory()
    {
        AddSelectionGrid(
            "Last Response",
            () => Array.FindIndex(Responses, response => response.Stored == (Manager.LastResponse ?? "")),
            [.. Responses.Select(static response => response.Option)],
            index => Manager.LastResponse = index == 0 ? null : Responses[index].Stored,
            3
        );
        AddVerdict("Can show this year: ", Manager.CanShowThisYear);
        AddText(() => $"Last shown times: {string.Join(',', Manager.GetLastShownTimes().Select(static time => time.ToStringInvariant()))}");
        AddButton("Reset Ratings Prompt display count", Manager.ResetLastShownTimes);
        AddButton("Add shown time", Manager.SetLastShownTime);
    }

    private void AddMarks()
    {
        AddVerdict("Can show popup for this version: ", Manager.CanShowPopupForThisVersion);
        AddVerdict("Can show popup for this session: ", Manager.PopupsAllowedThisSession);
        AddButton("Reset Don't Show Again", Manager.ResetDisallowPopupForever);
        AddButton("Reset Last Rated Version", Manager.ResetDisallowPopupsInThisVersion);
        AddButton("Reset Already Shown This Session", Manager.ResetAlreadyShownThisSession);
    }

    private void AddTimes()
    {
        AddVerdict("Sufficient session time elapsed: ", Manager.SufficientSessionTimeElapsed);
        // This moves the start of the session, so the amount is negative: a start 3,600,000 ms
        // earlier makes the session an hour longer. The total below is a duration, and grows by a
        // positive amount.
        AddButton("Add 1 hour of current session time", static () => TimeUtil.AddToSessionStartTime(-TimeSpan.MillisecondsPerHour));
        AddText(() => $"Total time in app: {TimeSource.AppTotalSessionTime}");
        AddButton("Add 1 hour of total session time", static () => TimeUtil.AddToTotalPastSessionTime(TimeSpan.MillisecondsPerHour));
        AddVerdict("Sufficient subsequent realtime elapsed: ", Manager.SufficientRealtimeHasElapsed);
        // Real time can't be advanced, so the stored times move into the past instead. "1 day"
        // shifts them by minus one day, and they then look a day older to the rule above.
        foreach (var (name, span) in RealTimeSteps)
            AddButton($"Add {name} of real time since last response", () => Manager.OffsetLastShownTimes(-span));
    }

    private void AddCounters()
    {
        AddIntTextField("\"OK\" responses", () => Manager.TimesRespondedOK, count => Manager.TimesRespondedOK = count);
        AddIntTextField("\"Later\" responses", () => Manager.TimesRespondedLater, count => Manager.TimesRespondedLater = count);
    }

    /// <summary>
    /// The StoreKit question is asked only once the rules have agreed. It gives "maybe" because the
    /// system itself decides whether a requested StoreKit prompt appears.
    /// </summary>
    private string Decide() =>
        !Manager.ShouldShowRatingsPrompt() ? ColoredBoolean(false)
        : Manager.ShouldUseStoreKitPrompt() ? "<color=red>maybe</color>"
        : ColoredBoolean(true);

    /// <summary>
    /// Closes the console whether or not a prompt came up. Without force the manager may decline,
    /// and with no callback the page doesn't learn the outcome.
    /// </summary>
    private void ShowRatingsPrompt(IDesignConsoleDisplayer displayer, bool force)
    {
        Manager.ShowRatingsPromptMessage(force, callback: null, fromUserRequest: false);
        displayer.CloseConsole();
    }
}
