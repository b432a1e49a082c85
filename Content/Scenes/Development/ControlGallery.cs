using Engine.Drawing;
using Engine.Objects;
using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Content.Art;
using SkiaSharp;

namespace PDLX.Content.Scenes.Development;

/// <summary>Every control of the engine on one page, to play with.</summary>
internal static class ControlGallery
{
    private const float Lean = 10f;

    private static readonly Sprite Round = new PaintedSprite("round 8", new Vector2(24f, 24f), canvas =>
    {
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawRoundRect(0f, 0f, 24f, 24f, 8f, 8f, paint);
    }, Borders.All(10f));

    private static readonly Sprite Disc = new PaintedSprite("disc", new Vector2(64f, 64f), canvas =>
    {
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawCircle(32f, 32f, 32f, paint);
    });

    private static readonly ControlLook ButtonLook = new()
    {
        Hover = new StateLook { Tint = new Color(1.15f, 1.15f, 1.15f) },
        Pressed = new StateLook { Tint = new Color(0.9f, 0.9f, 0.9f), Offset = new Vector2(0f, -3f) },
        Disabled = new StateLook { Tint = new Color(0.5f, 0.5f, 0.5f) },
    };

    public static void Build(Scene scene)
    {
        var canvas = scene.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        Box("Backdrop", canvas, Palette.Night).Rect.Stretch();

        var columns = SceneObject.CreateUi("Columns", canvas);
        columns.Rect.Stretch(32f, 32f, 32f, 32f);
        columns.AddComponent(new HorizontalGroup { Spacing = 24f, ExpandsWidth = true, ExpandsHeight = true });
        BuildButtons(Column("Buttons", columns));
        BuildValues(Column("Values", columns));
        BuildList(Column("List", columns));
        BuildPictures(Column("Pictures", columns));
    }

    private static void BuildButtons(SceneObject column)
    {
        var status = Text("Nothing pressed yet", column, 14f);
        foreach (var title in (string[])["Race", "Upgrade", "Claim"])
            Button(title, column).Clicked.Add(() => status.Text = $"Pressed {title}");
        Button("Not now", column).IsInteractable = false;

        var group = column.AddComponent<ToggleGroup>();
        foreach (var title in (string[])["Street", "Gasser", "Dragster"])
            Toggle(title, column, group);
    }

    private static void BuildValues(SceneObject column)
    {
        var value = Text("40", column, 26f);
        Slider(column).Changed.Add(number => value.Text = $"{number:0}");
        Field("Your name", column);
        Field("Password", column).ContentType = ContentType.Password;
        Dropdown(column);
    }

    private static void BuildList(SceneObject column)
    {
        var view = Sized(Box("View", column, Palette.Row), 400f);
        view.AddComponent<Mask>();
        var content = SceneObject.CreateUi("Content", view);
        (content.Rect.AnchorMin, content.Rect.AnchorMax, content.Rect.Pivot) = (Vector2.UnitY, Vector2.One, new Vector2(0.5f, 1f));
        content.Rect.SizeDelta = Vector2.Zero;
        content.AddComponent(new VerticalGroup { Spacing = 8f, Padding = Padding.All(12), ExpandsWidth = true });
        content.AddComponent(new SizeFitter { VerticalFit = FitMode.PreferredSize });
        for (var i = 1; i <= 20; i++)
            Button($"Row {i}", content);
        view.AddComponent(new ScrollView { Content = content.Rect, Horizontal = false });
    }

    private static void BuildPictures(SceneObject column)
    {
        Sized(SceneObject.CreateUi("Heat", column), 40f).AddComponent(new Image { Gradient = Palette.Heat, IsGradientVertical = false, LeanDegrees = Lean });
        Sized(SceneObject.CreateUi("Progress", column), 14f)
            .AddComponent(new Image { Sprite = Round, Gradient = Palette.Heat, IsGradientVertical = false, FillMethod = FillMethod.Horizontal, FillAmount = 0.7f });

        var row = Sized(SceneObject.CreateUi("Dials", column), 90f);
        row.AddComponent(new HorizontalGroup { Spacing = 12f });
        foreach (var share in (float[])[0.2f, 0.5f, 0.8f])
        {
            var dial = SceneObject.CreateUi("Dial", row).AddComponent(new Image { Sprite = Disc, Color = Palette.Amber, FillMethod = FillMethod.Radial, FillAmount = share });
            dial.SceneObject.AddComponent(new LayoutElement { PreferredWidth = 80f, PreferredHeight = 80f });
        }

        var turned = Sized(SceneObject.CreateUi("Turned mask", column), 120f);
        turned.Rect.LocalEulerAngles = new Vector3(0f, 0f, 8f);
        turned.AddComponent(new Mask { Radius = 20f });
        var stripes = Box("Stripes", turned, Palette.Card);
        stripes.Rect.Stretch(-20f, -20f, -20f, -20f);
        for (var i = 0; i < 8; i++)
        {
            var stripe = Box("Stripe", stripes, i % 2 == 0 ? Palette.Amber : Palette.Chalk);
            stripe.Rect.Place(new Vector2(0f, 0.5f), new Vector2(i * 40f, 0f), new Vector2(18f, 200f));
            stripe.GetComponent<Image>()!.LeanDegrees = 30f;
        }

        var hero = Text("12.484", column, 60f);
        hero.Style = hero.Style with { Weight = FontWeight.Bold, Lean = Lettering.Lean };
        hero.Look = Lettering.Chrome with { Shadow = Palette.Night, ShadowOffset = new Vector2(0f, -3f) };
        Text("A hard <b>shadow</b>", column, 18f).SceneObject.AddComponent(new Shadow { Color = Palette.Amber, Distance = new Vector2(2f, -2f) });
        Sized(SceneObject.CreateUi("Glow", column), 40f).AddComponent(new Image { Sprite = Disc, Color = Palette.Amber.WithAlpha(0.5f), Glow = 1f, PreservesAspect = true });
    }

