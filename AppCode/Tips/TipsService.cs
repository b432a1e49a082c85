using Engine.Assets;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using Lattix.Util.Collections;
using Lattix.Util.VKS;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.GameData;
using PDLX.Menu;
using PDLX.Tips.Dialog;

namespace PDLX.Tips;

/// <summary>Opens help dialogs by their IDs and remembers which ones the player has seen.</summary>
public sealed class TipsService(
    AppConfiguration configuration,
    PrefabLocator prefabs,
    MessageQueueManager messages,
    SaveData.GameData gameData,
    IInstantiator instantiator,
    CrateSlotModel crateSlots
)
{
    private const string StartSource = "appStart";

    /// <summary>Tips in the message queue. They count as seen only once they are shown.</summary>
    private readonly HashSet<string> queuedTipIds = [];

    /// <summary>Raised only for a dialog under the <see cref="DisplayTarget"/>.</summary>
    public event Action? TipShown;

    /// <inheritdoc cref="TipShown"/>
    public event Action? TipDismissed;

    /// <summary>Dialogs open under it at once. Without one they wait in the message queue.</summary>
    public SceneObject? DisplayTarget { get; set; }

    private List<string> SeenTipIds => gameData.Tips.SeenTipIds;

    private IEnumerable<TipsContentEntry> AllTips => configuration.Tips is { } tips ? tips.PermanentTips.Concat(tips.FirstTimeTips) : [];

    /// <summary>The text of the first text element, depth first; null when there is none.</summary>
    public static string? FindTextInEntry(TipsContentEntry entry) =>
        entry.Type == TipsContentEntryType.Text
            ? entry.Configuration.Object.Get<string>("Text")
            : entry.Children.Select(FindTextInEntry).FirstOrDefault(static text => text is not null);

    /// <summary>A first-time tip opens once per save game. A permanent one opens every time and can be browsed with the others.</summary>
    /// <param name="name">"$Name" in the tip's formulas.</param>
    /// <param name="icon">Its address is "$Icon" in the tip's formulas.</param>
    public void ShowTip(
        string tipId,
        string analyticsSource,
        string? name = null,
        AssetReference? icon = null,
        EvaluatorVariables? context = null
    )
    {
        if (configuration.Tips is not { } tips)
            return;

        if (icon is { IsValid: true })
            (context ??= new EvaluatorVariables()).SetContextValue("$Icon", icon.Address);
        if (!string.IsNullOrWhiteSpace(name))
            (context ??= new EvaluatorVariables()).SetContextValue("$Name", name);

        if (
            !TryShowTip(tipId, tips.PermanentTips, canCycle: true, analyticsSource, context)
            && !TryShowTip(tipId, tips.FirstTimeTips, canCycle: false, analyticsSource, context)
        )
        {
            Log.E($"tip not found: {tipId}");
        }
    }

    /// <summary>A browsable dialog of the caller's own pages. It marks nothing as seen.</summary>
    public void ShowCustomTipsDialog(
        IReadOnlyList<TipsContentEntry> entries,
        int startIndex,
        string? analyticsSource,
        EvaluatorVariables? context = null
    )
    {
        if (entries.Count > 0)
            Open(prefabs.PermanentTipPrefab, dialog => dialog.Initialize(startIndex, entries, canCycle: true, analyticsSource, context));
    }

    /// <inheritdoc cref="ShowCustomTipsDialog"/>
    public void ShowTextTipsDialog(
        IEnumerable<TipsTextPage> pages,
        int startIndex,
        string? analyticsSource = null,
        EvaluatorVariables? context = null
    ) =>
        ShowCustomTipsDialog(
            [.. pages.Select(static (page, index) => page.BuildTitleBodyTipRoot($"custom-text-tip-{index}"))],
            startIndex,
            analyticsSource ?? "textTipsDialog",
            context
        );

    /// <summary>The text alone, for screens that show it their own way; null for an unknown ID.</summary>
    public string? GetTipText(string tipId) => AllTips.FirstOrDefault(tip => tip.ID == tipId) is { } root ? FindTextInEntry(root) : null;

    /// <summary>Explains the crate slots when the home page starts.</summary>
    public void ProcessOnStartTips()
    {
        var slots = Enumerable.Range(0, crateSlots.GetSlots().Count).ToArray();
        ShowCrateTip(TipIds.StartOpeningFirstCrate, slots);
        ShowCrateTip(TipIds.CrateReadyToOpen, slots.Where(crateSlots.IsReadyToOpen));
    }

    public bool HasSeenTip(string tipId) => SeenTipIds.Contains(tipId);

    public void MarkTipSeen(string tipId)
    {
        if (!string.IsNullOrWhiteSpace(tipId) && !HasSeenTip(tipId))
            SeenTipIds.Add(tipId);
    }

    public void ClearTipSeen(string tipId) => SeenTipIds.Remove(tipId);

    public void MarkAllSeen()
    {
        foreach (var tip in AllTips)
            MarkTipSeen(tip.ID);
    }

    public void ClearAllSeen()
    {
        SeenTipIds.Clear();
        gameData.Tips.EditPartsOpenCount = 0;
    }

    private void ShowCrateTip(string tipId, IEnumerable<int> slots)
    {
        if (!HasSeenTip(tipId) && slots.Select(crateSlots.GetItemInSlot).OfType<Crate>().FirstOrDefault() is { } crate)
            ShowTip(tipId, StartSource, crate.Name, crate.Thumbnail);
    }

    /// <returns>Whether the entries have the tip, shown or not.</returns>
    private bool TryShowTip(
        string tipId,
        List<TipsContentEntry> entries,
        bool canCycle,
        string analyticsSource,
        EvaluatorVariables? context
    )
    {
        if (!entries.Exists(entry => entry.ID == tipId))
            return false;

        if (!canCycle && (HasSeenTip(tipId) || !queuedTipIds.Add(tipId)))
        {
            Log.D($"skipping already-seen first-time tip {tipId}");
            return true;
        }

        Log.D($"showing tip {tipId}");
        Open(canCycle ? prefabs.PermanentTipPrefab : prefabs.FirstTimeTipPrefab, Initialize, ended: () => queuedTipIds.Remove(tipId));
        return true;

        void Initialize(TipsPopupDialog dialog)
        {
            dialog.Initialize(tipId, entries, canCycle, analyticsSource, context);
            MarkTipSeen(tipId);
        }
    }

    private void Open(TipsPopupDialog? template, Action<TipsPopupDialog> initialize, Action? ended = null)
    {
        if (template is null)
        {
            ended?.Invoke();
            return;
        }

        if (!DisplayTarget.IsAlive())
        {
            var message = new LoadedPrefabDialogMessage(template.SceneObject, copy => initialize(copy.GetComponent<TipsPopupDialog>()!));
            messages.GameMessages.QueueMessage(message, _ => ended?.Invoke());
            return;
        }

        var dialog = instantiator.Instantiate(template, DisplayTarget)!;
        initialize(dialog);
        dialog.Callback = (_, _) =>
        {
            ended?.Invoke();
            TipDismissed?.Invoke();
        };
        TipShown?.Invoke();
    }
}
