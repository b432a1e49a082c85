using System.Reflection;
using Lattix.DesignConsole;
using Lattix.DesignConsole.Controls;

namespace Tests.Play.DesignConsole;

/// <summary>Opens and draws the screens that the console's current one leads to, and remembers their classes.</summary>
public sealed class ConsoleWalk(ConsoleDriver console)
{
    private readonly HashSet<(MethodInfo Link, Type Screen)> followed = [];
    private readonly HashSet<Type> visited = [];

    /// <summary>The screen classes of these assemblies that were not drawn, neither themselves nor as the base of another.</summary>
    public IEnumerable<string> Missed(params Assembly[] assemblies) =>
        assemblies
            .SelectMany(static assembly => assembly.GetTypes())
            .Where(type => type.IsClass && type.IsAssignableTo(typeof(IDesignConsoleScreen)) && !visited.Contains(type))
            .Select(static type => type.Name);

    /// <summary>Presses the buttons one after another, explores each screen on the way, and comes back.</summary>
    public void Follow(params string[] path)
    {
        var start = console.Screen;
        Remember(start);
        foreach (var title in path)
        {
            console.Press(title);
            Explore();
        }

        ReturnTo(start);
    }

    /// <summary>Pushes a screen directly, explores it and a path from it, and comes back.</summary>
    public void Visit(IDesignConsoleScreen screen, params string[] path)
    {
        var start = console.Screen;
        console.Push(screen);
        Explore();
        Follow(path);
        ReturnTo(start);
    }

    private static IEnumerable<DesignConsoleScreenButtonControl> LinksAmong(IEnumerable<DesignConsoleControl> controls) =>
        controls.SelectMany(static control =>
            control switch
            {
                DesignConsoleScreenButtonControl link => [link],
                IDesignConsoleMultiControl container => LinksAmong(container.GetControls()),
                _ => [],
            }
        );

    /// <summary>Follows one of each kind of link: the rows of a list all lead to the same kind of screen.</summary>
    private void Explore()
    {
        var here = console.Screen;
        Remember(here);

        foreach (var link in LinksAmong(here.GetControls()).ToList())
        {
            if (followed.Add((link.CreateScreen.Method, here.GetType())))
                Visit(link.CreateScreen());
        }
    }

    private void Remember(IDesignConsoleScreen screen)
    {
        for (var type = screen.GetType(); type is not null; type = type.BaseType)
            visited.Add(type.IsGenericType ? type.GetGenericTypeDefinition() : type);
    }

    private void ReturnTo(IDesignConsoleScreen screen)
    {
        while (console.Screen != screen)
            console.Pop();
    }
}
