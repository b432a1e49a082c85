/*
 * Runs the tip dialog from its first page to its dismissal. Initialize takes the entries and picks
 * the start page, and Cycle moves on from there; both go through ShowCurrentTip, which rebuilds
 * the content for currentIndex. Dismissal reports the tip then on view and the number of different
 * pages seen.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using Lattix.Util.VKS;
using PDLX.Analytics;
using PDLX.Gameplay.Sounds;
using PDLX.Kit.Controls;
using PDLX.Menu.ContentElements;
using PDLX.Menu.Dialogs;

namespace PDLX.Tips.Dialog;

/// <summary>Shows one tip at a time, and lets the player browse the others when that is allowed.</summary>
public sealed class TipsPopupDialog : FocusedDialog
{
    private const float HideSeconds = 0.25f;

    /// <summary>
    /// Holds indices, not visits, so going back to a page does not raise the count that OnDismissed
    /// reports.
    /// </summary>
    private readonly HashSet<int> pagesViewed = [];
    private IReadOnlyList<TipsContentEntry> allEntries = [];
    private int currentIndex;

    public required Popup Frame { get; init; }

    public required SceneObject ContentRoot { get; init; }

    public required NewsPopupDialogPrefabs EntryPrefabs { get; init; }

    /// <summary>Holds the previous and next buttons and the counter.</summary>
    public required SceneObject NavigationRoot { get; init; }

    public required Label CounterText { get; init; }

    /// <summary>
    /// Null when there are no entries. ShowCurrentTip then leaves the content empty and the
    /// analytics get no ID.
    /// </summary>
    private TipsContentEntry? Current => allEntries.ElementAtOrDefault(currentIndex);

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private GeneralAudioManager AudioManager { get; set; } = null!;

    [InjectedProperty]
    private IThreadingUtil Threading { get; set; } = null!;

    /// <summary>Starts at the first page when no entry has the ID.</summary>
    public void Initialize(
        string tipId,
        IReadOnlyList<TipsContentEntry> entries,
        bool canCycle,
        string? analyticsSource,
        EvaluatorVariables? context
    ) => Initialize(entries.ToList().FindIndex(entry => entry.ID == tipId), entries, canCycle, analyticsSource ?? tipId, context);

    /// <param name="context">For the formulas of the page that is shown first.</param>
    public void Initialize(
        int startIndex,
        IReadOnlyList<TipsContentEntry> entries,
        bool canCycle,
        string? analyticsSource,
        EvaluatorVariables? context
    )
    {
        allEntries = entries;
        pagesViewed.Clear();
        // FindIndex gives -1 for an unknown ID, which becomes 0. Of three entries, a start index
        // of 7 becomes 2. The inner Max keeps the upper bound at 0 for an empty list, since Clamp
        // throws when it lies below the lower one.
        currentIndex = Math.Clamp(startIndex, 0, Math.Max(0, entries.Count - 1));
        ShowCurrentTip(context);
        SetupNavigation(canCycle);
        AnalyticsTipsEvents.TipPopupShown(Current?.ID, analyticsSource);
    }

    public void SetNavigationVisible(bool visible) => NavigationRoot.IsActive = visible;

    public void OnPreviousClicked() => Cycle(-1, "previous");

    public void OnNextClicked() => Cycle(1, "next");

    public void DismissFromTipButton() => Dismiss(DialogResult.Yes);

    protected override void Start()
    {
        base.Start();
        // A dialog that was dismissed before it started must not open its frame.
        if (!Dismissed)
            Frame.Open();
    }

    protected override void Disappear()
    {
        AudioManager.PlayCancelButtonClick();
        Frame.Close();
        // The object outlives the call to Close by HideSeconds, which leaves the frame time to
        // close before it is destroyed.
        Threading.RunLater(SceneObject.Destroy, HideSeconds);
    }

    protected override void OnDismissed(DialogResult result) => AnalyticsTipsEvents.TipPopupDismissed(Current?.ID, pagesViewed.Count);

    private void Cycle(int step, string direction)
    {
        if (allEntries.Count == 0)
            return;

        // Adding the count keeps the sum from going negative, as % in C# would keep the sign. With
        // three entries, back from 0 gives (0 - 1 + 3) % 3 = 2, and forward from 2 gives 3 % 3 =
        // 0.
        currentIndex = (currentIndex + step + allEntries.Count) % allEntries.Count;
        // The context belongs to the page that was shown first, so other pages get none. That page
        // gets none either when the player comes back to it.
        ShowCurrentTip(context: null);
        AnalyticsTipsEvents.TipPopupCycled(Current?.ID, direction, currentIndex);
    }

    private void SetupNavigation(bool canCycle) => SetNavigationVisible(canCycle && allEntries.Count > 1);

    private void UpdateCounterText() => CounterText.Text = $"{currentIndex + 1} / {allEntries.Count}";

    private void ShowCurrentTip(EvaluatorVariables? context)
    {
        pagesViewed.Add(currentIndex);
        UpdateCounterText();
        // Loops over a copy, so that discarding a child cannot disturb the enumeration.
        foreach (var old in ContentRoot.Children.ToArray())
            old.Discard();

        if (Current is { } root)
            new TipsEntryHierarchyBuilder(DI, EntryPrefabs, context, DismissFromTipButton).BuildTree(root, ContentRoot);
    }
}
