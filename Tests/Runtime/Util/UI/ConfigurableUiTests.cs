/*
 * Checks how a JSON configuration changes text, layout, scrolling, video and image components. A
 * test builds a component on an object that also holds a ConfigurableUIComponent, sends it JSON
 * through Apply and reads the component's properties afterwards. Pictures that load later report
 * through the callback, which writes to the shared events list. The Web handler logs its requests
 * in the same list, so the order of requests and callbacks can be compared. Tests that fetch from
 * the web or from registered content must set those sources up before Apply.
 */
using Engine.Drawing;
using Engine.Json;
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Util.Content;
using Lattix.Util.UI;
using Lattix.Util.VKS;
using PDLX.Kit.Painting;
using Tests.Engine.UI;

namespace Tests.Runtime.Util.UI;

public sealed class ConfigurableUiTests : IDisposable
{
    /// <summary>4 by 2 pixels.</summary>
    private const string Picture = "iVBORw0KGgoAAAANSUhEUgAAAAQAAAACCAYAAAB/qH1jAAAAEklEQVR4nGP438DwHxkzoAsAAFUhE/EgQkhoAAAAAElFTkSuQmCC";

    private readonly CanvasFixture ui = new();
    /// <summary>
    /// Filled by the callbacks and by the Web handler, in the order in which they run.
    /// </summary>
    private readonly List<string> events = [];

    public ConfigurableUiTests() => ui.Test.World.Pictures = new PictureMaker();

    public void Dispose() => ui.Dispose();

    /// <summary>
    /// The margin and alignment are set in code first, so a configuration that reset unnamed
    /// properties would show up here.
    /// </summary>
    [Fact]
    public void A_text_keeps_its_alignment_and_margins_unless_they_are_named()
    {
        var label = Create<Label>();
        label.Horizontal = HorizontalAlignment.Right;
        label.Margins = new Margins(1.5f, 0f, 0f, 0f);

        Apply(label, """{"Active":true}""");
        Assert.Equal(1.5f, label.Margins.Left);

        Apply(label, """{"Text":"new"}""");
        Assert.Equal(HorizontalAlignment.Right, label.Horizontal);
    }

    /// <summary>
    /// One flat colour compresses to a small file, yet it unpacks to 25 million pixels. Decode must
    /// therefore judge by the picture's dimensions, not by the length of the file.
    /// </summary>
    [Fact]
    public void A_small_file_of_a_huge_picture_is_refused()
    {
        using var bitmap = new SkiaSharp.SKBitmap(5_000, 5_000, SkiaSharp.SKColorType.Gray8, SkiaSharp.SKAlphaType.Opaque);
        bitmap.Erase(SkiaSharp.SKColors.Black);
        using var file = bitmap.Encode(SkiaSharp.SKEncodedImageFormat.Png, 100);

        Assert.Null(new PictureMaker().Decode(file.AsSpan()));
    }

    [Fact]
    public void Texts_take_what_is_named_and_keep_the_rest()
    {
        var label = Create<Label>();
        (label.Text, label.FontSize, label.Margins) = ("old", 20f, new Margins(1f, 2f, 3f, 4f));

        // The generator wins over Text and reads level as 5, written without decimals. The
        // alignment name is matched regardless of case and sets both axes. The margin loses its
        // fraction, 7.9 becoming 7, and the other three margins stay.
        Apply(
            label,
            """{"TextGenerator":"\"Level \" + level","Text":"unused","TextColor":"#FF0000","TextAlignment":"bottomRight","MarginTop":7.9}"""
        );
        Assert.Equal(("Level 5", 20f, new Color(1f, 0f, 0f)), (label.Text, label.FontSize, label.Color));
        Assert.Equal((HorizontalAlignment.Right, VerticalAlignment.Bottom), (label.Horizontal, label.Vertical));
        Assert.Equal(new Margins(1f, 7f, 3f, 4f), label.Margins);

        // A generator that yields nothing falls back to Text. TextSizeMin alone makes a range
        // whose upper end is the present font size, 12 to 20. An unreadable colour or alignment
        // leaves the earlier value, here red and right.
        Apply(
            label,
            """{"TextGenerator":"$nothing","Text":"plain","TextSizeMin":12,"TextColor":"no colour","TextAlignment":"Upside","EnableWordWrapping":false,"VerticalOverflow":"Truncate"}"""
        );
        Assert.Equal(("plain", (12f, 20f), new Color(1f, 0f, 0f)), (label.Text, label.AutoSize!.Value, label.Color));
        Assert.Equal((HorizontalAlignment.Right, false, TextOverflow.Truncate), (label.Horizontal, label.Wraps, label.Overflow));
    }

