using PDLX.Content.Art;
using PDLX.Content.Art.Cars;
using PDLX.Content.Art.Places;
using PDLX.Content.Sounds;
using PDLX.Content.Templates.Cars;
using PDLX.Content.Templates.Speakers;

namespace PDLX.Content.Scenes;

/// <summary>The workshop where a car is looked at and worked on.</summary>
public static class Garage
{
    /// <summary>The origin of a car whose middle stands on the ring.</summary>
    public static Vector3 CarPlace { get; } = new(0f, 0f, -1.4f);

    /// <summary>The workshop with one car and a camera on it.</summary>
    public static void Build(Scene scene, string carId)
    {
        var camera = scene.Create("Camera").AddComponent(new Camera { FieldOfView = 44f });
        camera.Transform.Position = new Vector3(-5f, 1.35f, 4.2f);
        camera.Transform.LookAt(new Vector3(0.2f, 0.95f, 0f));

        var car = CarTemplate.Build(CarModel.Build(CarLibrary.Find(carId)));
        car.Transform.Position = CarPlace;
        scene.Add(car);
        AddRoom(scene).AddComponent(new SceneMusic { Tune = MusicSounds.MenuTune });
    }

    /// <summary>Adds the room and its light.</summary>
    public static SceneObject AddRoom(Scene scene)
    {
        var room = GarageHall.Build();
        var key = new SceneObject("Key light", room).AddComponent<Light>();
        key.Transform.LocalEulerAngles = new Vector3(LightPresets.Garage.KeyElevation, 150f, 0f);
        room.AddComponent(
            new SceneLighting
            {
                Preset = LightPresets.Garage,
                Sun = key,
                LightBoxes = GarageHall.LightBoxes,
            }
        );
        return scene.Add(room);
    }
}
