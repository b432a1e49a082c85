using Engine.Assets;
using Engine.Gui;
using Engine.Input;
using PDLX.Content.Art.Cars;
using PDLX.Content.Art.Places;
using PDLX.Content.Scenes.Tracks;
using PDLX.Content.Templates.Cars;
using PDLX.Shared;

namespace PDLX.Content.Scenes.Development.Cars;

/// <summary>
/// Shows all cars in turn, from every side, in every light and in motion. Left and right choose the car, up and down the shot.
/// "--show Emberjack/Garage/launch/night/drive/high" chooses from the command line, in any order.
/// </summary>
public sealed class CarShow : Component
{
    private const string GarageName = "Garage";

    /// <summary>How high the sun stands, and how wet the strip is.</summary>
    private static readonly (string Name, float Altitude, float Wetness)[] Lights =
        [("dusk", -4f, 0f), ("day", 42f, 0f), ("evening", 9f, 0f), ("night", -14f, 0f), ("rain", 42f, 1f)];

    private static readonly string[] PlaceNames = [.. PlaceLibrary.Ids, GarageName];
    private static readonly string[] LightNames = Array.ConvertAll(Lights, light => light.Name);
    private static readonly string[] ShotNames = [.. CarShot.All.Select(shot => shot.Name)];
    private static readonly string[] CarNames = [.. CarLibrary.Ids];

    private ContentHandle<SceneObject>? loaded;
    private TestDrive? drive;
    private SceneObject? surroundings;
    private Transform? sun;
    private GuiRect window = new(20f, 20f, 330f, 600f);
    private bool isWindowOpen = true;
    private int car;
    private int shot;
    private int light;
    private int place;

    public required Camera Camera { get; init; }

    private Vector3 Stage => PlaceNames[place] == GarageName ? Garage.CarPlace : new Vector3(TrackLayout.LaneX, 0f, 0f);

    public static void Build(Scene scene) =>
        scene.Create("Cars").AddComponent(new CarShow { Camera = scene.Create("Camera").AddComponent<Camera>() });

    protected override void Start()
    {
        var isDriving = false;
        foreach (var word in Wishes())
        {
            car = Math.Max(car, Array.IndexOf(CarNames, word));
            shot = Math.Max(shot, Array.IndexOf(ShotNames, word));
            light = Math.Max(light, Array.IndexOf(LightNames, word));
            place = Math.Max(place, Array.IndexOf(PlaceNames, word));
            isDriving |= word == "drive";
            if (QualityLevels.All.Any(level => level.Name == word))
                World.Rendering.Quality.SetLevel(word);
            isWindowOpen = false;
        }

        EnterPlace();
        Show(car, isDriving);
    }

    protected override void Update()
    {
        var keys = World.Devices;
        if (keys.WasPressed(Key.Right) || keys.WasPressed(Key.Left))
            Show(car + (keys.WasPressed(Key.Right) ? 1 : CarNames.Length - 1), drive is { IsDriving: true });
        if (keys.WasPressed(Key.Down) || keys.WasPressed(Key.Up))
            shot = (shot + (keys.WasPressed(Key.Down) ? 1 : ShotNames.Length - 1)) % ShotNames.Length;
    }

    protected override void LateUpdate()
    {
        var (seen, target) = (CarShot.All[shot], loaded?.Result is { } shown ? shown.Transform.Position : Stage);
        Camera.FieldOfView = seen.FieldOfView;
        Camera.Transform.Position = target + seen.From;
        Camera.Transform.LookAt(target + seen.To);
        Camera.Transform.Rotation *= Rotations.AboutAxis(Vector3.UnitZ, seen.Roll);
    }

    protected override void OnGui(ImmediateGui gui)
    {
        if (isWindowOpen)
            window = gui.Window(2, window, "Cars", () => DrawContent(gui));
    }

    protected override void OnDestroyed() => loaded?.Release();

    private void DrawContent(ImmediateGui gui)
    {
        if (gui.SelectionGrid(car, CarNames, columns: 2) is var chosenCar && chosenCar != car)
            Show(chosenCar, isDriving: false);
        gui.Space(8f);
        shot = gui.SelectionGrid(shot, ShotNames, columns: 4);
        gui.Space(8f);
        if (gui.SelectionGrid(place, PlaceNames, columns: 3) is var chosenPlace && chosenPlace != place)
        {
            place = chosenPlace;
            EnterPlace();
            Show(car, isDriving: false);
        }

        gui.Space(8f);
        if (gui.SelectionGrid(light, LightNames, columns: 3) is var chosenLight && chosenLight != light)
        {
            light = chosenLight;
            ApplyLight();
        }

        gui.Space(8f);
        if (drive is not null)
        {
            drive.IsDriving = gui.Toggle(drive.IsDriving, "Drive");
            drive.Steering = gui.Slider(drive.Steering, -1f, 1f);
        }

        gui.DragWindow(new GuiRect(0f, 0f, window.Width, 36f));
    }

    private void EnterPlace()
    {
        surroundings?.DestroyNow();
        sun = null;
        var scene = SceneObject.Scene!;
        if (PlaceNames[place] == GarageName)
        {
            surroundings = Garage.AddRoom(scene);
            return;
        }

        (surroundings, _, sun) = TrackLand.Build(PlaceNames[place]);
        scene.Add(surroundings);
        ApplyLight();
    }

    /// <summary>The sun shines from behind the usual cameras. The garage has its own light.</summary>
    private void ApplyLight()
    {
        if (sun is null)
            return;

        sun.EulerAngles = new Vector3(Lights[light].Altitude, 150f, 0f);
        surroundings!.GetComponent<TrackDaylight>()!.Wetness = Lights[light].Wetness;
    }

    private IEnumerable<string> Wishes() =>
        World.Platform.LaunchArguments.SkipWhile(argument => argument != "--show").Skip(1).Take(1).SelectMany(argument => argument.Split('/'));

    private void Show(int index, bool isDriving)
    {
        car = index % CarNames.Length;
        loaded?.Release();
        drive = null;
        loaded = World.Content.InstantiateAsync(CarTemplates.AddressOf(CarNames[car]), place: (Stage, Quaternion.Identity));
        loaded.Completed += handle =>
        {
            if (handle == loaded && handle.Result?.GetComponent<AbstractVehicleComponents>() is { } parts)
                drive = handle.Result.AddComponent(new TestDrive { Car = parts, IsDriving = isDriving });
        };
    }
}
