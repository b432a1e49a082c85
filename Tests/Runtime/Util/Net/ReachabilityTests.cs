/*
 * Checks how ReachabilityChecker shares, expires and judges its answers, using a connection test
 * service that the tests can intercept. Callbacks from Check, and in one test the requests too,
 * are written to events, so its order and length show what was asked and when. Answers to new
 * requests arrive later, which is why tests advance the world until the expected count is reached.
 */
using System.Net;
using Lattix.Startup;
using Lattix.Util.Net;
using Lattix.Util.Time;
using PDLX.Server;

namespace Tests.Runtime.Util.Net;

public sealed class ReachabilityTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly TestServices services;
    private readonly List<string> events = [];

    public ReachabilityTests()
    {
        test.Device.ShippedAssetsPath = Path.Combine(AppContext.BaseDirectory, "Environments", "test");
        services = new TestServices(
            test,
            new ConnectionTestService(DeploymentSettings.Read<ReachabilitySettings>(ReachabilitySettings.Section))
        );
    }

    public void Dispose()
    {
        // The services run inside the test world, so they go first.
        services.Dispose();
        test.Dispose();
    }

    [Fact]
    public void One_check_answers_all_for_two_minutes_or_until_the_game_comes_back()
    {
        services.Connection.Intercept = _ =>
        {
            events.Add("request");
            // Null lets the request through to the real service; the interceptor only counts it.
            return null;
        };
        // The first two checks share one request, giving three events. The third is answered from
        // the stored result, without a request or any advance.
        Check("1");
        Check("2");
        test.AdvanceUntil(() => events.Count == 3, "the check");
        Check("3");
        Assert.Equal(["request", "1 True", "2 True", "3 True"], events);
        Assert.False(ReachabilityChecker.Instance.HeadersMangled);

        // Coming back from a pause discards the stored answer, so "4" costs a request. So does
        // "5", 121 seconds later, just past the two minutes.
        test.World.SetPaused(true);
        test.World.SetPaused(false);
        Check("4");
        test.AdvanceUntil(() => events.Count == 6, "the check after the pause");
        test.Advance(121);
        Check("5");
        test.AdvanceUntil(() => events.Count == 8, "the check after two minutes");
        Assert.Equal(["request", "4 True", "request", "5 True"], events[4..]);
    }

    [Fact]
    public void The_first_answer_sets_the_game_clock_of_a_new_device()
    {
        Assert.Equal(World.Time.GetUtcNow().UtcDateTime, GameTime.Now, TimeSpan.FromSeconds(1));
        TimeUtil.NeedAccurateTime();
        var date = new DateTimeOffset(2031, 5, 6, 7, 8, 9, TimeSpan.Zero);
        // The lambda reads the variable date when it is called, so the later AddYears changes the
        // second reply. The clock must ignore that one and stay in 2031.
        services.Connection.Intercept = _ => new HttpResponseMessage(HttpStatusCode.OK)
        {
            Content = new StringContent("Success!"),
            Headers = { Date = date },
        };
        Check("first");
        test.AdvanceUntil(() => events.Count == 1, "the check");
        Assert.Equal(date.UtcDateTime, GameTime.Now, TimeSpan.FromMinutes(5));

        date = date.AddYears(1);
        test.Advance(121);
        Check("second");
        test.AdvanceUntil(() => events.Count == 2, "the next check");
        Assert.Equal(2031, GameTime.Now.Year);
    }

    /// <summary>
    /// The body has to match exactly; even a trailing line break makes it wrong. These replies lack
    /// the real service's headers, so the right body counts as reachable with mangled headers,
    /// while a wrong one is merely unreachable.
    /// </summary>
    [Theory]
    [InlineData("Success!", true, true)]
    [InlineData("Success!\n", false, false)]
    [InlineData("<html>Please log in</html>", false, false)]
    public void Only_the_very_file_counts(string content, bool isReachable, bool areHeadersMangled)
    {
        services.Connection.Intercept = _ => new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(content) };
        Check("");
        test.AdvanceUntil(() => events.Count == 1, "the check");

        Assert.Equal(
            (isReachable, areHeadersMangled),
            (ReachabilityChecker.Instance.IsReachable, ReachabilityChecker.Instance.HeadersMangled)
        );
    }

    private void Check(string name) => ReachabilityChecker.Instance.CheckNow(isReachable => events.Add($"{name} {isReachable}"));
}