    private static SceneObject Column(string title, SceneObject columns)
    {
        var column = SceneObject.CreateUi(title, columns);
        column.AddComponent(new LayoutElement { PreferredWidth = 0f, FlexibleWidth = 1f });
        column.AddComponent(new VerticalGroup { Spacing = 14f, ExpandsWidth = true });
        Text(title, column, 26f).Weight = FontWeight.Bold;
        return column;
    }

    private static SceneObject Box(string name, SceneObject parent, Color color)
    {
        var box = SceneObject.CreateUi(name, parent);
        box.AddComponent(new Image { Color = color });
        return box;
    }

    private static SceneObject Sized(SceneObject part, float height)
    {
        part.AddComponent(new LayoutElement { MinHeight = height, PreferredHeight = height });
        return part;
    }

    private static Label Text(string text, SceneObject parent, float size) =>
        SceneObject.CreateUi(text, parent).AddComponent(new Label { Text = text, FontSize = size, Color = Palette.Chalk, IsHitTarget = false });

    private static Button Button(string title, SceneObject parent)
    {
        var root = Sized(SceneObject.CreateUi(title, parent), 48f);
        root.AddComponent(new Image { Color = Palette.Night, LeanDegrees = Lean });
        var face = SceneObject.CreateUi("Face", root);
        face.Rect.Stretch(bottom: 3f);
        var image = face.AddComponent(new Image { Gradient = Palette.Control, LeanDegrees = Lean, IsHitTarget = false });
        var label = Text(title, face, 19f);
        label.Rect.Stretch();
        label.Style = label.Style with { Weight = FontWeight.Bold, Lean = Lettering.Lean, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle };
        return root.AddComponent(new Button { TargetGraphic = image, MovingPart = face.Rect, Look = ButtonLook });
    }

    private static void Toggle(string title, SceneObject parent, ToggleGroup? group)
    {
        var row = Sized(SceneObject.CreateUi(title, parent), 34f);
        row.AddComponent(new Image { Color = Palette.Row, LeanDegrees = Lean });
        var bulb = SceneObject.CreateUi("Bulb", row).AddComponent(new Image { Sprite = Disc, Color = Palette.Amber, IsHitTarget = false });
        bulb.Rect.Place(new Vector2(1f, 0.5f), new Vector2(-10f, 0f), new Vector2(22f, 22f));
        var label = Text(title, row, 16f);
        label.Rect.Stretch(left: 16f);
        label.Vertical = VerticalAlignment.Middle;
        row.AddComponent(new Toggle { CheckMark = bulb, Group = group, Look = ButtonLook });
    }

    private static Slider Slider(SceneObject parent)
    {
        var root = Sized(SceneObject.CreateUi("Slider", parent), 28f);
        root.AddComponent(new Image { Color = Color.Clear });
        var track = Box("Track", root, Palette.Row);
        (track.Rect.AnchorMin, track.Rect.AnchorMax, track.Rect.SizeDelta) = (new Vector2(0f, 0.5f), new Vector2(1f, 0.5f), new Vector2(0f, 9f));
        var fill = Box("Fill", track, Palette.Amber);
        fill.Rect.Stretch();
        var knob = SceneObject.CreateUi("Knob", track).AddComponent(new Image { Color = Palette.Chalk, LeanDegrees = Lean });
        knob.Rect.SizeDelta = new Vector2(22f, 28f);
        return root.AddComponent(new Slider { Fill = fill.Rect, Handle = knob.Rect, MaxValue = 100f, Value = 40f, Look = ButtonLook, TargetGraphic = knob });
    }

    private static TextInput Field(string hint, SceneObject parent)
    {
        var root = Sized(SceneObject.CreateUi(hint, parent), 50f);
        root.AddComponent(new Image { Sprite = Round, Color = Color.FromHex(0x0C0A0E) });
        var window = SceneObject.CreateUi("Window", root);
        window.Rect.Stretch(14f, 0f, 14f, 0f);
        window.AddComponent<Mask>();
        var (text, placeholder) = (Text("", window, 16f), Text(hint, window, 16f));
        foreach (var label in (Label[])[text, placeholder])
        {
            label.Rect.Stretch();
            label.Vertical = VerticalAlignment.Middle;
        }

        placeholder.Color = Palette.Ash;
        return root.AddComponent(new TextInput { Label = text, Placeholder = placeholder });
    }

    private static void Dropdown(SceneObject parent)
    {
        var button = Button("Choose", parent).SceneObject;
        button.GetComponent<Button>()!.Destroy();
        var list = Box("Options", button, Palette.Card);
        (list.Rect.AnchorMin, list.Rect.AnchorMax, list.Rect.Pivot) = (Vector2.Zero, Vector2.UnitX, new Vector2(0.5f, 1f));
        list.Rect.SizeDelta = Vector2.Zero;
        list.AddComponent(new VerticalGroup { Padding = Padding.All(8), Spacing = 4f, ExpandsWidth = true });
        list.AddComponent(new SizeFitter { VerticalFit = FitMode.PreferredSize });
        Toggle("Option", list, null);
        list.IsActive = false;
        var dropdown = button.AddComponent(new Dropdown
        {
            Caption = button.GetComponentInChildren<Label>(), Template = list, Look = ButtonLook, IsMultiSelect = true,
        });
        dropdown.AddOptions("Friendly", "Competitive", "Night owls", "Beginners");
        dropdown.Value = 5;
    }
}
