namespace Lattix.Kelvra.Guilds.Api;

/// <inheritdoc cref="IGuildSearchResult"/>
/// <param name="startIndex">The index with which the page was requested.</param>
public sealed class CohortisGuildSearchResult(AvailableGuildsInfo info, int startIndex) : IGuildSearchResult
{
    public const int SearchResultsPerPage = 20;

    /// <summary>A page with the one guild of an answer, if it has any.</summary>
    public CohortisGuildSearchResult(GuildResponseInfo? info)
        : this(new AvailableGuildsInfo { guilds = (info?.guild ?? info?.guildSurfaceInfo) is { } guild ? [guild] : [] }, startIndex: 0) { }

    public string SearchResultID => info.searchResultID;

    public List<GuildData> Items => info.guilds;

    public int NextIndex => info.nextIndex;

    public int Page => startIndex / SearchResultsPerPage + 1;

    public bool MoreAfter => NextIndex > 0;

    public int ChooseGuildIndexToDisplayNext(int currentIndexInList, int maxCountInList) => currentIndexInList;
}
