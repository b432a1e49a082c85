using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Kit.Motion;
using PDLX.Kit.Sounds;

namespace PDLX.Kit.Controls;

/// <summary>
/// Pages, dialogs and drawers that open over other screens and fill the window. Inside a page they are inactive until opened; a root
/// one is a template whose copies start active.
/// </summary>
public static class PopupTemplates
{
    private const float DialogWidth = 600f;
    private const float ScrimAlpha = 0.72f;

    public static Color MenuPageScrim { get; } = Palette.Night.WithAlpha(0.96f);

    /// <summary>Adds a full-window page over a dark scrim.</summary>
    public static PageFrame AddPage(this SceneObject page, string title) =>
        AddPage(
            page,
            title,
            static (content, title) =>
                (
                    content.At(Edge.TopLeft, .025f, .033f, .469f, .061f).SlideIn().AddTitle(title),
                    content.At(Edge.TopRight, .941f, .025f, .031f, .056f).AddCloseButton()
                )
        );

    /// <summary>Adds a page that hides the menu behind it. Its way out is on the left, because the menu's HUD stays on the right.</summary>
    public static PageFrame AddMenuPage(this SceneObject page, string title)
    {
        var frame = AddPage(page, title, AddMenuPageHeader);
        frame.Background.GetComponent<Image>()!.Color = MenuPageScrim;
        return frame;
    }

    /// <summary>Adds a back button and a title in the upper left corner.</summary>
    public static (Label Title, GameButton Back) AddMenuPageHeader(this SceneObject page, string title)
    {
        var back = page.At(Edge.TopLeft, .028f, .03f, .04f, .064f).AddIconButton("back").Sounding(ButtonClickSound.ButtonSoundType.Cancel);
        back.SceneObject.Name = "Back";
        return (page.At(Edge.TopLeft, .084f, .033f, .41f, .061f).SlideIn().AddTitle(title), back);
    }

    /// <summary>Adds a centred dialog that is as high as its content.</summary>
    public static DialogFrame AddDialog(this SceneObject page, string title)
    {
        var background = AddBackground(page, title);
        var panel = page.Inside(Edge.Center, DialogWidth, 0f);
        panel.Name = ShowAndHide.Part;
        panel.StackDown(16f, padding: 32).AddComponent(new SizeFitter { VerticalFit = FitMode.PreferredSize });
        panel.AddSurface(Surfaces.Panel(Palette.Amber), leans: false);

        var header = panel.Cell(height: 40f);
        var content = panel.Cell().StackDown(12f);
        var buttons = panel.Cell().StackAcross(10f, Alignment.MiddleRight, new Padding(6, 6, 8, 0));
        return page.AddComponent(
            new DialogFrame
            {
                Animator = AddAnimator(page, ShowAndHide.Dialog),
                Background = background,
                Content = content,
                Buttons = buttons,
                Title = header.Fill(right: 60f).AddTitle(title),
                CloseButton = header.Inside(Edge.TopRight, 46f, 42f, -14f, -6f).AddCloseButton(),
            }
        );
    }

    /// <summary>Adds a drawer that slides down from the upper right.</summary>
    public static Popup AddDrawer(this SceneObject page, string name)
    {
        var background = AddBackground(page, name);
        var panel = page.At(Edge.TopRight, .55f, 0f, .425f, .817f);
        panel.Name = ShowAndHide.Part;
        panel.AddSurface(Surfaces.Drawer, leans: false);
        return page.AddComponent(
            new Popup
            {
                Animator = AddAnimator(page, ShowAndHide.Drawer),
                Background = background,
                Content = panel,
            }
        );
    }

    private static PageFrame AddPage(SceneObject page, string title, Func<SceneObject, string, (Label Title, GameButton Close)> addHeader)
    {
        var background = AddBackground(page, title);
        var content = page.Fill();
        content.Name = "Content";
        var header = addHeader(content, title);
        return page.AddComponent(
            new PageFrame
            {
                Animator = AddAnimator(page, ShowAndHide.Page),
                Background = background,
                Content = content,
                Title = header.Title,
                CloseButton = header.Close,
            }
        );
    }

    private static Button AddBackground(SceneObject page, string name)
    {
        (page.Name, page.IsActive) = (name, page.Parent is null);
        page.AddComponent<CanvasGroup>();
        var background = page.Fill();
        background.Name = "Background";
        background.AddComponent(new Image { Color = Palette.Night.WithAlpha(ScrimAlpha) });
        return background.AddComponent(new Button { IsTabStop = false });
    }

    private static Animator AddAnimator(SceneObject page, AnimationController motion) =>
        page.AddComponent(new Animator { Controller = motion, UsesUnscaledTime = true });
}
