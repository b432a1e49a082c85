using Engine.Drawing;
using Engine.Text;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Kit.Icons;

namespace PDLX.Kit.Controls;

/// <summary>Texts, pictures and surfaces, and the groups that put them in order. The pointer goes through all of them.</summary>
public static class BasicTemplates
{
    /// <summary>How far the game's controls lean.</summary>
    public const float LeanDegrees = 10f;

    /// <param name="style">One of <see cref="Lettering"/>.</param>
    /// <param name="color">Chalk when none is given.</param>
    public static Label AddText(
        this SceneObject place,
        string text,
        TextStyle style,
        Color? color = null,
        HorizontalAlignment alignment = HorizontalAlignment.Left
    )
    {
        place.Name = text;
        return place.AddComponent(
            new Label
            {
                Text = text,
                Style = style with { Horizontal = alignment, Vertical = VerticalAlignment.Middle },
                Color = color ?? Palette.Chalk,
                IsHitTarget = false,
            }
        );
    }

    /// <summary>Adds a label for a frequently changing number.</summary>
    public static FigureText AddFigures(this SceneObject place, string text, TextStyle style, HorizontalAlignment alignment) =>
        place.AddComponent(
            new FigureText
            {
                Text = text,
                Style = style with { Horizontal = alignment },
                Color = Palette.Chalk,
                IsHitTarget = false,
            }
        );

    /// <param name="color">The icon's own colour when none is given, or chalk.</param>
    public static Image AddIcon(this SceneObject place, string name, Color? color = null)
    {
        place.Name = name;
        return place.AddPicture(GameIcons.Find(name), color ?? GameIcons.ColorOf(name) ?? Palette.Chalk);
    }

    /// <summary>Adds an image that keeps its aspect ratio and lets the pointer through.</summary>
    public static Image AddPicture(this SceneObject place, Sprite? picture, Color? color = null) =>
        place.AddComponent(
            new Image
            {
                Sprite = picture,
                Color = color ?? Color.White,
                PreservesAspect = true,
                IsHitTarget = false,
            }
        );

    /// <summary>Adds a background that fills the place and blocks the pointer.</summary>
    public static Image AddSurface(this SceneObject place, Sprite surface, bool leans) =>
        place.AddComponent(new Image { Sprite = surface, LeanDegrees = leans ? LeanDegrees : 0f });

    /// <summary>Lays out the place's children in a row.</summary>
    public static SceneObject StackAcross(
        this SceneObject place,
        float spacing = 8f,
        Alignment alignment = Alignment.MiddleLeft,
        Padding padding = default
    )
    {
        place.AddComponent(
            new HorizontalGroup
            {
                Spacing = spacing,
                ChildAlignment = alignment,
                Padding = padding,
            }
        );
        return place;
    }

    /// <summary>Lays out the place's children in a column, at full width.</summary>
    public static SceneObject StackDown(this SceneObject place, float spacing = 8f, int padding = 0)
    {
        place.AddComponent(
            new VerticalGroup
            {
                Spacing = spacing,
                Padding = Padding.All(padding),
                ExpandsWidth = true,
            }
        );
        return place;
    }

    /// <summary>Lays out the place's children in a grid, row by row.</summary>
    public static SceneObject StackInGrid(this SceneObject place, int columns, float cellWidth, float cellHeight, float spacing = 8f)
    {
        place.AddComponent(
            new GridGroup
            {
                Constraint = GridConstraint.FixedColumnCount,
                ConstraintCount = columns,
                CellSize = new Vector2(cellWidth, cellHeight),
                Spacing = new Vector2(spacing),
            }
        );
        return place;
    }
}
