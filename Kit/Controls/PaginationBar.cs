/*
 * Shows a row of page buttons and reports presses, but never turns the page itself: the arrows and
 * page buttons only invoke the callback given to Show, and the current page changes when the owner
 * calls Show again. Show stores the state and rebuilds the row. Buttons and ellipses are created
 * on demand, kept in two lists and reused, with the surplus hidden.
 */
using Engine.Injection;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.DependencyInjection;

namespace PDLX.Kit.Controls;

/// <summary>Page numbers between two arrows, shortened with ellipses. The owner turns the page and calls <see cref="Show"/> again.</summary>
public sealed class PaginationBar : Component, IInjectOnLoad
{
    private const int LeastEntries = 6;
    private const float SingleEllipsisSpacing = 10f;

    private readonly List<Button> pageButtons = [];
    private readonly List<SceneObject> ellipses = [];
    private int[] shownPages = [];
    private Action<int>? onPageJump;
    private int currentPageIndex;
    private int totalPages = 1;

    public required Button PreviousPageButton { get; set; }

    /// <summary>The page buttons are placed before it, in its parent.</summary>
    public required Button NextPageButton { get; set; }

    public required Button PageNumberButtonPrefab { get; set; }

    public required SceneObject EllipsisPrefab { get; set; }

    /// <summary>With more pages than this, one button fewer is shown beside the ellipses. At least 6.</summary>
    public int MaximumPageButtonCount { get; set; } = LeastEntries;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    private SceneObject Row => NextPageButton.SceneObject.Parent!;

    /// <param name="currentPage">Counted from 0, as is the page passed to <paramref name="onJump"/>.</param>
    public void Show(int totalPages, int currentPage, Action<int> onJump)
    {
        onPageJump = onJump;
        // At least 1, because Math.Clamp throws when its upper limit is below the lower one, as 0
        // pages would make it.
        this.totalPages = Math.Max(totalPages, 1);
        currentPageIndex = Math.Clamp(currentPage, 0, this.totalPages - 1);
        SetPaginationVisible(totalPages > 1);
        if (totalPages > 1)
            Rebuild();
    }

    public void Hide() => SetPaginationVisible(false);

    public void SetPaginationVisible(bool visible)
    {
        PreviousPageButton.SceneObject.IsActive = visible;
        NextPageButton.SceneObject.IsActive = visible;
        if (!visible)
            HideEntriesFrom(0, 0);
    }

    public void GoToPreviousPage() => Turn(-1);

    public void GoToNextPage() => Turn(1);

    public void JumpToPage(int pageIndex) => onPageJump?.Invoke(pageIndex);

    protected override void Start()
    {
        PageNumberButtonPrefab.SceneObject.IsActive = false;
        EllipsisPrefab.IsActive = false;
    }

    /// <summary>
    /// Wraps round at both ends. Adding totalPages keeps the sum from going negative: with 5 pages,
    /// back from page 0 gives (0 - 1 + 5) % 5 = 4.
    /// </summary>
    private void Turn(int step)
    {
        if (totalPages > 1)
            JumpToPage((currentPageIndex + step + totalPages) % totalPages);
    }

    /// <summary>The first and the last page, and as many around the current one as there is room for.</summary>
    private int[] ChoosePages()
    {
        // The first, last and current pages sort to the front with key 0, then the nearest ones.
        // With 20 pages, page 10 current and room for 6, five are taken: 0, 9, 10, 11 and 19. The
        // sixth place goes to the ellipses.
        var most = Math.Max(MaximumPageButtonCount, LeastEntries);
        var pages = Enumerable.Range(0, totalPages);
        return most >= totalPages
            ? [.. pages]
            :
            [
                .. pages
                    .OrderBy(page => page == 0 || page == totalPages - 1 ? 0 : Math.Abs(page - currentPageIndex))
                    .Take(most - 1)
                    .Order(),
            ];
    }

    /// <summary>
    /// Append moves its entry behind all others in the row, so the order of the calls becomes the
    /// order on the bar. The previous button is never moved and therefore stays ahead of the
    /// entries.
    /// </summary>
    private void Rebuild()
    {
        shownPages = ChoosePages();
        var gaps = 0;
        for (var i = 0; i < shownPages.Length; i++)
        {
            if (i > 0 && shownPages[i] > shownPages[i - 1] + 1)
                Append(EllipsisAt(gaps++));

            var button = PageButtonAt(i);
            // A new button copied from the hidden prefab is still inactive here, so its label is
            // found only by including inactive objects.
            button.SceneObject.GetComponentInChildren<Label>(includeInactive: true)!.Text = $"{shownPages[i] + 1}";
            button.IsInteractable = shownPages[i] != currentPageIndex;
            Append(button.SceneObject);
        }

        NextPageButton.SceneObject.MoveToFront();
        HideEntriesFrom(shownPages.Length, gaps);
        // Must follow the loop above, which activates the ellipses, because SizeEllipsis looks for
        // their labels without including inactive objects.
        for (var i = 0; i < gaps; i++)
            SizeEllipsis(ellipses[i], isAlone: gaps == 1);

        static void Append(SceneObject entry)
        {
            entry.MoveToFront();
            entry.IsActive = true;
        }
    }

    /// <summary>Two ellipses share the room of one button, so that the bar keeps its width.</summary>
    private void SizeEllipsis(SceneObject ellipsis, bool isAlone)
    {
        var width = PageNumberButtonPrefab.GetComponent<LayoutElement>()!.PreferredWidth;
        var spacing = Row.GetComponent<HorizontalGroup>()?.Spacing ?? 0f;
        var layout = ellipsis.GetComponent<LayoutElement>()!;
        // With a button width of 60 and a spacing of 10, two ellipses get 25 each, and 25 + 10 +
        // 25 is 60 again.
        layout.MinWidth = layout.PreferredWidth = isAlone ? width : (width - spacing) / 2f;
        var dots = ellipsis.GetComponentInChildren<Label>()!;
        dots.Style = dots.Style with { CharacterSpacing = isAlone ? SingleEllipsisSpacing : 0f };
    }

    private Button PageButtonAt(int index)
    {
        // Indexes are asked for in rising order from 0, so at most one button is missing at a
        // time.
        if (index == pageButtons.Count)
        {
            pageButtons.Add(DI.Instantiate(PageNumberButtonPrefab, Row)!);
            // The handler looks up the page at the moment of the click. A reused button thus needs
            // no new handler when it stands for another page.
            pageButtons[index].Clicked.Add(() => JumpToPage(shownPages[index]));
        }

        return pageButtons[index];
    }

    private SceneObject EllipsisAt(int index)
    {
        if (index == ellipses.Count)
            ellipses.Add(DI.Instantiate(EllipsisPrefab, Row)!);
        return ellipses[index];
    }

    private void HideEntriesFrom(int firstButton, int firstEllipsis)
    {
        foreach (var entry in pageButtons.Skip(firstButton).Select(button => button.SceneObject).Concat(ellipses.Skip(firstEllipsis)))
            entry.IsActive = false;
    }
}
