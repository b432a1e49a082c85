/*
 * Stages cars for viewing: Start reads the words after "--show" and puts either a portrait or a
 * single car on show, and keys, window and tour change it afterwards. The indices car, light and
 * place, together with shown and act, hold the current choice. EnterPlace builds the surroundings
 * and ApplyLight sets their sun and wetness, while ShowCar and Show replace the loaded cars. After
 * a change of place the car must be shown anew, since Stage depends on the place. A car that
 * arrives while still wanted gets a TestDrive, and LateUpdate aims the camera at the first one.
 */
using Engine.Assets;
using Engine.Gui;
using Engine.Input;
using Engine.Rendering.PostProcessing;
using PDLX.Content.Art.Cars;
using PDLX.Content.Art.Places;
using PDLX.Content.Scenes.Tracks;
using PDLX.Content.Templates.Cars;
using PDLX.Shared;

namespace PDLX.Content.Scenes.Development.Cars;

/// <summary>
/// Shows all cars from every side, in every place and light and in motion, by itself while its tour runs. Left and right choose the car, up
/// and down the shot.
/// "--show Emberjack/Garage/launch/night/Drive/high" chooses from the command line, in any order; "--show StartLine" a portrait.
/// </summary>
public sealed class CarShow : Component
{
    private const string GarageName = "Garage";

    /// <summary>How high the sun stands, and how wet the strip is.</summary>
    private static readonly (string Name, float Altitude, float Wetness)[] Lights =
    [
        ("dusk", -4f, 0f),
        ("day", 42f, 0f),
        ("evening", 9f, 0f),
        ("night", -14f, 0f),
        ("rain", 42f, 1f),
        ("rainy night", -14f, 1f),
    ];

    private const float TourSeconds = 5f;

    private static readonly string[] PlaceNames = [.. PlaceLibrary.Ids, GarageName];
    private static readonly string[] LightNames = Array.ConvertAll(Lights, light => light.Name);
    private static readonly string[] ShotNames = [.. CarShot.All.Select(shot => shot.Name)];
    private static readonly string[] CarNames = [.. CarLibrary.Ids];
    private static readonly string[] ActNames = Enum.GetNames<CarAct>();
    private static readonly string[] PortraitNames = [.. CarPortrait.All.Select(portrait => portrait.Name)];

    /// <summary>
    /// Handles of the cars now on show, whether they have arrived or not; drives holds only those
    /// that have.
    /// </summary>
    private readonly List<ContentHandle<SceneObject>> loaded = [];
    private readonly List<TestDrive> drives = [];
    private SceneObject? surroundings;
    /// <summary>
    /// Null in the garage, which makes ApplyLight do nothing there.
    /// </summary>
    private Transform? sun;
    private Volume speedBlur = null!;
    private GuiRect window = new(10f, 10f, 460f, 700f);
    private bool isWindowOpen = true;
    private bool isTouring;
    private double nextStop;
    private int stops;
    private CarShot shown = CarShot.All[0];
    private int car;
    private int light;
    private int place;
    private CarAct act;

    public required Camera Camera { get; init; }

    private Vector3 Stage => PlaceNames[place] == GarageName ? Garage.CarPlace : new Vector3(TrackLayout.LaneX, 0f, -4f);

    public static void Build(Scene scene) =>
        scene.Create("Cars").AddComponent(new CarShow { Camera = scene.Create("Camera").AddComponent<Camera>() });

    protected override void Start()
    {
        // Comes before the first call of Show, which sets this volume's weight: 1 when any car has
        // the act Speed, otherwise 0.
        speedBlur = new SceneObject("Speed", SceneObject).AddComponent(
            new Volume
            {
                SharedProfile = new VolumeProfile("speed")
                    .With<MotionBlur>(static blur => blur.Intensity.Override(0.6f))
                    .With<SmoothMotionBlur>(static blur => blur.Intensity.Override(0.6f)),
            }
        );
        var portrait = -1;
        foreach (var word in Wishes())
        {
            // A word that is not in a list gives -1, so Math.Max keeps what an earlier word chose.
            // Each word is tried against every list, so their order is free; of two cars, the one
            // later in the list wins.
            car = Math.Max(car, Array.IndexOf(CarNames, word));
            light = Math.Max(light, Array.IndexOf(LightNames, word));
            place = Math.Max(place, Array.IndexOf(PlaceNames, word));
            portrait = Math.Max(portrait, Array.IndexOf(PortraitNames, word));
            shown = CarShot.All.FirstOrDefault(shot => shot.Name == word) ?? shown;
            act = Enum.TryParse<CarAct>(word, out var wished) ? wished : act;
            if (QualityLevels.All.Any(level => level.Name == word))
                World.Rendering.Quality.SetLevel(word);
            isWindowOpen = false;
        }

        // Burnout, Flames, Wheelie and Speed name both an act and a portrait. The portrait wins
        // and brings its own light, place and shot.
        if (portrait >= 0)
        {
            Show(CarPortrait.All[portrait]);
            return;
        }

        EnterPlace();
        ShowCar(car);
    }

