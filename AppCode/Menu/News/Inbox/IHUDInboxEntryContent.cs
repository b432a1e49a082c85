namespace PDLX.Menu.News.Inbox;

/// <summary>What a row of the inbox shows and does.</summary>
public interface IHUDInboxEntryContent
{
    string Id { get; }

    string Title { get; }

    string Description { get; }

    string StatusText { get; }

    string RewardText { get; }

    /// <summary>In UTC; the zero date when there is none.</summary>
    DateTime Date { get; }

    bool IsRead { get; }

    Task HandleClickAsync();
}
