/*
 * Writes status texts into a label while a race is being set up and, on a click, queues a question
 * whose answer can cancel that setup. The configuration, its status texts and the label may each
 * be null, and the code copes with that.
 */
using Engine.Injection;
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using PDLX.AsyncMultiplayer;
using PDLX.GameData;
using PDLX.Gameplay.Race;

namespace PDLX.Gameplay.Hud;

/// <summary>Tells players who wait for an opponent what is going on, and lets them stop waiting.</summary>
public sealed class OpponentSearchDisplay : UiComponent, IInjectOnLoad
{
    public Label? LoadingMessage { get; set; }

    [InjectedProperty]
    private AppConfiguration AppConfiguration { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager MessageQueueManager { get; set; } = null!;

    [InjectedProperty]
    private RaceSetupService RaceSetupService { get; set; } = null!;

    private AsyncMultiplayerConfig? Config => AppConfiguration.AsyncMultiplayerConfig;

    public void ShowSearching() => Say(Config?.SearchingForOpponentText);

    public void ShowDownloading() => Say(Config?.DownloadingAssetsText);

    /// <summary>Asks whether the player wants to keep waiting.</summary>
    public void ImpatientButtonClicked()
    {
        // Without a configuration a fresh one supplies the texts, so the question can still be
        // asked.
        var config = Config ?? new AsyncMultiplayerConfig();
        MessageQueueManager.GameMessages.QueueMessage(
            config.ImpatientPromptText,
            config.ImpatientPromptTitle,
            answer =>
            {
                // Only No cancels the setup; any other result leaves it alone.
                if (answer.Result == DialogResult.No)
                    RaceSetupService.ManualCancelSetup();
            },
            config.ImpatientPromptWaitText,
            config.ImpatientPromptCancelText
        );
    }

    private void Say(string? text)
    {
        // A null text keeps whatever the label already shows.
        if (text is not null)
            LoadingMessage?.Text = text;
    }
}