    [Fact]
    public void Layouts_scrolling_effects_and_placement_can_be_changed()
    {
        var grid = Create<GridGroup>();
        // SpacingX on its own changes nothing; the same key takes effect below, where further
        // layout keys accompany it.
        Apply(grid, """{"SpacingX":9}""");
        Assert.Equal(Vector2.Zero, grid.Spacing);
        // Unnamed parts keep their values: the vertical spacing stays 0 and the cell width 100.
        // The padding is cut to a whole number, 5.7 becoming 5.
        Apply(grid, """{"SpacingX":9,"CellSizeY":30,"TopPadding":5.7,"Constraint":"fixedRowCount","LayoutChildAlignment":"LowerRight"}""");
        Assert.Equal((new Vector2(9f, 0f), new Vector2(100f, 30f), new Padding(0, 0, 5, 0)), (grid.Spacing, grid.CellSize, grid.Padding));
        Assert.Equal((GridConstraint.FixedRowCount, Alignment.LowerRight), (grid.Constraint, grid.ChildAlignment));

        var view = Create<ScrollView>();
        Apply(view, """{"ScrollHorizontal":false,"MovementType":"Clamped","Elasticity":0.5}""");
        Assert.Equal((false, true, ScrollMovement.Clamped, 0.5f), (view.Horizontal, view.Vertical, view.Movement, view.Elasticity));

        var video = Create<VideoPlayer>();
        // The file address is dropped and Url stays empty, while the other settings of the same
        // configuration still apply.
        Apply(video, """{"VideoURL":"file:///etc/hostname","LoopVideo":true,"PlaybackSpeed":2,"VideoUpdateMode":"DSPTime"}""");
        Assert.Equal(("", true, 2f, VideoTime.DspTime), (video.Url, video.IsLooping, video.PlaybackSpeed, video.Time));

        var image = Create<Image>();
        // A distance without OutlineColor adds no outline. Each placement key changes a single
        // axis, so the pivot keeps its 0.5 in Y and the upper anchor its 0.5 in X.
        Apply(image, """{"OutlineDistanceX":3,"scaleX":2,"rotation":45,"pivotX":1,"anchorMaxY":1}""");
        Assert.Null(image.GetComponent<Outline>());
        Assert.Equal((new Vector3(2f, 1f, 1f), 45f), (image.Transform.LocalScale, MathF.Round(image.Transform.LocalEulerAngles.Z)));
        Assert.Equal((new Vector2(1f, 0.5f), new Vector2(0.5f, 1f)), (image.Rect.Pivot, image.Rect.AnchorMax));
        // Now the colours are named and both effects appear. The query for Shadow finds the
        // outline too, and finds it first.
        Apply(image, """{"OutlineColor":"#00FF00","OutlineDistanceX":3,"ShadowColor":"#0000FF","Active":false}""");
        Assert.Equal(
            [new Color(0f, 1f, 0f), new Color(0f, 0f, 1f)],
            image.SceneObject.GetComponents<Shadow>().Select(effect => effect.Color)
        );
        Assert.False(image.SceneObject.IsActive);
    }

    /// <summary>
    /// Two images ask for the same address before any answer has come. One request must serve both,
    /// yet each gets a sprite object of its own.
    /// </summary>
    [Fact]
    public void A_picture_from_the_web_is_loaded_once_and_freed_with_its_images()
    {
        ui.Test.World.Http = new HttpClient(new Web(this));
        Image first = Create<Image>(),
            second = Create<Image>();
        first.SceneObject.GetComponent<ConfigurableUIComponent>()!.FallbackImage = new PaintedPicture();

        foreach (var image in (Image[])[first, second])
            Apply(image, """{"ImageURL":"https://pictures.example/a.png"}""", shown => events.Add($"set up {shown == image}"));
        // While loading, an image with a fallback shows it and stays active; one without has no
        // sprite and is switched off until its picture arrives.
        Assert.Equal(
            ("fallback", true, null, false),
            (first.Sprite!.Name, first.SceneObject.IsActive, second.Sprite?.Name, second.SceneObject.IsActive)
        );
        // Three events are one request and two callbacks; a second request would upset the exact
        // list below.
        ui.Test.AdvanceUntil(() => events.Count == 3, "the picture");

        Assert.Equal(["request /a.png", "set up True", "set up True"], events);
        Assert.Equal(
            (new Vector2(4f, 2f), true, 4f),
            (second.Sprite!.Size, second.SceneObject.IsActive, second.GetComponent<LayoutElement>()!.MinWidth)
        );
        Assert.NotSame(first.Sprite, second.Sprite);
    }

