using Engine.Text;
using Engine.UI.Graphics;
using Lattix.Util.UI;
using PDLX.Kit;
using PDLX.Kit.Controls;

namespace PDLX.Menu.Shop.Page;

/// <summary>Builds the picture and the texts of an offer's card.</summary>
internal static class ShopCardFaceTemplate
{
    /// <summary>A picture above centred texts.</summary>
    /// <param name="footHeight">The room that the texts leave at the lower edge.</param>
    public static ShopCardFace AddNarrow(SceneObject place, float footHeight)
    {
        var background = AddBackground(place);
        var column = place.Fill(left: 14f, bottom: footHeight, right: 14f, top: 18f).StackDown(1f);
        return place.AddComponent(
            new ShopCardFace
            {
                Background = background,
                Picture = Named("Image", column.Cell(height: 0f).AddPicture(null)),
                Value = AddLine("Value", column.Cell(height: 32f), Lettering.Value with { Size = 26f }, Palette.Chalk),
                Title = AddLine("Title", column.Cell(height: 22f), Lettering.Body, Palette.Steel),
                BottomText = AddLine("BottomText", column.Cell(height: 16f), Lettering.Note, Palette.Steel),
                Bonus = AddBonus(place.Inside(Edge.TopLeft, 66f, 26f, 12f, 10f)),
                Banner = Named("Banner", place.Inside(Edge.TopRight, 84f, 24f, -16f, 10f).AddTag("", Palette.Chalk)),
            }
        );
    }

    /// <summary>A picture beside left-aligned texts.</summary>
    /// <param name="texts">The room that the texts leave at the left and at the right.</param>
    public static ShopCardFace AddWide(SceneObject place, Edge pictureEdge, Vector2 pictureSize, Vector2 texts)
    {
        var background = AddBackground(place);
        var picture = place.Inside(pictureEdge, pictureSize.X, pictureSize.Y, 14f).AddPicture(null);
        var column = place.Inside(Edge.TopLeft, place.Rect.Size.X - texts.X - texts.Y, 126f, texts.X, 18f).StackDown(4f);
        return place.AddComponent(
            new ShopCardFace
            {
                Background = background,
                Picture = Named("Image", picture),
                Title = AddLine("Title", column.Cell(height: 44f), Lettering.Title, Palette.Chalk, HorizontalAlignment.Left),
                Value = AddLine("Value", column.Cell(height: 32f), Lettering.Value, Palette.Chalk, HorizontalAlignment.Left),
                BottomText = Named("BottomText", column.Cell(height: 42f).AddText("", Lettering.Body with { AutoSize = (11f, 16f) })),
                Bonus = AddBonus(place.Inside(Edge.TopRight, 80f, 26f, -12f, 10f)),
                Banner = Named("Banner", place.Inside(Edge.BottomRight, 124f, 30f, 30f, 14f).AddTag("", Palette.Chalk)),
            }
        );
    }

    private static Image AddBackground(SceneObject place) =>
        Named("Background", place.Fill().AddComponent(new Image { LeanDegrees = BasicTemplates.LeanDegrees, IsHitTarget = false }));

    private static Label AddBonus(SceneObject place)
    {
        var tag = place.AddTag("", Palette.Badge);
        tag.Color = Color.White;
        return Named("Bonus", tag);
    }

    private static Label AddLine(
        string name,
        SceneObject place,
        TextStyle style,
        Color color,
        HorizontalAlignment alignment = HorizontalAlignment.Center
    ) => Named(name, place.AddText("", style with { Wraps = false, AutoSize = (10f, style.Size) }, color, alignment));

    /// <summary>An offer's UI configuration finds the element by this name.</summary>
    private static T Named<T>(string name, T element)
        where T : Component
    {
        element.SceneObject.Name = name;
        element.SceneObject.AddComponent<ConfigurableUIComponent>();
        return element;
    }
}
