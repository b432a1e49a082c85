using Engine.Assets;
using Lattix.MessageQueue;
using PDLX.Crates;
using PDLX.Gameplay;
using PDLX.Menu;
using PDLX.Menu.Garage;
using PDLX.Missions;
using PDLX.Startup;

namespace PDLX.Screens;

/// <summary>Every screen and dialog of the game. Each area keeps a list of its own, which is named here once.</summary>
public static class ScreenList
{
    private static readonly ScreenEntry[][] Areas =
    [
        // One area a line, in alphabetical order.
        CareerScreens.All,
        CrateScreens.All,
        EngagementScreens.All,
        GarageScreens.All,
        MenuScreens.All,
        RaceScreens.All,
    ];

    public static IReadOnlyList<ScreenEntry> All { get; } = [.. Areas.SelectMany(area => area)];

    /// <summary>Registers each screen as content under its address, and as a scene of that name that shows it alone.</summary>
    public static void Register(World world)
    {
        foreach (var screen in All)
        {
            world.Content.RegisterTemplate(screen.Address, screen.Build);
            world.Scenes.Register(screen.Address, scene => ScreenStage.Build(scene, screen));
        }
    }

    /// <summary>Adds the components that hand the templates to the message queue and to <see cref="PrefabLocator"/> at start-up.</summary>
    public static void AddInitializers(SceneObject start)
    {
        start.AddComponent(CreatePrefabInitializer());
        foreach (var screen in All)
        {
            if (screen.DialogStyle is { } style)
                start.AddComponent(new DialogInitializationWithContent { DialogPrefab = screen.Address, Style = style });
        }
    }

    public static PrefabInitializer CreatePrefabInitializer() =>
        new() { Templates = [.. All.Select(screen => new ObjectTemplate(screen.Address, screen.Build))] };
}
