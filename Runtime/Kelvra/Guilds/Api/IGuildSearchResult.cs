namespace Lattix.Kelvra.Guilds.Api;

/// <summary>One page of the guild browser.</summary>
public interface IGuildSearchResult
{
    string SearchResultID { get; }

    List<GuildData> Items { get; }

    /// <summary>Counted from 1.</summary>
    int Page { get; }

    bool MoreAfter { get; }

    int ChooseGuildIndexToDisplayNext(int currentIndexInList, int maxCountInList);
}
