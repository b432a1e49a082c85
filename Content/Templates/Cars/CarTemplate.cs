using Engine.Bodies;
using Engine.Rendering.Materials;
using PDLX.Content.Art.Cars;
using PDLX.Content.Art.Cars.Kinds;
using PDLX.Content.Art.Cars.Parts;
using PDLX.Content.Art.Shaders;
using PDLX.Shared;

namespace PDLX.Content.Templates.Cars;

/// <summary>Puts a finished car together as scene objects, with everything that garage and race take hold of.</summary>
public static class CarTemplate
{
    public static SceneObject Build(CarModel model)
    {
        var kind = model.Kind;
        var root = new SceneObject(model.Car.Name);
        var layer = new SceneObject("Pitch", root);
        var body = new SceneObject("Body", layer);
        var shell = new SceneObject("Shell", body);
        shell.Transform.LocalPosition = new Vector3(0f, kind.Lift, 0f);
        shell.Transform.LocalEulerAngles = new Vector3(-kind.Rake, 0f, 0f);
        AddBody(model, shell);
        var car = root.AddComponent(new AbstractVehicleComponents
        {
            VehicleRb = root.AddComponent(new Body { Mass = 1200f }),
            PitchLayer = layer.Transform,
            VehicleBody = body.Transform,
            FrontLeftTire = AddWheel(model, layer, "Front left", kind.Front, -1f),
            FrontRightTire = AddWheel(model, layer, "Front right", kind.Front, 1f),
            BackLeftTire = AddWheel(model, layer, "Back left", kind.Rear, -1f),
            BackRightTire = AddWheel(model, layer, "Back right", kind.Rear, 1f),
        });
        return root;
    }

    private static void AddBody(CarModel model, SceneObject body)
    {
        var paint = new Material(ShaderFiles.Surface("Paint")).Set("_MainTex", model.Colors).Set("_MaskTex", model.Mask);
        var glass = new Material(ShaderFiles.Surface("Glass")).Set("_MaskTex", model.Mask);
        var cabinPaint = new Material(ShaderFiles.Surface("Cabin")).Set("_MainTex", model.Colors).Set("_MaskTex", model.Mask);
        Add(body, "Skin", model.Skin, paint);
        Add(body, "Cabin", model.Cabin, cabinPaint, glass);
        Add(body, "Parts", model.Parts, new Material(ShaderFiles.Surface("Solid")));
        Add(body, "Headlamps", model.Headlamps, new Material(ShaderFiles.Surface("Bulb")).Set("_EmissionColor", new Color(2f, 1.9f, 1.7f)));
        Add(body, "Taillamps", model.Taillamps, new Material(ShaderFiles.Surface("Bulb")).Set("_BaseColor", Color.FromHex(0x8A0A08)).Set("_EmissionColor", new Color(1.2f, 0.01f, 0.01f)));
    }

    private static Transform AddWheel(CarModel model, SceneObject parent, string name, Axle axle, float side)
    {
        var tire = new SceneObject(name, parent);
        tire.Transform.LocalPosition = new Vector3(axle.X * side, axle.Radius, axle.Z);
        var wheel = Add(tire, "Wheel", axle == model.Kind.Front ? model.FrontWheel : model.RearWheel, new Material(ShaderFiles.Surface("Solid")), new Material(ShaderFiles.Surface("Picture")).Set("_MainTex", TyreLettering.Texture));
        if (side < 0f)
            wheel.Transform.LocalEulerAngles = new Vector3(0f, 180f, 0f);
        return tire.Transform;
    }

    private static MeshRenderer Add(SceneObject parent, string name, MeshPair meshes, params Material[] materials) =>
        new SceneObject(name, parent).AddComponent(new MeshRenderer
        {
            Mesh = meshes.Full,
            ReducedMesh = meshes.Reduced,
            Materials = materials,
            StaysSharp = true,
        });
}
