/*
 * Registers the guild services with the container. For each contract that depends on a status,
 * AddByStatus registers an implementation under the name of each enum value, together with a
 * lookup function that GuildServiceElementsFactory receives in its constructor. One value of each
 * enum gets the working implementation and the others get the idle one, so a new enum value is
 * idle until this code says otherwise.
 */
using Engine.Injection;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Kelvra.Leaderboards;

namespace Lattix.Kelvra.Guilds;

internal static class GuildServices
{
    /// <summary>The game adds its <see cref="Challenges.ILeaderboardIDProvider"/>.</summary>
    public static void Add(Container container)
    {
        container.AddShared<IGuildService, GuildService>();
        container.AddShared<IGuildServiceElementsFactory, GuildServiceElementsFactory>();
        container.AddPerRequest<Guild>();
        // Provides for the Func of GuildData, bool and Guild that GuildService takes in its
        // constructor and hands to its GuildInstanceManager.
        container.AddParameterFactory<GuildData, bool, Guild>();
        container.AddShared<VornickChatHandler>();
        container.AddShared<IChatMessageReactionModule, DefaultChatReactions>();

        AddByGuildStatus<ICohortisGuildServiceInit, CohortisGuildServiceInit, MaintenanceGuildServiceInit>(container);
        AddByGuildStatus<IGuildAPIService, CohortisGuildAPIService, MaintenanceGuildAPIService>(container);
        AddByGuildStatus<ILeaderboardAPIService, WendrelLeaderboardAPIService, MaintenanceLeaderboardAPIService>(container);
        AddByChatStatus<IGuildChatService, VornickChatService, MaintenanceGuildChatService>(container);
        AddByChatStatus<IGuildChatMessageFactory, DefaultGuildChatMessageFactory, UnknownGuildChatMessageFactory>(container);
    }

    /// <summary>
    /// The type constraints let the compiler check that both classes implement the contract;
    /// AddByStatus takes plain Type values and could not check it.
    /// </summary>
    private static void AddByGuildStatus<TContract, TWorking, TIdle>(Container container)
        where TContract : class
        where TWorking : class, TContract
        where TIdle : class, TContract =>
        AddByStatus<TContract, GuildStatus>(container, GuildStatus.Cohortis, typeof(TWorking), typeof(TIdle));

    private static void AddByChatStatus<TContract, TWorking, TIdle>(Container container)
        where TContract : class
        where TWorking : class, TContract
        where TIdle : class, TContract =>
        AddByStatus<TContract, ChatStatus>(container, ChatStatus.Vornick, typeof(TWorking), typeof(TIdle));

    /// <summary>Registers one implementation under the name of each status, and a function that finds them by it.</summary>
    private static void AddByStatus<TContract, TStatus>(Container container, TStatus workingStatus, Type working, Type idle)
        where TContract : class
        where TStatus : struct, Enum
    {
        // For GuildStatus this gives Unknown and Maintenance the idle type, and Cohortis the
        // working one.
        foreach (var status in Enum.GetValues<TStatus>())
            container.AddShared(typeof(TContract), status.Equals(workingStatus) ? working : idle, status.ToString());
        // Registers the method itself and not a result, so nothing is resolved until a status name
        // is passed in.
        container.AddInstance<Func<string, TContract>>(container.Resolve<TContract>);
    }
}
