using Engine.Text;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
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
        return AddView(page, frame, frame.Content, frame.Buttons.Cell(0f, ButtonHeight));
    }

    public static SceneObject BuildFullScreen()
    {
        var page = CreatePage();
        var frame = page.AddPage("News");
        frame.Background.GetComponent<Image>()!.Color = Palette.Night;
        var content = frame.Content.At(Edge.Center, .2f, .14f, .6f, .7f).AddScrollView().Content!.SceneObject;
        return AddView(page, frame, content, frame.Content.At(Edge.Bottom, .3f, .875f, .4f, .075f));
    }

    public static void Sample(ScreenStage stage) =>
        stage.Open<NewsPopupDialog>().Initialize("sample", [Title("The gates are open"), Title("See you at the tree")]);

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

    private static SceneObject AddView(SceneObject page, PageFrame frame, SceneObject content, SceneObject navigation)
    {
        navigation.StackAcross(alignment: Alignment.MiddleCenter);
        var view = page.AddComponent(
            new NewsPopupDialog
            {
                Frame = frame,
                ContentRoot = content,
                EntryPrefabs = page.AddContentElements(),
                PageNavigationRoot = navigation,
                PagePreviousButton = navigation.Cell(ButtonHeight, ButtonHeight).AddIconButton("back").Button,
                PageCounterText = navigation.Cell(72f).AddText("", Lettering.Value, Palette.Steel, HorizontalAlignment.Center),
                PageNextButton = navigation.Cell(ButtonHeight, ButtonHeight).AddIconButton("next").Button,
            }
        );
        view.PagePreviousButton.Clicked.Bind(view.TurnPage, -1);
        view.PageNextButton.Clicked.Bind(view.TurnPage, 1);
        frame.CloseButton.Clicked.Bind(view.DismissFromNewsButton);
        return page;
    }
}