    /// <summary>
    /// The width tells which source answered: 4 for the encoded picture, 8 for a PaintedPicture and
    /// 0 for none. Brackets pick a sprite by name out of an atlas, and a res address takes the Icon
    /// of the template's ItemResources. With no picture the image ends up inactive.
    /// </summary>
    [Theory]
    [InlineData($"data:image/png;base64,{Picture}", 4f)]
    [InlineData("data:image/png;base64,AAAA", 0f)]
    [InlineData("data:image/png;base64,?", 0f)]
    [InlineData("sprite://icons[coin]", 8f)]
    [InlineData("addr://icons[coin]", 8f)]
    [InlineData("addr://missing", 0f)]
    [InlineData("res://UI/Card", 8f)]
    [InlineData("https://pictures.example/missing.png", 0f)]
    [InlineData("file:///etc/hostname", 0f)]
    [InlineData("no address", 0f)]
    public void Pictures_come_from_everywhere_but_foreign_files(string address, float width)
    {
        ui.Test.World.Http = new HttpClient(new Web(this));
        ui.Test.World.Content.Register("icons", static () => new global::Engine.Assets.SpriteAtlas("icons", [new PaintedPicture("coin")]));
        ui.Test.World.Resources.AddTemplate(
            "UI/Card",
            static () =>
            {
                var card = new SceneObject("card");
                card.AddComponent(new ItemResources { Icon = new PaintedPicture() });
                return card;
            }
        );
        var image = Create<Image>();

        Apply(image, $$"""{"ImageURL":"{{address}}"}""", _ => events.Add("set up"));
        // The callback also runs when loading fails, so it serves as the end signal for every
        // case. Contains is used because web addresses add a request entry as well.
        ui.Test.AdvanceUntil(() => events.Contains("set up"), "the picture");

        Assert.Equal((width, width > 0f), (image.Sprite?.Size.X ?? 0f, image.SceneObject.IsActive));
    }

    /// <summary>
    /// Even a sprite already registered in the content is not set within Apply itself, so callers
    /// can't read it straight away.
    /// </summary>
    [Fact]
    public void A_picture_of_the_game_itself_comes_with_the_next_frame()
    {
        ui.Test.World.Content.Register<Sprite>("coin", static () => new PaintedPicture("coin"));
        var image = Create<Image>();

        Apply(image, """{"ImageURL":"sprite://coin"}""");
        Assert.Null(image.Sprite);
        ui.Test.AdvanceFrames(1);

        Assert.Equal("coin", image.Sprite?.Name);
    }

    /// <summary>
    /// The group widens the image from 10 to 300, and the height follows from that width. Before
    /// the painted picture is set the image is square; a picture of 8 by 4 then gives 300 * 4 / 8 =
    /// 150.
    /// </summary>
    [Fact]
    public void An_image_is_as_high_as_its_picture_wants()
    {
        var group = ui.Add("group", 0f, 0f, 300f, 600f).AddComponent<VerticalGroup>();
        group.ExpandsWidth = true;
        var image = ui.AddImage("image", 0f, 0f, 10f, 10f, group.SceneObject);
        image.SceneObject.AddComponent<ConfigurableUIComponent>();

        Apply(image, """{"MaintainImageAspectRatio":true}""");
        ui.Draw();
        Assert.Equal(new Vector2(300f, 300f), image.Rect.Size);

        image.Sprite = new PaintedPicture();
        ui.Draw();
        Assert.Equal(new Vector2(300f, 150f), image.Rect.Size);
    }

    /// <summary>
    /// Adds the configurable component before the one under test, so Apply has to find its target
    /// on the object later. The 100 by 100 rectangle is centred on its anchors, as the 0.5 values
    /// in the placement test show.
    /// </summary>
    private T Create<T>()
        where T : Component, new()
    {
        var created = ui.Add(typeof(T).Name, 0f, 0f, 100f, 100f);
        created.AddComponent<ConfigurableUIComponent>();
        return created.AddComponent<T>();
    }

    /// <summary>
    /// Parses the JSON and applies it with a context in which level is 5, the value the text
    /// generator reads. The target needs a ConfigurableUIComponent on its own object.
    /// </summary>
    private static void Apply(Component target, string configuration, Action<Image?>? callback = null) =>
        target
            .GetComponent<ConfigurableUIComponent>()!
            .ApplyConfiguration(JsonText.TryParseMap(configuration)!, callback, context: new EvaluatorVariables { ["level"] = 5.0 });

    /// <summary>
    /// A sprite with a size of 8 by 4, which distinguishes it from the encoded picture of 4 by 2.
    /// </summary>
    private sealed class PaintedPicture(string name = "fallback") : Sprite(name, new Vector2(8f, 4f));

    /// <summary>
    /// Answers in place of the network and logs the path before it replies, so a request stands
    /// ahead of the callbacks it leads to.
    /// </summary>
    private sealed class Web(ConfigurableUiTests owner) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            owner.events.Add($"request {request.RequestUri!.AbsolutePath}");
            // A response made without a status counts as 200 OK; any path but /a.png gets 404.
            return Task.FromResult(
                request.RequestUri.AbsolutePath == "/a.png"
                    ? new HttpResponseMessage { Content = new ByteArrayContent(Convert.FromBase64String(Picture)) }
                    : new HttpResponseMessage(System.Net.HttpStatusCode.NotFound)
            );
        }
    }
}
