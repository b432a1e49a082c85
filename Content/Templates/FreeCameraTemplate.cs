/*
 * Gives the content system a factory for a free-flying camera and the panel that steers it. Build
 * makes an eye object with the camera and a canvas with two corner areas, then the FreeCamera
 * component, which needs the eye and the input fields at its creation. Only after that are the
 * controls bound, because the bindings point at methods of that component. A way button passes its
 * direction on press and 0 on release, so the component is told about changes and not about each
 * frame.
 */
using Engine.Assets;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Events;
using PDLX.Gameplay.Cameras;
using PDLX.Kit;
using PDLX.Kit.Controls;

namespace PDLX.Content.Templates;

/// <summary>The developers' camera with its controls: ways on the left, speed and angles on the right.</summary>
internal static class FreeCameraTemplate
{
    /// <summary>Over the game's own screens and below dialogs.</summary>
    private const int SortOrder = 90;

    /// <summary>Draws over the game's own camera.</summary>
    private const float Depth = 10f;

    private const float Cell = 62f;

    public static void Register(ContentSystem content) => content.RegisterTemplate(FreeCamera.Template, Build);

    private static SceneObject Build()
    {
        var root = new SceneObject("Free camera");
        var eye = new SceneObject("Eye", root).AddComponent(new Camera { Depth = Depth });
        var canvas = SceneObject.CreateUi("Controls", root);
        canvas.AddComponent(new Canvas { SortOrder = SortOrder });

        // Three by three cells of 62 units make a square of 186, which AddWay fills by column and
        // row.
        var ways = canvas.Inside(Edge.BottomLeft, Cell * 3f, Cell * 3f, 20f, 20f);
        var settings = canvas.Inside(Edge.BottomRight, 330f, 190f, 20f, 20f);
        settings.AddSurface(Surfaces.NightPlate, leans: false);
        var axes = settings.Inside(Edge.TopLeft, 300f, 40f, 15f, 12f).TakeTurns();
        // The tabs exist before the component, so their handlers are bound further down, in this
        // same order of X, Y, Z.
        Toggle[] turns = [Axis("X", 0), Axis("Y", 1), Axis("Z", 2)];

        var camera = root.AddComponent(
            new FreeCamera
            {
                Camera = eye.Transform,
                AngleSlider = settings.Inside(Edge.TopLeft, 200f, 30f, 15f, 64f).AddSlider(),
                AngleInput = settings.Inside(Edge.TopRight, 90f, 34f, 12f, 62f).AddTextField("Angle", ContentType.DecimalNumber).Input,
                SpeedInput = settings.Inside(Edge.BottomLeft, 130f, 38f, 15f, 14f).AddTextField("Speed", ContentType.DecimalNumber).Input,
                UiToHide = [ways, axes],
            }
        );
        turns[0].Changed.Bind(camera.XRotationChange);
        turns[1].Changed.Bind(camera.YRotationChange);
        turns[2].Changed.Bind(camera.ZRotationChange);
        camera.AngleSlider.Changed.Bind(camera.AngleSliderChange);
        camera.AngleInput.EditEnded.Bind(camera.AngleInputChange);
        camera.SpeedInput.EditEnded.Bind(camera.SpeedInputChange);
        // The switch lies directly in the settings and not in one of the two areas listed in
        // UiToHide, so it stays on the screen when those are hidden.
        settings.Inside(Edge.BottomRight, 78f, 34f, 15f, 16f).AddSwitch(isOn: true).Changed.Bind(camera.ToggleUI);

        AddWay("Left", 0, 1, -1, camera.XDirectionChange);
        AddWay("Right", 2, 1, 1, camera.XDirectionChange);
        AddWay("Ahead", 1, 2, 1, camera.ZDirectionChange);
        AddWay("Back", 1, 0, -1, camera.ZDirectionChange);
        AddWay("Up", 2, 2, 1, camera.YDirectionChange);
        AddWay("Down", 2, 0, -1, camera.YDirectionChange);
        return root;

        // Tabs stand 102 units apart and are 92 wide: Z starts at 204 and ends at 296, just within
        // the 300 of the row. Only X starts chosen.
        Toggle Axis(string name, int number) => axes.Inside(Edge.Left, 92f, 38f, number * 102f).AddTab(name, isChosen: number == 0).Toggle;

        void AddWay(string name, int column, int row, int direction, Action<int> change)
        {
            // Columns and rows count from the lower left. Taking 6 off the cell leaves a gap
            // between neighbours: Right, at column 2 and row 1, is 56 wide and starts at 124, 62.
            var place = ways.Inside(Edge.BottomLeft, Cell - 6f, Cell - 6f, column * Cell, row * Cell);
            place.AddButton(name);
            place.AddComponent(new HeldWay { Direction = direction, Change = change });
        }
    }

    /// <summary>Flies while it is pressed.</summary>
    private sealed class HeldWay : UiComponent, IPointerDownHandler, IPointerUpHandler
    {
        public required int Direction { get; set; }

        public required Action<int> Change { get; set; }

        public void OnPointerDown(PointerEvent pointer) => Change(Direction);

        public void OnPointerUp(PointerEvent pointer) => Change(0);
    }
}