    protected override void Update()
    {
        if (isTouring && Clock.UnscaledTime >= nextStop)
            Tour();

        var keys = World.Devices;
        // Left adds one less than the number of cars, and the remainder in ShowCar turns that into
        // a step back without a negative index: from car 0 it reaches the last one.
        if (keys.WasPressed(Key.Right) || keys.WasPressed(Key.Left))
            ShowCar(car + (keys.WasPressed(Key.Right) ? 1 : CarNames.Length - 1));
        // A shot that is not in the list gives -1 and counts as shot 0. Up then leads to (0 + 10)
        // % 11 = 10, "long", and down to 1, "rear".
        if (keys.WasPressed(Key.Down) || keys.WasPressed(Key.Up))
            shown = CarShot.All[
                (Math.Max(0, Array.IndexOf(ShotNames, shown.Name)) + (keys.WasPressed(Key.Down) ? 1 : ShotNames.Length - 1))
                    % ShotNames.Length
            ];
    }

    protected override void LateUpdate()
    {
        // Aims at Stage until the first car has loaded, then follows that car, which its TestDrive
        // moves along the strip.
        var target = loaded is [{ Result: { } first }, ..] ? first.Transform.Position : Stage;
        Camera.FieldOfView = shown.FieldOfView;
        Camera.Transform.Position = target + shown.From;
        Camera.Transform.LookAt(target + shown.To);
        // Comes after LookAt, which sets the rotation anew and would drop the roll.
        Camera.Transform.Rotation *= Rotations.AboutAxis(Vector3.UnitZ, shown.Roll);
    }

    protected override void OnGui(ImmediateGui gui)
    {
        if (isWindowOpen)
            window = gui.Window(2, window, "Cars", () => DrawContent(gui));
    }

    protected override void OnDestroyed() => Clear();

    private void DrawContent(ImmediateGui gui)
    {
        isTouring = gui.Toggle(isTouring, "Tour");
        // No portrait is passed as chosen, so an index from 0 up is a fresh press. The car, place
        // and light grids are compared with the current index instead, or the car and place would
        // be built again at each drawing.
        if (gui.SelectionGrid(-1, PortraitNames, columns: 4) is var portrait and >= 0)
            Show(CarPortrait.All[portrait]);
        gui.Space(8f);
        if (gui.SelectionGrid(car, CarNames, columns: 3) is var chosenCar && chosenCar != car)
            ShowCar(chosenCar);
        gui.Space(8f);
        if (gui.SelectionGrid(Array.IndexOf(ShotNames, shown.Name), ShotNames, columns: 6) is var chosenShot and >= 0)
            shown = CarShot.All[chosenShot];
        gui.Space(8f);
        if (gui.SelectionGrid(place, PlaceNames, columns: 3) is var chosenPlace && chosenPlace != place)
        {
            place = chosenPlace;
            EnterPlace();
            ShowCar(car);
        }

        gui.Space(8f);
        if (gui.SelectionGrid(light, LightNames, columns: 3) is var chosenLight && chosenLight != light)
        {
            light = chosenLight;
            ApplyLight();
        }

        gui.Space(8f);
        act = (CarAct)gui.SelectionGrid((int)act, ActNames, columns: 3);
        // Only a single car follows the window; with two or more, each keeps the act it was posed
        // with.
        if (drives is [var drive])
        {
            drive.Act = act;
            drive.Steering = gui.Slider(drive.Steering, -1f, 1f);
        }

        gui.DragWindow(new GuiRect(0f, 0f, window.Width, 36f));
    }

