/*
 * Registers the team services and ties the guild initialiser to the save game in play.
 * BecomeCurrentGame resolves TeamService and the initialiser, so the registrations of Add and
 * AddPerSave must be reachable from its container first. ResignCurrentGame undoes the link by
 * giving the initialiser nulls.
 */
using Engine.Injection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Challenges;
using PDLX.SaveData;

namespace PDLX.Teams;

/// <summary>The game's layer on the framework's guild client.</summary>
internal static class TeamServices
{
    private const string WorkingStatus = nameof(GuildStatus.Cohortis);

    public static void Add(Container container)
    {
        container.AddShared<ILeaderboardIDProvider, PDLXLeaderboardIDProvider>();
        container.AddShared(typeof(ICohortisGuildServiceInit), typeof(PDLXCohortisGuildServiceInit), WorkingStatus);
    }

    public static void AddPerSave(Container container)
    {
        container.AddShared<TeamService>();
        container.AddShared<TeamWinPoints>();
        container.AddShared<TeamRewardClaim>();
        container.AddShared<MemberSummaryWriter>();
        container.AddShared<FirstPlayedRecorder>();
    }

    public static void BecomeCurrentGame(Container container)
    {
        var teams = container.Resolve<TeamService>();
        teams.BecomeCurrentGame();
        FindInit(container).SetCurrentGame(container.Resolve<PlayerManager>(), teams);
    }

    public static void ResignCurrentGame(Container container)
    {
        container.Resolve<TeamService>().ResignCurrentGame();
        FindInit(container).SetCurrentGame(null, null);
    }

    /// <summary>
    /// The cast holds because Add registers this very type under the same WorkingStatus key. Change
    /// the type or the key in both places together.
    /// </summary>
    private static PDLXCohortisGuildServiceInit FindInit(Container container) =>
        (PDLXCohortisGuildServiceInit)container.Resolve<ICohortisGuildServiceInit>(WorkingStatus);
}
