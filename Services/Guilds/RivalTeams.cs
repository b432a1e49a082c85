/*
 * Fills the guild tables with teams of seeded rivals in a migration, then keeps the teams active
 * through two timed jobs. Configure registers the table, the founding and the jobs; Enrol notes
 * the rivals in rival_members, and Play reads that table to tell them from real players. Both jobs
 * share Play and differ in the interval and in whether a real player belongs to the team. Rates
 * are given per day and scaled to the interval.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Maths;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;
using PDLX.Server.Multiplayer;

namespace PDLX.Server.Guilds;

/// <summary>Founds teams of the seeded rivals and lets them win and chat, so that a player alone finds a living team.</summary>
public sealed class RivalTeams : ILocalService
{
    /// <summary>
    /// The top of a range that is drawn from anew for a rival at each run, so a rival averages 14
    /// wins a day.
    /// </summary>
    private const int MostWinsADay = 28;
    private const int LinesADay = 30;
    private const int MostLinesAtOnce = 4;
    private const int MostReactions = 3;
    private const int MostDaysPerRank = 10;

    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    // Teams that no player belongs to play rarely and in bulk, which keeps the catching up at start short.
    private static readonly TimeSpan WatchedInterval = TimeSpan.FromMinutes(10);
    private static readonly TimeSpan UnwatchedInterval = TimeSpan.FromHours(8);

    public string ID => "rivalteams";

    public void Configure(ServiceBuilder service)
    {
        service.Migrate("CREATE TABLE rival_members (player TEXT PRIMARY KEY)");
        service.Migrate(Found);
        service.Every(
            UnwatchedInterval,
            "unwatched",
            static context => Play(context, isWatched: false, UnwatchedInterval),
            catchUpLimit: 1
        );
        service.Every(
            WatchedInterval,
            "watched",
            static context => Play(context, isWatched: true, WatchedInterval),
            (int)(2 * Day / WatchedInterval)
        );
    }

    private static void Found(ServiceContext context)
    {
        // The fixed seed repeats the same draws in a new database, so adding a draw anywhere
        // shifts those after it.
        var random = new SeededRandom(1);
        var shuffled = RivalSeed.Shipped.Rivals.DistinctBy(static rival => rival.Name).ToArray();
        random.Shuffle(shuffled);
        // Taking from a queue puts a rival in one team at most; Dequeue throws if the seed holds
        // too few for the teams.
        var rivals = new Queue<Rival>(shuffled);
        foreach (var (index, name) in RivalTeamTexts.Names.Index())
        {
            var settings = new GuildSettings(name, IsOpen: index % 5 != 2, CreateMetadata(index, random), MemberMaxInactiveDays: 45);
            var isSmall = index % 3 != 0;
            var team = context.FoundGuild(
                Enrol(context, rivals.Dequeue(), random),
                settings,
                isSmall ? random.Next(300) : random.Next(450, 1700)
            );
            var size = isSmall ? random.Next(5, 9) : random.Next(9, 13);
            // The founder is place 0, so a size of 5 admits four more. Ranks go down by one from
            // just below Owner and stay at 0 once they reach it.
            for (var place = 1; place < size; place++)
                context.Admit(
                    team,
                    Enrol(context, rivals.Dequeue(), random),
                    (GuildMemberRank)Math.Max(0, (int)GuildMemberRank.Owner - place)
                );

            // The team is older than the database: its members are not announced, and joined one after the other.
            context.Db.Execute(
                $"UPDATE guild_players SET joined = joined - (rank + 1) * {random.Next(1, MostDaysPerRank)} * {TimeSpan.MillisecondsPerDay} WHERE guild = {team}"
            );
            context.Db.Execute($"DELETE FROM chat_messages WHERE guild = {team}");
        }
    }

    private static JsonObject CreateMetadata(int index, Random random)
    {
        var all = RivalTeamTexts.Tags;
        // The first tag goes round the list by index, which spreads the tags over the teams. The
        // second is random, and Distinct leaves a single tag when both are the same.
        var tags = new[] { all[index % all.Length], Pick(all, random) }.Distinct();
        return new()
        {
            ["tags"] = new JsonArray([.. tags.Select(static tag => (JsonNode)tag)]),
            ["rules"] = Pick(RivalTeamTexts.Rules, random),
        };
    }

    /// <returns>The rival's player ID.</returns>
    private static string Enrol(ServiceContext context, Rival rival, Random random)
    {
        var summary = new
        {
            AvatarSelection = JsonNode.Parse(rival.Avatar),
            PlayerLevel = rival.Level,
            FirstPlayedTime = context.Now - random.Next(40, 300) * Day,
        };
        context.AddProfile(rival.Id, rival.Name, JsonSerializer.Serialize(summary));
        // Marks the ID as a rival. Without this row, Play would take it for a real player and
        // count its team as watched.
        context.Db.Execute($"INSERT INTO rival_members VALUES ({rival.Id})");
        return rival.Id;
    }

    /// <param name="isWatched">Chooses the teams with a real player among their members, or those without.</param>
    private static void Play(ServiceContext context, bool isWatched, TimeSpan interval)
    {
        var random = new SeededRandom((ulong)context.Now.Ticks);
        // The inner query finds guilds with a member who is no rival. Its NULL check matters: with
        // a NULL in the list, IN gives NULL instead of false for the other guilds, and no
        // unwatched team would be found. The join returns rivals alone, so real players never
        // score or speak here.
        var members = context.Db.Query<(string Team, string Player)>(
            $"""
            SELECT guild, id FROM guild_players JOIN rival_members ON player = id
            WHERE guild IS NOT NULL
                AND (guild IN (SELECT guild FROM guild_players WHERE guild IS NOT NULL AND id NOT IN rival_members)) = {isWatched}
            ORDER BY guild_players.rowid
            """
        );
        foreach (var team in members.GroupBy(static member => member.Team, static member => member.Player))
        {
            string[] rivals = [.. team];
            foreach (var rival in rivals)
            {
                // In ten minutes, 1/144 of a day, even the highest rate gives 28/144 = 0.19, so
                // the result is 0 or 1; in eight hours it can reach 10.
                if (Occurrences(random.NextDouble() * MostWinsADay) is > 0 and var wins)
                    context.AddPoints(rival, wins);
            }

            var firstLine = random.Next(RivalTeamTexts.Lines.Length);
            var lines = Math.Min(Occurrences(LinesADay), MostLinesAtOnce);
            // Takes neighbouring lines from a random start, so they keep the order of the list;
            // the remainder wraps round past its end.
            for (var line = firstLine; line < firstLine + lines; line++)
            {
                var message = context.Say(Pick(rivals, random), RivalTeamTexts.Lines[line % RivalTeamTexts.Lines.Length]);
                for (var reactions = random.Next(MostReactions + 1); reactions > 0; reactions--)
                    context.React(team.Key, message, Pick(rivals, random), Pick(DefaultChatReactions.IDs, random), add: true);
            }
        }

        // Rounds at random, so that rare things happen at their average rate.
        int Occurrences(double perDay) => (int)(perDay * (interval / Day) + random.NextDouble());
    }

    private static string Pick(IReadOnlyList<string> choices, Random random) => choices[random.Next(choices.Count)];
}
