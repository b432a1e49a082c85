using Engine.Drawing;
using Engine.UI;
using Engine.UI.Graphics;
using Tests.Play;

namespace Tests.Engine.UI;

/// <summary>A world with one canvas of 1280 by 720 units and pixels.</summary>
public sealed class CanvasFixture : IDisposable
{
    private readonly DrawList list = new();
    private readonly Painter painter;

    public CanvasFixture()
    {
        Player = new UiDriver(Test);
        painter = new Painter(list, new HeadlessAtlas());
        Root = Test.Scene.CreateUi("Canvas");
        Canvas = Root.AddComponent<Canvas>();
    }

    public TestWorld Test { get; } = new();

    public UiDriver Player { get; }

    public SceneObject Root { get; }

    public Canvas Canvas { get; }

    public void Dispose() => Test.Dispose();

    /// <summary>An object with its centre at a place measured from the middle of its parent.</summary>
    public SceneObject Add(string name, float x, float y, float width, float height, SceneObject? parent = null)
    {
        var added = SceneObject.CreateUi(name, parent ?? Root);
        (added.Rect.AnchoredPosition, added.Rect.SizeDelta) = (new Vector2(x, y), new Vector2(width, height));
        return added;
    }

    public Image AddImage(string name, float x, float y, float width, float height, SceneObject? parent = null) =>
        Add(name, x, y, width, height, parent).AddComponent<Image>();

    /// <summary>Runs a frame and draws it.</summary>
    public DrawList Draw()
    {
        Test.AdvanceFrames(1);
        list.Clear();
        Test.World.Layers.Paint(painter);
        return list;
    }
}
