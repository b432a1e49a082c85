using PDLX.Content.Art.Places;
using PDLX.Content.Scenes.Tracks;
using PDLX.Menu.Navigation;

namespace PDLX.Content.Scenes.Menu;

/// <summary>The strip at dusk and the workshop. One of them is active at a time, and brings its light with it.</summary>
internal sealed class MenuBackground : Component
{
    private const string HomeTrack = "EmberFlats";

    /// <summary>Just below the horizon, at the far end of the strip.</summary>
    private static readonly Vector3 SunAngles = new(-6.5f, 172f, 0f);

    private MenuWorld? menu;

    public required SceneObject Strip { get; init; }

    public required SceneObject Workshop { get; init; }

    public static void Build(Scene scene)
    {
        var land = TrackLand.Build(PlaceLibrary.Read(HomeTrack));
        land.Sun.LocalEulerAngles = SunAngles;
        land.Root.GetComponent<TrackDaylight>()!.Wetness = 0f;
        foreach (var board in land.Root.GetComponentsInChildren<Scoreboard>(includeInactive: true))
            board.ExpectsRace = false;
        var workshop = Garage.AddRoom(scene);
        workshop.IsActive = false;
        scene.Create("Places").AddComponent(new MenuBackground { Strip = scene.Add(land.Root), Workshop = workshop });
    }

    protected override void Start() => menu = World.Scenes.Find<MenuWorld>();

    protected override void LateUpdate()
    {
        var (shown, hidden) = menu is { IsInGarage: true } ? (Workshop, Strip) : (Strip, Workshop);
        hidden.IsActive = false;
        shown.IsActive = true;
    }
}
