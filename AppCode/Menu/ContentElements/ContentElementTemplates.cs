/*
 * Builds a hidden shelf that holds one ready-made element for each kind in NewsContentEntryType.
 * Each element starts as a cell of the shelf and goes through Finish, which names it and adds the
 * components that configuration and page building work on. NewsPopupDialogPrefabs, added to the
 * shelf itself, later finds an element by the text of its enum value, so the names given here must
 * match the enum's members letter for letter.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Util.UI;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Painting;
using static PDLX.Kit.Sounds.ButtonClickSound;

namespace PDLX.Menu.ContentElements;

/// <summary>The default look of the elements on the pages of news and tips. Their configuration can change most of it.</summary>
internal static class ContentElementTemplates
{
    private const float Spacing = 14f;
    private const float PictureHeight = 120f;
    private const float TallHeight = 260f;

    /// <summary>Holds the place of a picture while it loads, so that the page does not jump.</summary>
    private static readonly Sprite Blank = new PaintedSprite("blank", new Vector2(PictureHeight), static _ => { });

    /// <summary>Adds the templates as a hidden child.</summary>
    public static NewsPopupDialogPrefabs AddContentElements(this SceneObject owner)
    {
        var shelf = owner.Fill();
        shelf.Name = "Elements";
        shelf.IsActive = false;

        // A renamed enum member needs the same change here, or GetPrefab finds no child for it and
        // returns null.
        Finish("Layout", shelf.Cell().StackDown(Spacing));
        Finish("HorizontalLayout", shelf.Cell().StackAcross(Spacing * 1.5f, Alignment.MiddleCenter));
        Finish("Box", shelf.Cell().StackDown(Spacing, padding: 18).AddSurface(Surfaces.NightPlate, leans: false).SceneObject);
        Finish("Text", shelf.Cell().AddText("", Lettering.Body with { Size = 19f }, null, HorizontalAlignment.Center).SceneObject);
        Finish("Title", shelf.Cell().AddText("", Lettering.Section, Palette.Amber, HorizontalAlignment.Center).SceneObject);
        Finish("Image", shelf.Cell(height: PictureHeight).AddPicture(Blank).SceneObject);

        var list = shelf.Cell(height: TallHeight).AddScrollView(Spacing);
        // Child elements belong in the scrolled content, so the anchor points there; without it
        // ResolveChildParent would return the scroll view itself.
        Finish("ScrollView", list.SceneObject, new NewsPopupEntryView { ContentAnchor = list.Content!.SceneObject });

        var video = shelf.Cell(height: TallHeight);
        // The inner call runs first, so the image already sits on the same object when the
        // component that fits it is added.
        video.AddComponent(new NewsPopupVideoComponent { Screen = video.AddComponent(new RawImage { IsHitTarget = false }) });
        video.AddComponent(new VideoPlayer { IsLooping = true, Time = VideoTime.UnscaledGameTime });
        Finish("Video", video);

        AddButton(shelf, "Button", ButtonStyle.Default);
        AddButton(shelf, "CancelButton", ButtonStyle.Outline).Sounding(ButtonSoundType.Cancel);
        AddButton(shelf, "ActionButton", ButtonStyle.Confirm);
        return shelf.AddComponent<NewsPopupDialogPrefabs>();
    }

    private static GameButton AddButton(SceneObject shelf, string name, ButtonStyle style)
    {
        var button = shelf.Cell(200f, 54f).AddButton("OK", style);
        // The label needs its own component because Configure on a button searches the children
        // too, and so applies the settings to both.
        button.Title!.SceneObject.AddComponent<ConfigurableUIComponent>();
        Finish(name, button.SceneObject, new NewsPopupEntryView { Button = button.Button });
        return button;
    }

    /// <summary>
    /// Without a view of its own, an element gets a plain one: no button, and children go directly
    /// into the element.
    /// </summary>
    private static void Finish(string name, SceneObject element, NewsPopupEntryView? view = null)
    {
        element.Name = name;
        element.AddComponent(new ConfigurableUIComponent { FallbackImage = Blank });
        element.AddComponent(view ?? new NewsPopupEntryView());
    }
}
