using System.Collections;
using System.Globalization;
using Engine.Web;
using Lattix.Startup;
using Lattix.Util.Device;
using Lattix.Util.Time;

namespace Lattix.Util.Net;

/// <summary>
/// Fetches a small file to find out whether the services are reachable and whether a proxy alters their responses. It checks again whenever
/// the game resumes. The first response also supplies the server time.
/// </summary>
public sealed class ReachabilityChecker
{
    private const string ExpectedResult = "Success!";
    private const string HeaderKey = "x-amz-meta-test-header";
    private const string ExpectedHeaderValue = "correct";
    private const string TimeSource = "ConnectionTest";
    private const double CheckPeriodSeconds = 120.0;
    private const int CheckTimeoutSeconds = 15;

    private readonly ReachabilitySettings settings = DeploymentSettings.Read<ReachabilitySettings>(ReachabilitySettings.Section);
    private Action<bool>? waiting;
    private bool isChecking;
    private double lastChecked = double.NegativeInfinity;

    public ReachabilityChecker() => Skarnel.Instance.OnResume += ResetReachability;

    public static ReachabilityChecker Instance => World.State<ReachabilityChecker>();

    /// <summary>What the last check found; null before the first and during each.</summary>
    public bool? IsReachable { get; private set; }

    /// <summary>True when the services were reached, but the response lacked the expected headers.</summary>
    public bool? HeadersMangled { get; private set; }

    private static double Now => World.Current.Clock.RealTimeSinceStart;

    /// <param name="callback">Called at once when the last check is recent, else at the end of a new one.</param>
    public void CheckNow(Action<bool>? callback)
    {
        if (IsReachable is { } known && Now - lastChecked <= CheckPeriodSeconds)
        {
            callback?.Invoke(known);
            return;
        }

        waiting += callback;
        if (!isChecking)
            ThreadingUtil.Instance.RunLater(DoCheck());
    }

    public void ResetReachability()
    {
        lastChecked = double.NegativeInfinity;
        CheckNow(null);
    }

    /// <summary>Takes the server time from the response, unless a more exact source has supplied it.</summary>
    /// <param name="askedAt">The boot clock at the question; the answer may have waited for the long first frames of the game.</param>
    private static void LearnServerTime(WebTransfer answer, long askedAt)
    {
        if (!TimeUtil.HasServerTime && DateTimeOffset.TryParse(answer.GetHeader("Date"), CultureInfo.InvariantCulture, out var date))
            TimeManager.Instance.LearnServerTime(date.ToUnixTimeMilliseconds(), askedAt, TimeSource);
    }

    private IEnumerator DoCheck()
    {
        isChecking = true;
        IsReachable = null;
        using (var transfer = new WebTransfer(settings.TestFile.AbsoluteUri) { TimeoutSeconds = CheckTimeoutSeconds })
        {
            var askedAt = TimeManager.GetElapsedRealtime();
            yield return transfer.Send();
            var isReachable = transfer.Result == WebResult.Success && transfer.Text == ExpectedResult;
            HeadersMangled = isReachable && transfer.GetHeader(HeaderKey) != ExpectedHeaderValue;
            IsReachable = isReachable;
            if (isReachable)
                LearnServerTime(transfer, askedAt);
        }

        lastChecked = Now;
        isChecking = false;
        var callbacks = waiting;
        waiting = null;
        callbacks?.Invoke(IsReachable.Value);
    }
}
