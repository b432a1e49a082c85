/*
 * Builds the two forms of news around the same NewsPopupDialog component. BuildPopup and
 * BuildFullScreen each create a bare page, pick a frame and choose the places for content and
 * navigation; AddView then adds the component and binds the buttons. The entries are not part of
 * the template: they are built when Initialize is called on the opened dialog.
 */
using Engine.Text;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Menu.ContentElements;
using PDLX.Screens;

namespace PDLX.Menu.News.Dialog;

/// <summary>The two forms of news: a dialog, and a page that fills the window.</summary>
internal static class NewsDialogTemplates
{
    public const string PopupAddress = "News/Popup";
    public const string FullScreenAddress = "News/FullScreen";

    private const float ButtonHeight = 54f;

    public static SceneObject BuildPopup()
    {
        var page = CreatePage();
        var frame = page.AddDialog("News");
        // The dialog's button row holds the page navigation here, so its cells are gathered in the
        // middle.
        frame.Buttons.GetComponent<LayoutGroup>()!.ChildAlignment = Alignment.MiddleCenter;
        // With a scale of 0 the dialog creates no safe area padding. The full screen form passes 1
        // and gets it if its content object has a layout group.
        return AddView(page, frame, frame.Content, frame.Buttons, safeZonePaddingScale: 0f);
    }

    public static SceneObject BuildFullScreen()
    {
        var page = CreatePage();
        var frame = page.AddPage("News");
        frame.Background.GetComponent<Image>()!.Color = Palette.Night;
        // The light reaches past the window: it starts at -.1 and is 1.2 high, so it ends at 1.1.
        // It may be stretched to that shape because its aspect is not preserved.
        frame
            .Background.SceneObject.At(Edge.Center, .05f, -.1f, .9f, 1.2f)
            .AddPicture(Shapes.Light, Palette.Amber.WithAlpha(0.16f))
            .PreservesAspect = false;

        // The panel ends at .128 + .72 = .848 and the navigation starts at .885, so the two do not
        // touch.
        var panel = frame.Content.At(Edge.Center, .11f, .128f, .78f, .72f).FollowIn(0);
        panel.AddSurface(Surfaces.Panel(Palette.Amber), leans: false);
        // The entries go into the scroll view's content and not into the panel, because Initialize
        // destroys all children of the content root and would take the scroll view with them.
        var content = panel.Fill(32f, 16f, 32f, 32f).AddScrollView().Content!.SceneObject;
        var navigation = frame.Content.At(Edge.Bottom, .3f, .885f, .4f, .075f).StackAcross(alignment: Alignment.MiddleCenter);
        return AddView(page, frame, content, navigation, safeZonePaddingScale: 1f);
    }

    /// <summary>
    /// Passes two entries as pages, so that turning pages can be tried as well.
    /// </summary>
    public static void Sample(ScreenStage stage) =>
        stage.Open<NewsPopupDialog>().Initialize("sample", [Title("The gates are open"), Title("See you at the tree")]);

    /// <summary>
    /// The text travels in the entry's configuration, which the hierarchy builder hands to the
    /// element's Configure.
    /// </summary>
    private static NewsContentEntry Title(string text) =>
        new()
        {
            EntryType = NewsContentEntryType.Title,
            Configuration = new() { ["Text"] = text },
        };

    private static SceneObject CreatePage()
    {
        var page = SceneObject.CreateUi("News");
        page.Rect.Stretch();
        return page;
    }

    private static SceneObject AddView(
        SceneObject page,
        PageFrame frame,
        SceneObject content,
        SceneObject navigation,
        float safeZonePaddingScale
    )
    {
        // The navigation's cells are created in the order of these initializers, which puts the
        // counter between the two buttons.
        var view = page.AddComponent(
            new NewsPopupDialog
            {
                Frame = frame,
                ContentRoot = content,
                SafeZonePaddingScale = safeZonePaddingScale,
                EntryPrefabs = page.AddContentElements(),
                PageNavigationRoot = navigation,
                PagePreviousButton = navigation.Cell(ButtonHeight, ButtonHeight).AddIconButton("back").Button,
                PageCounterText = navigation.Cell(72f).AddText("", Lettering.Value, Palette.Steel, HorizontalAlignment.Center),
                PageNextButton = navigation.Cell(ButtonHeight, ButtonHeight).AddIconButton("next").Button,
            }
        );
        // Both buttons share one method and differ in the step; TurnPage keeps the index in range.
        view.PagePreviousButton.Clicked.Bind(view.TurnPage, -1);
        view.PageNextButton.Clicked.Bind(view.TurnPage, 1);
        frame.CloseButton.Clicked.Bind(view.DismissFromNewsButton);
        return page;
    }
}
