/*
 * Shows one piece of news page by page. Initialize clears the old content, has the pages built as
 * slots and shows the first; TurnPage then decides which slot is active. Start opens the frame,
 * Update applies the safe area padding if there is one, and OnDismissed reports the result under
 * the ID that Initialize stored.
 */
using Engine.Injection;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Ads;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using PDLX.Analytics;
using PDLX.Kit.Controls;
using PDLX.Menu.ContentElements;
using PDLX.Menu.Dialogs;

namespace PDLX.Menu.News.Dialog;

/// <summary>Shows the pages of one piece of news.</summary>
public sealed class NewsPopupDialog : FocusedDialog
{
    /// <summary>
    /// The pages in reading order; TurnPage keeps only the slot at pageIndex active.
    /// </summary>
    private List<SceneObject> pageSlots = [];
    private SafeAreaPadding? safeArea;
    private string? popupId;
    private int pageIndex;

    public required Popup Frame { get; init; }

    public required SceneObject ContentRoot { get; init; }

    /// <summary>How strongly the content keeps clear of the screen's cut-outs; 0 or less ignores them.</summary>
    public float SafeZonePaddingScale { get; init; }

    public required NewsPopupDialogPrefabs EntryPrefabs { get; init; }

    public required SceneObject PageNavigationRoot { get; init; }

    public required Button PagePreviousButton { get; init; }

    public required Button PageNextButton { get; init; }

    public required Label PageCounterText { get; init; }

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private AdvertisingEvents Advertising { get; set; } = null!;

    public void Initialize(string id, IReadOnlyList<NewsContentEntry> pages)
    {
        // Iterates over a copy, because destroying a child may change the collection.
        foreach (var old in ContentRoot.Children.ToArray())
            old.Destroy();

        var builder = new NewsEntryHierarchyBuilder(DI, EntryPrefabs, Advertising, DismissFromNewsButton);
        pageSlots = NewsPopupPagedLayout.Build(ContentRoot, pages, builder);
        // Only an empty list hides the navigation; a single page shows 1 / 1 with both buttons
        // disabled.
        PageNavigationRoot.IsActive = pageSlots.Count > 0;
        pageIndex = 0;
        // A step of 0 stays on the first page but sets the slots, the counter and the buttons.
        TurnPage(0);
        // Created at most once, so a second Initialize keeps the existing padding object.
        if (SafeZonePaddingScale > 0f && ContentRoot.GetComponent<LayoutGroup>() is { } group)
            safeArea ??= new SafeAreaPadding(group, SafeZonePaddingScale);

        popupId = id;
        AnalyticsMainMenuEvents.NewsPopupShown(id);
    }

    public void TurnPage(int step)
    {
        // With three pages, index 2 and step 1 give 3, which is cut back to 2. The inner Max
        // matters for an empty list: an upper bound of -1 would make Math.Clamp throw.
        pageIndex = Math.Clamp(pageIndex + step, 0, Math.Max(0, pageSlots.Count - 1));
        for (var i = 0; i < pageSlots.Count; i++)
            pageSlots[i].IsActive = i == pageIndex;
        PageCounterText.Text = $"{pageIndex + 1} / {pageSlots.Count}";
        PagePreviousButton.IsInteractable = pageIndex > 0;
        PageNextButton.IsInteractable = pageIndex < pageSlots.Count - 1;
    }

    public void DismissFromNewsButton() => Dismiss(DialogResult.Yes);

    protected override void Start()
    {
        base.Start();
        Frame.Open();
    }

    protected override void Update() => safeArea?.Apply();

    protected override void OnDismissed(DialogResult result)
    {
        // A dialog that is dismissed before Initialize has no ID and reports nothing.
        if (popupId is not null)
            AnalyticsMainMenuEvents.NewsPopupDismissed(popupId, result);
    }
}
