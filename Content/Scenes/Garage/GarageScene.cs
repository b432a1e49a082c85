/*
 * Builds a hall with one car in it and a camera that the player can turn about the car. Build
 * hangs a place for the car, a virtual camera and the rendering camera under the hall, then adds
 * the whole tree to the scene. The virtual camera tracks the place and not the car, so the view is
 * complete before ParkedCar has asked for the car's content in its Start.
 */
using Engine.Rendering.Cameras;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art;
using PDLX.Content.Art.Places;
using PDLX.Content.Art.Shaders;
using PDLX.Content.Scenes.Tracks;
using PDLX.Content.Templates.Cars;
using PDLX.Gameplay.Cameras;

namespace PDLX.Content.Scenes.Garage;

/// <summary>The players' garage, with a car to walk around.</summary>
internal static class GarageScene
{
    /// <summary>Stands in the hall until somebody brings another.</summary>
    private const string FirstCar = "Emberjack";

    public static void Build(Scene scene)
    {
        var hall = BuildHall();
        var place = new SceneObject("Car", hall);
        place.AddComponent(new ParkedCar { CarId = FirstCar });

        var view = hall.AddShot("View", 34f, place.Transform);
        // The orbit starts at 146 degrees and runs on past 180 because that axis wraps, while
        // height and distance stop at their limits. The offset of 0.75 is the same as in the
        // HardLookAt below, so the camera circles the point that it looks at.
        view.SceneObject.AddComponent(new OrbitalFollow { Radius = 7.6f, TargetOffset = new Vector3(0f, 0.75f, 0f), HorizontalAxis = new OrbitAxis(146f, -180f, 180f, wraps: true), VerticalAxis = new OrbitAxis(7f, 1f, 24f), RadialAxis = new OrbitAxis(1f, 0.6f, 1.08f) });
        view.SceneObject.AddComponent(new HardLookAt { LookAtOffset = new Vector3(0f, 0.75f, 0f) });
        view.SceneObject.AddComponent<PinchZoomManager>();
        // Reads the OrbitalFollow of its own object when it is created and throws without one, so
        // both belong on the view.
        view.SceneObject.AddComponent<OrbitByHand>();

        var camera = new SceneObject("Camera", hall);
        camera.AddComponent<Camera>();
        camera.AddComponent<CameraBrain>();
        scene.Add(hall);
    }

    /// <summary>The hall in its own light.</summary>
    public static SceneObject BuildHall()
    {
        var hall = new SceneObject("Garage");
        var sun = new SceneObject("Key light", hall).AddComponent<Light>();
        sun.Transform.LocalEulerAngles = new Vector3(LightPresets.Garage.KeyElevation, 150f, 0f);
        hall.AddComponent(new SceneLighting { Preset = LightPresets.Garage, Sun = sun, LightBoxes = GarageHall.Lamps });

        var plain = new Material(ShaderFiles.Surface("Solid"), "hall");
        Add("Room", GarageHall.BuildRoom(), plain);
        Add("Floor", GarageHall.BuildFloor(), new Material(ShaderFiles.Surface("Floor"), "floor")).CastsShadows = false;
        Add("Workshop", GarageHall.BuildWorkshop(), plain);
        // Returns the renderer from Add so that shadows can be switched off here; lamps and glow
        // line light up by their emission colour.
        Add("Lamps", GarageHall.BuildLamps(), Lamp(new Color(3f, 3f, 3.1f))).CastsShadows = false;
        Add("Glow line", GarageHall.BuildGlowLine(), Lamp(new Color(3.4f, 0.36f, 0.01f))).CastsShadows = false;
        return hall;

        MeshRenderer Add(string name, Mesh mesh, Material material) =>
            new SceneObject(name, hall).AddComponent(new MeshRenderer { Mesh = mesh, Materials = [material], IsStatic = true });

        // Makes a new material at each call, since the lamps and the glow line need different
        // colours.
        static Material Lamp(Color light) => new Material(ShaderFiles.Surface("Bulb"), "hall lamps").Set("_EmissionColor", light);
    }

    /// <summary>Brings a car to its place, the middle of the car in the middle.</summary>
    private sealed class ParkedCar : Component
    {
        private const float HalfLength = 1.45f;

        public required string CarId { get; set; }

        /// <summary>
        /// Steps back from the place by half a length, so that the car's middle and not its origin
        /// stands there: with the place at z 0 the origin goes to z -1.45.
        /// </summary>
        protected override void Start() => World.Content.InstantiateAsync(
            CarTemplates.AddressOf(CarId), SceneObject, (Transform.Position - new Vector3(0f, 0f, HalfLength), Quaternion.Identity));
    }
}