    /// <summary>The next car in the next shot. The light changes with each of them, the place once all lights were seen in it.</summary>
    private void Tour()
    {
        nextStop = Clock.UnscaledTime + TourSeconds;
        stops++;
        // Shots wrap after 11 stops, lights after 6: stop 6 shows "quarter" at dusk in the next
        // place, stop 12 shows "rear" at dusk in the one after.
        shown = CarShot.All[stops % CarShot.All.Count];
        light = stops % Lights.Length;
        if (stops % Lights.Length == 0)
        {
            place = (place + 1) % PlaceNames.Length;
            EnterPlace();
        }

        ApplyLight();
        ShowCar(car + 1);
    }

    private void EnterPlace()
    {
        surroundings?.DestroyNow();
        // Cleared before the garage returns early, so that no sun of the destroyed place is left
        // for ApplyLight.
        sun = null;
        var scene = SceneObject.Scene!;
        if (PlaceNames[place] == GarageName)
        {
            surroundings = Garage.AddRoom(scene);
            return;
        }

        (surroundings, _, sun) = TrackLand.Build(PlaceLibrary.Read(PlaceNames[place]));
        var tree = new StartingLights(surroundings);
        foreach (var bulb in (ReadOnlySpan<RacingGameComponents.ChristmasTreeLight>)[tree.FalseStart, tree.Countdown[0]])
            bulb.OnMaterial!.Set("_EmissionColor", new Color(0f, 0f, 0f, 0f));
        scene.Add(surroundings);
        ApplyLight();
    }

    /// <summary>
    /// The sun shines from behind the usual cameras, and along the strip where the stands would hide it. The garage has its own light.
    /// </summary>
    private void ApplyLight()
    {
        if (sun is null)
            return;

        // Of the listed lights only evening, at 9, lies between 0 and 20 and gets the heading 172;
        // the others use 150.
        sun.EulerAngles = new Vector3(Lights[light].Altitude, Lights[light].Altitude is > 0f and < 20f ? 172f : 150f, 0f);
        surroundings!.GetComponent<TrackDaylight>()!.Wetness = Lights[light].Wetness;
    }

    private IEnumerable<string> Wishes() =>
        World
            .Platform.LaunchArguments.SkipWhile(argument => argument != "--show")
            .Skip(1)
            .Take(1)
            .SelectMany(argument => argument.Split('/'));

    private void Show(CarPortrait portrait)
    {
        // Light and place are set before EnterPlace, which reads both. A light name that is
        // missing from Lights would give -1 and fail as an index in ApplyLight.
        light = Array.IndexOf(LightNames, portrait.Light);
        place = Array.IndexOf(PlaceNames, portrait.IsInside ? GarageName : PlaceLibrary.Ids[0]);
        shown = portrait.Shot;
        EnterPlace();
        Show(portrait.Cars);
    }

    private void ShowCar(int index)
    {
        car = index % CarNames.Length;
        Show([new PosedCar(CarNames[car], Stage, act)]);
    }

    private void Show(IReadOnlyList<PosedCar> cars)
    {
        Clear();
        speedBlur.Weight = cars.Any(posed => posed.Act == CarAct.Speed) ? 1f : 0f;
        foreach (var posed in cars)
        {
            // Heading is in degrees and the quaternion takes radians: -38 becomes about -0.663.
            var pose = (posed.Place, Quaternion.CreateFromAxisAngle(Vector3.UnitY, posed.Heading * MathF.PI / 180f));
            var handle = World.Content.InstantiateAsync(CarTemplates.AddressOf(posed.Id), place: pose);
            loaded.Add(handle);
            handle.Completed += _ =>
            {
                // A load may finish after other cars were chosen. Clear has emptied the list by
                // then, so the late car gets no TestDrive and never reaches drives.
                if (loaded.Contains(handle) && handle.Result?.GetComponent<AbstractVehicleComponents>() is { } parts)
                    drives.Add(handle.Result.AddComponent(new TestDrive { Car = parts, Act = posed.Act }));
            };
        }
    }

    /// <summary>
    /// Empties both lists together, because each TestDrive sits on a car whose handle is released
    /// here.
    /// </summary>
    private void Clear()
    {
        foreach (var handle in loaded)
            handle.Release();
        loaded.Clear();
        drives.Clear();
    }
}
