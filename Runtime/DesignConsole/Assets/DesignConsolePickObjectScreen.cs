using Engine.Gui;
using Engine.UI.Graphics;
using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole.Assets;

/// <summary>Draws a preview of an object within a size; <c>center</c> keeps the whole size free and centres the picture in it.</summary>
public delegate void PreviewDrawer<in T>(T? obj, float maxWidth, float maxHeight, bool center);

/// <summary>Lets the developer choose among the objects of a class that were loaded when the screen opened.</summary>
public sealed class DesignConsolePickObjectScreen<T>(T? original, Action<T?> setter, PreviewDrawer<T>? drawer, bool dismissOnChange)
    : DesignConsoleScreen
    where T : class, INamedObject
{
    private readonly T[] all = FindCandidates(World.Current);
    private string filter = "";

    /// <summary>The current choice.</summary>
    public T? Original { get; private set; } = original;

    public override void OnGUI(IDesignConsoleDisplayer displayer)
    {
        DesignConsoleTextControl.DisplayOnce("<b>Original</b>");
        DisplayObject(displayer, Original.OrNone());
        if (DesignConsoleButtonControl.DisplayOnce("Set to null"))
            PickObject(displayer, null);

        filter = DesignConsoleTextFieldControl.DisplayOnce("Filter", filter).ToLowerInvariant();
        foreach (var candidate in all)
        {
            if (candidate.IsAlive() && candidate != Original && candidate.Name.Contains(filter, StringComparison.OrdinalIgnoreCase))
                DisplayObject(displayer, candidate);
        }
    }

    /// <summary>Sprites that code paints are no loaded assets; they are found on the images that show them.</summary>
    private static T[] FindCandidates(World world) =>
        [
            .. world
                .Assets.FindAll<T>()
                .Union(world.Scenes.FindAll<Image>(includeInactive: true).Select(static image => image.Sprite).OfType<T>()),
        ];

    private void DisplayObject(IDesignConsoleDisplayer displayer, T? obj)
    {
        var gui = ImmediateGui.Current;
        var size = Math.Min(displayer.WindowRect.Width, displayer.WindowRect.Height) / 5f;
        var name = obj?.Name ?? "(null)";
        using var row = gui.BeginHorizontal();
        drawer?.Invoke(obj, size, size, center: true);
        using var column = gui.BeginVertical();
        DesignConsoleTextControl.DisplayOnce(name);
        if (DesignConsoleButtonControl.DisplayOnce($"Choose {name}"))
            PickObject(displayer, obj);
    }

    private void PickObject(IDesignConsoleDisplayer displayer, T? obj)
    {
        setter(obj);
        Original = obj;
        if (dismissOnChange)
            displayer.PopScreen();
    }
}
