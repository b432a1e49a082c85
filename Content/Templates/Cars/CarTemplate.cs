/*
 * Builds the tree of scene objects that stands for one car, from the meshes, textures and
 * measurements of a CarModel. Build creates the root with its physics first, then the pitch layer
 * with shell and tyres, and finally the components that refer to those parts, so its order
 * matters. Fixed materials are shared by all cars, while paint, cabin and glass get their own per
 * car. CarPhotographer uses the same tree for its pictures.
 */
using Engine.Bodies;
using Engine.Rendering.Materials;
using PDLX.Content.Art.Cars;
using PDLX.Content.Art.Cars.Kinds;
using PDLX.Content.Art.Cars.Parts;
using PDLX.Content.Art.Shaders;
using PDLX.Shared;

namespace PDLX.Content.Templates.Cars;

/// <summary>Assembles a car from scene objects, with all the components that garage and race need.</summary>
public static class CarTemplate
{
    private const float MassKg = 1200f;

    private static readonly Material Plain = new(ShaderFiles.Surface("Solid"), "car parts");
    private static readonly Material Lettering = new Material(ShaderFiles.Surface("Picture"), "tyre lettering")
        .Set("_MainTex", TyreLettering.Sharp)
        .Set("_Gloss", 0.14f);
    /// <summary>
    /// Shared between cars, as is the tail lamps' material. CarLamps therefore sets the emission on
    /// each renderer's own values and leaves the material alone.
    /// </summary>
    private static readonly Material Headlamp = new Material(ShaderFiles.Surface("Bulb"), "headlamps").Set(
        "_BaseColor",
        Color.FromHex(0x646C75)
    );
    private static readonly Material Taillamp = new Material(ShaderFiles.Surface("Bulb"), "tail lamps").Set(
        "_BaseColor",
        Color.FromHex(0x8E0B08)
    );

    /// <summary>
    /// The root carries the rigid body, and below it the pitch layer holds the shell, the four tyres and what only races need. In its lane
    /// the car stands with its front on the line.
    /// </summary>
    public static SceneObject Build(CarModel model)
    {
        var root = new SceneObject(model.Car.Name);
        // Moves the origin back by the length ahead of it: with a box that ends at Z 3.9 the root
        // stands at -3.9 and the nose at 0.
        root.Transform.LocalPosition = new Vector3(0f, 0f, -model.Box.Max.Z);
        AddSolidBody(model, root);
        var pitch = new SceneObject("Pitch", root);
        var body = new SceneObject("Body", pitch);
        var shell = AddShell(model, body);
        // Kept in variables because both the vehicle's components and CarMotion need these same
        // two transforms.
        var (backLeft, backRight) = (
            AddTire(model, pitch, "Back left tyre", model.Kind.Rear, -1f),
            AddTire(model, pitch, "Back right tyre", model.Kind.Rear, 1f)
        );
        // Looks up the rigid body, so AddSolidBody has to come before this.
        var car = root.AddComponent(
            new AbstractVehicleComponents
            {
                VehicleRb = root.GetComponent<Body>(),
                PitchLayer = pitch.Transform,
                VehicleBody = body.Transform,
                FrontLeftTire = AddTire(model, pitch, "Front left tyre", model.Kind.Front, -1f),
                FrontRightTire = AddTire(model, pitch, "Front right tyre", model.Kind.Front, 1f),
                BackLeftTire = backLeft,
                BackRightTire = backRight,
            }
        );
        // CarMotion takes the shell's placement and the slicks' heights as their rest pose when it
        // is created, so lift, rake and axle heights must be set by now. The skin hangs in the
        // shell without an offset, which lets its mesh bounds serve as bounds in the shell's
        // space.
        root.AddComponent(
            new CarMotion
            {
                Shell = shell.Transform,
                Slicks = [backLeft, backRight],
                Skin = model.Skin.Full.Bounds,
            }
        );
        // Comes last, as it receives the finished pitch layer and the vehicle's components.
        car.CommonVehicleComponents = RaceGear.Add(model, pitch, car);
        return root;
    }

    /// <summary>Adds the rigid body and its collider.</summary>
    private static void AddSolidBody(CarModel model, SceneObject root)
    {
        var box = model.Box;
        // The center of mass lies at half the box's height range and 42 percent of the way from
        // the origin to the front axle: with that axle at Z 2.5 it is 1.05 ahead.
        root.AddComponent(
            new Body
            {
                Mass = MassKg,
                CenterOfMass = new Vector3(0f, box.Center.Y, model.Kind.Front.Z * 0.42f),
                InertiaSize = box.Size,
            }
        );
        root.AddComponent(new BoxCollider { Center = box.Center, Size = box.Size });
        root.AddComponent(new ContactShadow { Size = box.Size with { Y = box.Max.Y }, Center = box.Center with { Y = 0.1f } });
    }

    private static SceneObject AddShell(CarModel model, SceneObject body)
    {
        var shell = new SceneObject("Shell", body);
        shell.Transform.LocalPosition = new Vector3(0f, model.Kind.Lift, 0f);
        // A negative turn about X raises the nose, so a positive rake lowers the tail relative to
        // it.
        shell.Transform.LocalEulerAngles = new Vector3(-model.Kind.Rake, 0f, 0f);

        Add(shell, "Skin", model.Skin, Painted("Paint"));
        if (model.Curves.HasCabin)
            Add(shell, "Cabin", model.Cabin, Painted("Cabin"), Painted("Glass"));
        Add(shell, "Parts", model.Parts, Plain);
        var (headlamps, taillamps) = (
            Add(shell, "Headlamps", model.Headlamps, Headlamp),
            Add(shell, "Taillamps", model.Taillamps, Taillamp)
        );
        shell.AddComponent(new CarLamps { Headlamps = headlamps, Taillamps = taillamps });
        return shell;

        // Makes a new material on each call, because the textures belong to this model and must
        // not reach other cars.
        Material Painted(string surface) =>
            new Material(ShaderFiles.Surface(surface)).Set("_MainTex", model.Colors).Set("_MaskTex", model.Mask);
    }

    private static Transform AddTire(CarModel model, SceneObject parent, string name, Axle axle, float side)
    {
        var tire = new SceneObject(name, parent);
        // The side is -1 for left and 1 for right. Standing as high as its radius, the tyre just
        // touches the ground at Y 0, and CarMotion scales this height along with the tyre to keep
        // it there.
        tire.Transform.LocalPosition = new Vector3(axle.X * side, axle.Radius, axle.Z);

        // Tyres roll about the same axis on both sides, so only what is seen of the left ones is turned round.
        var wheel = Add(tire, "Wheel", axle == model.Kind.Front ? model.FrontWheel : model.RearWheel, Plain, Lettering);
        wheel.Transform.LocalEulerAngles = new Vector3(0f, side < 0f ? 180f : 0f, 0f);
        tire.AddComponent(new WheelBlur { Wheel = wheel });
        return tire.Transform;
    }

    private static MeshRenderer Add(SceneObject parent, string name, MeshPair meshes, params Material[] materials) =>
        new SceneObject(name, parent).AddComponent(
            new MeshRenderer
            {
                Mesh = meshes.Full,
                ReducedMesh = meshes.Reduced,
                Materials = materials,
                StaysSharp = true,
            }
        );
}
