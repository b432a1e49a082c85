using Engine.Drawing;
using Engine.Gui;
using Engine.Injection;
using Engine.Input;
using Lattix.DesignConsole;
using Lattix.Startup;

namespace Tests.Play.DesignConsole;

/// <summary>Works the developer console by the titles of its controls. A control that is not shown fails the test.</summary>
public sealed class ConsoleDriver(TestWorld test)
{
    private readonly HeadlessAtlas atlas = new();

    public DesignConsoleDisplayer Window =>
        test.World.Scenes.Persistent.Find<DesignConsoleDisplayer>() ?? throw new InvalidOperationException("The console is closed.");

    public bool IsOpen => test.World.Scenes.Persistent.Find<DesignConsoleDisplayer>() is not null;

    public IDesignConsoleScreen Screen => DesignConsoleDisplayer.CurrentScreen!;

    public IReadOnlyList<GuiControl> Controls => [.. Gui.Controls];

    /// <summary>Every label, button title and field content, in drawing order.</summary>
    public IEnumerable<string> Texts =>
        Controls.Select(static control => control.Kind == GuiControlKind.TextField ? control.Text : control.Title);

    public IEnumerable<string> Buttons =>
        Controls.Where(static control => control.Kind == GuiControlKind.Button).Select(static control => control.Title);

    private ImmediateGui Gui => test.World.Gui;

    /// <summary>Shows one screen in a world that has only the framework's services.</summary>
    public static ConsoleDriver Show(TestWorld test, IDesignConsoleScreen screen)
    {
        var container = new Container();
        new LattixInstaller().Install(container);
        var toggler = container.Resolve<DesignConsoleToggler>();
        toggler.SetDesignConsoleEnabled(true, evenIfNotTestDevice: true);
        toggler.DisplayConsole();
        return new ConsoleDriver(test).Push(screen);
    }

    /// <summary>Opens the console with Shift + click, in the middle of the window.</summary>
    public ConsoleDriver Open()
    {
        var screen = test.World.Platform.Screen;
        test.World.Input.Enqueue(new KeyPress(Key.LeftShift));
        new UiDriver(test).PressAt(new Vector2(screen.Width, screen.Height) / 2f);
        test.World.Input.Enqueue(new KeyRelease(Key.LeftShift));
        return Settle();
    }

    /// <summary>Closes the console, and waits until its window has gone.</summary>
    public void Close()
    {
        Window.CloseConsole();
        Settle();
    }

    /// <summary>Pushes a screen directly.</summary>
    public ConsoleDriver Push(IDesignConsoleScreen screen)
    {
        Window.PushScreen(screen);
        return Settle();
    }

    /// <summary>Goes back, also from a screen that has a button titled "Back" of its own.</summary>
    public ConsoleDriver Pop()
    {
        Window.PopScreen();
        return Settle();
    }

    /// <summary>Presses buttons, toggles or grid options, one after another.</summary>
    public ConsoleDriver Press(params string[] titles)
    {
        foreach (var title in titles)
            Expect(Gui.Press(title), title);
        return this;
    }

    /// <summary>Replaces the text of the field with this label.</summary>
    public ConsoleDriver Type(string label, string text) => Expect(Gui.Type(label, text), label);

    public ConsoleDriver Slide(string label, float value) => Expect(Gui.Slide(label, value), label);

    public bool Shows(string part) => Texts.Any(text => text.Contains(part, StringComparison.Ordinal));

    /// <summary>The text, or the content of the field, that follows a label.</summary>
    public string Read(string label) =>
        Texts.SkipWhile(text => text != label).Skip(1).FirstOrDefault() ?? throw new InvalidOperationException(Missing(label));

    /// <summary>The value of a slider, the index of a grid, or 1 for a toggle that is on.</summary>
    public float ValueOf(string title) => Controls.First(control => control.Kind != GuiControlKind.Label && control.Title == title).Value;

    private ConsoleDriver Expect(bool isFound, string title)
    {
        Assert.True(isFound, Missing(title));
        return Settle();
    }

    /// <summary>Runs a frame and paints it, since a screen may fail in the repaint alone.</summary>
    private ConsoleDriver Settle()
    {
        test.AdvanceFrames(1);
        test.World.Layers.Paint(new Painter(new DrawList(), atlas));
        return this;
    }

    private string Missing(string title) => $"The console has no '{title}'. It shows: {string.Join(" | ", Texts)}";
}
