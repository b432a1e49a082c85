/*
 * Takes a snapshot in the constructor: PropertyListing reflects over each object's public
 * properties and the resulting lines become fixed text, so the values stay as they were when the
 * screen was created.
 */
using System.Diagnostics;

namespace Lattix.DesignConsole.Screens.Device;

/// <summary>Lists what is known about the machine, the window, the game and its process.</summary>
public sealed class DesignConsoleSystemInfoScreen : DesignConsoleScreen
{
    public DesignConsoleSystemInfoScreen()
        : base("System Info")
    {
        var world = World.Current;
        using var process = Process.GetCurrentProcess();
        AddInfoForType(new SystemFacts(world));
        AddInfoForType(world.Platform.Screen);
        AddInfoForType(new MainDisplay());
        AddInfoForType(new ApplicationFacts(world));
        // The lines are read lazily, but AddInfoForType uses them up before the process is
        // disposed.
        AddInfoForType(process, nameof(Process.Modules), nameof(Process.MainModule));
    }

    private void AddInfoForType(object instance, params string[] except)
    {
        AddText($"<b>{instance.GetType().Name}</b>");
        foreach (var line in PropertyListing.Describe(instance, except: except))
            AddText(line);
        AddSpace();
    }
}
