/*
 * Walks new users through an ordered list of steps and logs each through AnalyticsManager.
 * SetUserFunnelOrder supplies the order; steps activated before that wait in UnknownEvents and are
 * replayed then. ActivateFunnelEvent takes steps off the front of the order up to the one reached,
 * and SendOnce skips names already in SentEvents. The file holds either one sent name per line or
 * the complete token alone, and the funnel ends with its last step or with ExitFunnel.
 */
using System.Collections;
using Engine.Json;
using Lattix.Util.Device;

namespace Lattix.Analytics;

/// <summary>Sends each step of the new-user funnel at most once per installation, and remembers the sent steps in a file.</summary>
public static class UserFunnelLogger
{
    public const string AppLaunchedEvent = "App Launched";
    public const string FunnelFile = "sentFunnel.txt";
    /// <summary>
    /// Replaces the list of names in the file once the funnel is over. Load accepts it only as the
    /// sole line.
    /// </summary>
    public const string CompleteToken = "--complete";

    /// <summary>Supplies the parameters of "App Launched".</summary>
    public static Func<JsonMap?>? AppLaunchParameterProvider
    {
        get => Current.AppLaunchParameterProvider;
        set => Current.AppLaunchParameterProvider = value;
    }

    private static State Current => World.State<State>();

    private static string FilePath => Path.Combine(ApplicationUtils.PersistentDataPath, FunnelFile);

    /// <summary>Reports the first launch only, and every launch once the funnel is complete.</summary>
    public static void AppLaunch()
    {
        // After completion the loaded list holds just the token, so this name is missing and is
        // sent again. Save then writes the token without the name, which repeats this at the next
        // launch. The provider runs even if the event turns out to have been sent.
        SendOnce(AppLaunchedEvent, EventParameters.ToBackend(AppLaunchedEvent, AppLaunchParameterProvider?.Invoke() ?? []));
        Save();
    }

    public static void SetUserFunnelOrder(UserFunnelOrder order)
    {
        // Must be set before the replay. Without an order, ActivateFunnelEvent would add to
        // UnknownEvents while ForEach runs over it, which throws.
        Current.EventOrder = order;
        // IsComplete is known only after the file has been read.
        Load();
        if (!Current.IsComplete && Current.UnknownEvents.Count > 0)
        {
            Log.D("Sending previously queued funnel events");
            Current.UnknownEvents.ForEach(ActivateFunnelEvent);
        }

        Current.UnknownEvents.Clear();
    }

    /// <summary>Sends the step, after all earlier steps that have not been sent.</summary>
    public static void ActivateFunnelEvent(string name)
    {
        if (Current.IsComplete)
            return;

        if (Current.EventOrder is not { } eventOrder)
        {
            Current.UnknownEvents.Add(name);
            return;
        }

        if (Load().Contains(name))
            return;

        // Steps taken off the order are in the sent list and have returned above, so this normally
        // catches names that do not belong to the funnel.
        if (!eventOrder.ContainsKey(name))
        {
            Log.W($"Tried to log invalid event {name} during funnel");
            return;
        }

        LogFailure(() =>
        {
            SendStepsUpTo(name, eventOrder);
            // Taking off the last step ends the funnel, even if steps before it were never
            // activated. Set before Save, so that the token is written.
            Current.IsComplete = eventOrder.Count == 0;
            Save();
        });
    }

    public static void ExitFunnel()
    {
        Load();
        if (Current.IsComplete)
            return;

        Current.IsComplete = true;
        const string exited = "New User Flow Exited";
        SendOnce(exited, new EventParameters(AnalyticsTarget.Backend, exited));
        Save();
    }

    public static void ResetUserFunnel()
    {
        // An empty list, unlike null, counts as loaded, so the file is not read again. Steps
        // already taken off the order come back with the next SetUserFunnelOrder.
        Current.IsComplete = false;
        Current.SentEvents = [];
        if (File.Exists(FilePath))
            LogFailure(static () => File.WriteAllText(FilePath, ""));
    }

    private static void SendStepsUpTo(string lastStep, UserFunnelOrder order)
    {
        // Numbers the steps that are sent without having been activated. With the order A, B, C, D
        // and A already sent, reaching D drops A silently, sends B with automatic 1 and C with
        // automatic 2, then D without the mark. Taking off D ends the loop.
        var automaticCount = 0;
        while (order.ContainsKey(lastStep))
        {
            var (name, parameters) = order.Dequeue();
            parameters ??= new EventParameters(AnalyticsTarget.Backend, name);
            if (name != lastStep && !Load().Contains(name))
                parameters["automatic"] = ++automaticCount;
            SendOnce(name, parameters);
        }
    }

    private static void SendOnce(string name, EventParameters parameters)
    {
        if (Load().Contains(name))
            return;

        // Noted before logging, so a failure in LogEvent does not make a later call send the step
        // again.
        Load().Add(name);
        AnalyticsManager.LogEvent(parameters);
    }

    /// <summary>The names sent so far. The file is read once.</summary>
    private static List<string> Load()
    {
        if (Current.SentEvents is not null)
            return Current.SentEvents;

        // Assigned before reading, because the lambda fills this list. If reading fails, the list
        // stays and the file is not tried again.
        Current.SentEvents = [];
        if (File.Exists(FilePath))
            LogFailure(static () => Current.SentEvents!.AddRange(File.ReadAllLines(FilePath)));
        Current.IsComplete = Current.SentEvents is [CompleteToken];
        return Current.SentEvents;
    }

    /// <summary>
    /// Rewrites the whole file. Each name ends with a line break, which is how ReadAllLines splits
    /// them again.
    /// </summary>
    private static void Save() =>
        LogFailure(static () =>
            File.WriteAllText(FilePath, Current.IsComplete ? CompleteToken : string.Concat(Load().Select(static name => $"{name}\n")))
        );

    /// <summary>
    /// Hands an exception to the log instead of the caller. The rest of the action is skipped, so a
    /// failed step also skips the Save behind it.
    /// </summary>
    private static void LogFailure(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
        }
    }

    /// <summary>The steps of a funnel, first step first.</summary>
    public sealed class UserFunnelOrder : IEnumerable<string>
    {
        /// <summary>
        /// Names are unique; adding one twice throws.
        /// </summary>
        private readonly OrderedDictionary<string, EventParameters?> steps = [];

        public int Count => steps.Count;

        public EventParameters? this[string name] => steps[name];

        /// <param name="parameters">Null for an event of the step's name without parameters.</param>
        public void Add(string name, EventParameters? parameters = null) => steps.Add(name, parameters);

        public bool ContainsKey(string name) => steps.ContainsKey(name);

        /// <summary>
        /// Needs at least one step; an empty order throws.
        /// </summary>
        public KeyValuePair<string, EventParameters?> Dequeue()
        {
            var first = steps.GetAt(0);
            steps.RemoveAt(0);
            return first;
        }

        /// <summary>
        /// Together with Add, this lets an order be written as a collection initializer.
        /// </summary>
        public IEnumerator<string> GetEnumerator() => steps.Keys.GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    private sealed class State
    {
        public Func<JsonMap?>? AppLaunchParameterProvider { get; set; }

        /// <summary>
        /// Null until a funnel is configured, and used up as steps are sent.
        /// </summary>
        public UserFunnelOrder? EventOrder { get; set; }

        /// <summary>Steps that were reached before a funnel was configured.</summary>
        public List<string> UnknownEvents { get; } = [];

        /// <summary>
        /// Null means that the file has not been read yet.
        /// </summary>
        public List<string>? SentEvents { get; set; }

        public bool IsComplete { get; set; }
    }
}
