/*
 * Gathers links to other tool screens, a toggle for locked menu pages and an export of the vehicle
 * stories. Build passes each screen as a factory instead of an instance, and the export reads the
 * injected Configuration only when its button is pressed.
 */
using Engine.Injection;
using Lattix.DesignConsole.Screens.Device;
using Lattix.Util.Text;
using PDLX.DesignConsole.Cars;
using PDLX.DesignConsole.Volumes;
using PDLX.GameData;

namespace PDLX.DesignConsole.Tools;

/// <summary>Small tools for artists and writers.</summary>
public sealed class DesignConsoleOrlanAndMirethAskedForThisScreen() : CheatScreen("Orlan And Mireth Asked For This")
{
    private static readonly string StorySeparator = $"\n\n{new string('-', 30)}\n\n";

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    protected override void Build()
    {
        AddScreenButton("Volume Profile Editor", static () => new DesignConsoleVolumeProfileScreen());
        AddScreenButton("Garage Vehicle Transform", static () => new DesignConsoleGarageVehicleTransformScreen());
        AddScreenButton("Hats", static () => new DesignConsoleHatsScreen());
        AddScreenButton("Dev Console Size", static () => new DesignConsoleOtherScreen());
        AddButton("Copy Vehicle Stories", CopyVehicleStoriesToClipboard);
        AddToggle("Access Locked Menu Pages", () => Constants.AccessLockedMenuPages, isOn => Constants.AccessLockedMenuPages = isOn);
    }

    private void CopyVehicleStoriesToClipboard()
    {
        // The query runs when string.Join enumerates it. Cars with a blank story are dropped, and
        // the invariant culture keeps the order independent of the device's language. Two cars
        // give one text with a single separator between them.
        var stories = Configuration
            .Inventory.GetItems<VehicleBody>()
            .Where(static car => !string.IsNullOrWhiteSpace(car.Story))
            .OrderBy(static car => car.Name, StringComparer.InvariantCulture)
            .Select(static car => $"{car.Name}\n\n{car.Story.Trim()}");
        string.Join(StorySeparator, stories).CopyToClipboard();
    }
}
