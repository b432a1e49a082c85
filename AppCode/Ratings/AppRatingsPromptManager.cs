/*
 * Picks at most one rating prompt for an occasion. ShowPromptAsync gives way to an update prompt,
 * then prefers the store's prompt and otherwise tries the game's own question, whose answer goes
 * into the save data and steers whether the question may come again. The rules for this come from
 * AppRatingsPromptDelegate.
 */
using Lattix.MessageQueue;
using Lattix.Util.Ratings;
using Lattix.Util.Updates;
using PDLX.GameData;
using PDLX.Services;
using static PDLX.Ratings.RatingsPromptSaveData;

namespace PDLX.Ratings;

/// <summary>The home page's rating step: shows the store's prompt, or first the game's own question, when either is due.</summary>
public sealed class AppRatingsPromptManager(
    UpdateManager updateManager,
    RatingsPromptManager storePrompt,
    AppRatingsPromptDelegate rules,
    AppConfiguration configuration,
    MessageQueueManager messages,
    ToastService toasts,
    SaveData.GameData gameData
)
{
    private const float ToastSeconds = 3f;

    private AppRatingsPromptConfiguration Config => configuration.RatingsPromptConfig;

    private RatingsPromptSaveData Save => gameData.RatingsPrompt;

    /// <summary>Does nothing while an update prompt or a feedback prompt is due.</summary>
    public async Task ShowPromptAsync()
    {
        if (updateManager.GetPromptToShow(atPreferredLocationInApp: false) != UpdateManager.UpdatePromptType.None)
            return;

        if (storePrompt.ShouldShowRatingsPrompt())
            await storePrompt.ShowRatingsPromptMessageAsync();
        else
            await ShowPreRatingsPromptIfPossibleAsync();
        // Runs last because it clears the race result that the checks above need; the early return
        // skips it, so the result is kept.
        rules.FinishedTestingRatingsPrompt();
    }

    /// <summary>
    /// After Positive or DoubleNegative the question is not put again.
    /// </summary>
    public bool CanShowPreRatingsPrompt() =>
        Config.UsePreRatingsPrompt
        && Save.ResponseToPreRatingsPrompt switch
        {
            PromptResponse.NoResponse => rules.CanShowInitialPreRatingsPrompt(),
            PromptResponse.Negative => rules.ShouldRetryPreRatePromptIfPreviousResponseWasNegative(),
            _ => false,
        };

    public async Task ShowPreRatingsPromptIfPossibleAsync()
    {
        if (!CanShowPreRatingsPrompt())
            return;

        var answer = await messages.SystemMessages.QueueMessageAsync(
            Config.PreRatingsDialogMessage ?? "",
            Config.PreRatingsDialogTitle ?? "",
            Config.PreRatingsDialogYesText,
            Config.PreRatingsDialogNoText
        );
        // Anything but Yes counts as a no. The old answer is read before it is overwritten, so a
        // first no gives Negative and a no on the retry gives DoubleNegative.
        Save.ResponseToPreRatingsPrompt =
            answer.Result == DialogResult.Yes ? PromptResponse.Positive
            : Save.ResponseToPreRatingsPrompt == PromptResponse.Negative ? PromptResponse.DoubleNegative
            : PromptResponse.Negative;
        toasts.ShowToast(Config.PreRatingsToastText ?? "", ToastSeconds);
    }
}
