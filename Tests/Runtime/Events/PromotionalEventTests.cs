/*
 * Covers promotional events from their display window through saving and clean-up to the upload of
 * a player's contact details. An event's conditions decide when it is shown and when it may be
 * deleted, and validating the event data acts on the latter. Saved data passes through JSON, where
 * a registered factory restores each challenge condition by its kind. The upload runs against a
 * local message handler that records the request and returns a chosen status.
 */
using System.Net;
using Engine.Json;
using Lattix.Events;
using Lattix.Saving.Serialization;
using Lattix.Util.Time;
using static Lattix.Events.EventDisplayConditions;

namespace Tests.Runtime.Events;

public sealed class PromotionalEventTests : IDisposable
{
    private readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    /// <summary>
    /// The window is day 10 to 20 with a duration of 2 days. Calendar shows after day 8 up to day
    /// 20, Duration after day 10 up to day 22. Deletion waits one more day past the end, so day
    /// 21.0 is neither shown nor deletable. None is never shown in these cases and may go.
    /// </summary>
    [Theory]
    [InlineData(EventDisplayType.Calendar, 8.0, false, false)]
    [InlineData(EventDisplayType.Calendar, 8.1, true, false)]
    [InlineData(EventDisplayType.Calendar, 20.0, true, false)]
    [InlineData(EventDisplayType.Calendar, 21.0, false, false)]
    [InlineData(EventDisplayType.Calendar, 21.1, false, true)]
    [InlineData(EventDisplayType.Duration, 10.0, false, false)]
    [InlineData(EventDisplayType.Duration, 22.0, true, false)]
    [InlineData(EventDisplayType.Duration, 23.1, false, true)]
    [InlineData(EventDisplayType.None, 15.0, false, true)]
    public void The_duration_leads_the_start_or_extends_the_end(EventDisplayType type, double day, bool isShown, bool canDelete)
    {
        var zero = DateTime.UnixEpoch;
        var conditions = new EventDisplayConditions
        {
            Type = type,
            StartDate = zero.AddDays(10),
            EndDate = zero.AddDays(20),
            Duration = TimeSpan.FromDays(2),
        };

        Assert.Equal((isShown, canDelete), (conditions.CanShow(zero.AddDays(day)), conditions.CanDelete(zero.AddDays(day))));
    }

    [Fact]
    public void Events_come_back_as_their_kinds_and_keep_the_players_progress()
    {
        // The kind has to be registered before loading, otherwise its conditions come back as
        // null.
        EventChallengeCondition.Factory.RegisterType("wins", static _ => new WinRaces());
        var data = new EventData();
        data.AddEvent(Challenge());
        data.Complete("summer");
        // Adding the event again under the same ID must not reset the completion recorded just
        // before.
        data.AddEvent(Challenge());

        var json = ReflectionSerializer.SerializeToJSON(data);
        var loaded = ReflectionDeserializer.DeserializeFromJSON<EventData>(json)!;

        var challenge = Assert.IsType<ChallengeEvent>(loaded.Events["summer"]);
        Assert.Equal(3, Assert.IsType<WinRaces>(Assert.Single(challenge.ChallengeConditions!)).Count);
        // An event that is not known gives -1, which keeps it distinct from one completed zero
        // times.
        Assert.Equal((true, -1), (challenge.IsCompleted, loaded.GetCompletedCount("winter")));
        Assert.Equal(json, ReflectionSerializer.SerializeToJSON(loaded));
        var unknown = ReflectionDeserializer.DeserializeFromJSON<EventData>(json.Replace("wins", "laps"))!;
        // A kind nobody registered leaves a null in its place, and the rest of the event still
        // loads.
        Assert.Null(Assert.Single(((ChallengeEvent)unknown.Events["summer"]).ChallengeConditions!));

        static ChallengeEvent Challenge() =>
            new()
            {
                EventID = "summer",
                ChallengeConditions = [new WinRaces { Count = 3 }],
                DisplayConditions = new() { Type = EventDisplayType.Duration, Duration = TimeSpan.FromHours(2) },
            };
    }

    [Fact]
    public void An_event_that_is_over_takes_its_own_picture_along_and_no_other_file()
    {
        var data = new EventData { CurrentEventID = "old" };
        data.AddEvent(new Event { EventID = "old" });
        // Used as part of a file name, this ID would lead to other.png, which does not belong to
        // the event.
        data.AddEvent(new Event { EventID = "x/../other" });
        data.AddEvent(
            new Event
            {
                EventID = "running",
                DisplayConditions = new() { EndDate = GameTime.Now },
            }
        );
        // The folder has to exist for the path through "x/.." to resolve at all; otherwise
        // other.png would survive for the wrong reason.
        Directory.CreateDirectory(Path.Combine(Event.CachedImageDirectory, "PromoEventTileImage_x"));
        File.WriteAllText(data.Events["old"].CachedImagePath!, "");
        File.WriteAllText(Path.Combine(Event.CachedImageDirectory, "other.png"), "");

        Assert.True(data.Validate());

        Assert.Equal(["running"], data.Events.Keys);
        // The current event was one of those removed, so the reference to it is cleared as well.
        Assert.Null(data.CurrentEventID);
        Assert.Equal(["other.png"], Directory.GetFiles(Event.CachedImageDirectory).Select(Path.GetFileName));
    }

    /// <summary>
    /// An address without an at sign is sent as empty text, while the name keeps its accent in both
    /// cases.
    /// </summary>
    [Theory]
    [InlineData(HttpStatusCode.OK, "zoe@example.org", "zoe@example.org")]
    [InlineData(HttpStatusCode.BadRequest, "zoe.example.org", "")]
    public void Contact_details_arrive_with_their_accents(HttpStatusCode answer, string email, string sentEmail)
    {
        using var server = new Receiver(answer);
        test.World.Http = new HttpClient(server);
        var submitter = test.Scene.Create("Submitter").AddComponent<Submitter>();
        // Null means no answer yet, so waiting can end on failure as well as on success.
        bool? hasArrived = null;

        // The upload is a routine and advances with the frames, so nothing is complete when this
        // call returns.
        submitter.StartRoutine(
            submitter.Upload(new PlayerDataSubmission("game").WithPlayerID("7").WithName("Zoë").WithEmail(email), ok => hasArrived = ok)
        );
        test.AdvanceUntil(() => hasArrived is not null, "the upload");

        var player = (JsonMap)((JsonMap)JsonText.Parse(server.Body)!)["player"]!;
        Assert.Equal(("Zoë", sentEmail), (player["name"] as string, player["emailAddress"] as string));
        // A status of 400 reaches the callback as false.
        Assert.Equal(answer == HttpStatusCode.OK, hasArrived);
    }

    /// <summary>
    /// The name "wins" is written to the JSON and must equal the one registered with the factory.
    /// Count stands for data that has to survive the round trip.
    /// </summary>
    private sealed class WinRaces() : EventChallengeCondition("wins")
    {
        public int Count { get; set; }
    }

    private sealed class Submitter : PlayerDataSubmitter
    {
        protected override byte[] SaltKey => [1, 2];

        protected override string RecordURL => "https://events.example/record";
    }

    private sealed class Receiver(HttpStatusCode answer) : HttpMessageHandler
    {
        public string Body { get; private set; } = "";

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // Stores the body before answering, so it is there once the upload reports its result.
            Body = await request.Content!.ReadAsStringAsync(cancellationToken);
            return new HttpResponseMessage(answer);
        }
    }
}
