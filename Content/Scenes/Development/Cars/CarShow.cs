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
/// "--show Emberjack/launch/night/drive/high" chooses from the command line, in any order.
/// </summary>
public sealed class CarShow : Component
{
    private static readonly Vector3 Stage = new(TrackLayout.LaneX, 0f, 0f);

    /// <summary>How high the sun stands.</summary>
    private static readonly (string Name, float Altitude)[] Lights = [("dusk", -4f), ("day", 42f), ("evening", 9f), ("night", -14f)];
    private static readonly string[] LightNames = Array.ConvertAll(Lights, light => light.Name);
    private static readonly string[] ShotNames = [.. CarShot.All.Select(shot => shot.Name)];
    private static readonly string[] CarNames = [.. CarLibrary.Ids];

    private ContentHandle<SceneObject>? loaded;
    private TestDrive? drive;
    private GuiRect window = new(20f, 20f, 330f, 520f);
    private bool isWindowOpen = true;
    private int car;
    private int shot;
    private int light;

    public required Camera Camera { get; init; }

    public required Transform Sun { get; init; }

    public static void Build(Scene scene)
    {
        var (land, _, sun) = TrackScene.BuildLand(PlaceLibrary.Ids.First());
        scene.Add(land);
        scene.Create("Cars").AddComponent(new CarShow { Camera = scene.Create("Camera").AddComponent<Camera>(), Sun = sun });
    }

    protected override void Start()
    {
        var isDriving = false;
        foreach (var word in Wishes())
        {
            car = Math.Max(car, Array.IndexOf(CarNames, word));
            shot = Math.Max(shot, Array.IndexOf(ShotNames, word));
            light = Math.Max(light, Array.IndexOf(LightNames, word));
            isDriving |= word == "drive";
            if (QualityLevels.All.Any(level => level.Name == word))
                World.Rendering.Quality.SetLevel(word);
            isWindowOpen = false;
        }

        MoveSun();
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
        var (seen, place) = (CarShot.All[shot], loaded?.Result is { } shown ? shown.Transform.Position : Stage);
        Camera.FieldOfView = seen.FieldOfView;
        Camera.Transform.Position = place + seen.From;
        Camera.Transform.LookAt(place + seen.To);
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
        if (gui.SelectionGrid(light, LightNames, columns: 3) is var chosenLight && chosenLight != light)
        {
            light = chosenLight;
            MoveSun();
        }

        gui.Space(8f);
        if (drive is not null)
        {
            drive.IsDriving = gui.Toggle(drive.IsDriving, "Drive");
            drive.Steering = gui.Slider(drive.Steering, -1f, 1f);
        }

        gui.DragWindow(new GuiRect(0f, 0f, window.Width, 36f));
    }

    /// <summary>It shines from behind the usual cameras.</summary>
    private void MoveSun() => Sun.EulerAngles = new Vector3(Lights[light].Altitude, 150f, 0f);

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
