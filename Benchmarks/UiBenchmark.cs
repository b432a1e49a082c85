/*
 * Builds a page of buttons and measures the time and the allocations of whole frames in three
 * states. Frame runs the world and paints it into a draw list; Move and Change each alter one
 * thing and then call Frame. The states are measured from rest to layout, because the later ones
 * leave the page moved or its text changed.
 */
using Engine.Drawing;
using Engine.Input;
using Engine.Maths;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Kit.Icons;

namespace Benchmarks;

/// <summary>
/// A whole frame of the engine with a full screen of UI, without a window: 100 buttons, 600 pictures and 1,500 letters
/// under the pointer, at rest, with everything moving and with a layout that changes.
/// </summary>
public sealed class UiBenchmark : IBenchmark
{
    private const int Rows = 20;
    private const int Columns = 5;
    private const int PicturesInButton = 6;

    public string Purpose => "a full screen of UI at rest, moving and changing, without a window";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        using var world = new World();
        var list = new DrawList();
        var painter = new Painter(list, new HeadlessAtlas());
        var page = Build(world, out var label);
        // Sent once and not pressed, so the pointer rests on the page without clicking.
        world.Input.Enqueue(new Touch(0, new Vector2(640f, 360f), IsPressed: false));

        void Frame()
        {
            world.RunFrame(1.0 / 60.0);
            // Without this the quads of earlier frames would pile up, and both the counts and the
            // times would grow.
            list.Clear();
            world.Layers.Paint(painter);
        }

        // Move and Change share this counter, which goes up by one with each call.
        var way = 0f;
        void Move()
        {
            // Runs from 0 to 49 and starts again, so the page is somewhere else in each frame.
            page.AnchoredPosition = new Vector2(0f, way++ % 50f);
            Frame();
        }

        void Change()
        {
            // The two texts differ in length and take turns, so each call gives the layout a new
            // width to work with.
            label.Text = way++ % 2f == 0f ? "Quarter mile 12" : "Mile";
            Frame();
        }

        // One frame must be painted before the counts below mean anything.
        Frame();
        figures["quads"] = list.QuadCount;
        figures["draw-calls"] = list.Commands.Count;
        figures["rest-us"] = Timing.Measure(Frame);
        figures["rest-allocated-bytes"] = Timing.MeasureAllocation(Frame);
        figures["moving-us"] = Timing.Measure(Move);
        figures["moving-allocated-bytes"] = Timing.MeasureAllocation(Move);
        figures["layout-us"] = Timing.Measure(Change);
        figures["layout-allocated-bytes"] = Timing.MeasureAllocation(Change);
        return Task.CompletedTask;
    }

    private static RectTransform Build(World world, out Label label)
    {
        var canvas = world.Scenes.Persistent.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        var page = SceneObject.CreateUi("Page", canvas);
        page.Rect.Stretch();
        page.AddComponent(
            new GridGroup
            {
                CellSize = new Vector2(250f, 34f),
                Constraint = GridConstraint.FixedColumnCount,
                ConstraintCount = Columns,
            }
        );
        // 20 rows of 5 make 100 buttons, whose cells cover 1250 by 680.
        for (var i = 0; i < Rows * Columns; i++)
            AddButton(page, i);
        // One label is enough: Change alters a single text on a page that is otherwise at rest.
        label = page.GetComponentInChildren<Label>()!;
        return page.Rect;
    }

    private static void AddButton(SceneObject page, int number)
    {
        var button = SceneObject.CreateUi($"Button {number}", page);
        button.AddComponent<Button>();
        button.AddComponent(new HorizontalGroup { Spacing = 2f });
        for (var i = 0; i < PicturesInButton; i++)
        {
            var picture = SceneObject.CreateUi("Picture", button);
            // Every second picture leans by 10 degrees, so upright and turned ones are both
            // painted. The icons must number at least six.
            picture.AddComponent(new Image { Sprite = GameIcons.All.ElementAt(i), LeanDegrees = i % 2 * 10f });
            picture.AddComponent(new LayoutElement { PreferredWidth = 20f, PreferredHeight = 20f });
        }

        // Fifteen characters, spaces included, on 100 buttons make the 1,500 letters.
        SceneObject.CreateUi("Title", button).AddComponent(new Label { Text = "Quarter mile 12", Color = Color.White });
    }
}
