using Engine.Assets;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Shaders;
using PDLX.DesignConsole.Cars;

namespace PDLX.Content.Templates;

/// <summary>Hats that the developer console puts on cars. The origin of each is the middle of its underside.</summary>
internal static class HatTemplates
{
    private static readonly Hat[] Hats =
    [
        new("Top Hat", 0x16161A, 0xC62828, [new(0f, 0.62f), new(0.05f, 0.62f), new(0.05f, 0.36f), new(0.2f, 0.36f), new(0.75f, 0.41f)], 2),
        new("Straw Hat", 0xD9B86A, 0x24507A, [new(0f, 0.9f), new(0.03f, 0.9f), new(0.07f, 0.42f), new(0.18f, 0.41f), new(0.36f, 0.36f)], 2),
        new("Party Hat", 0xE0409A, 0xFFD54A, [new(0f, 0.36f), new(0.3f, 0.25f), new(0.45f, 0.2f), new(1f, 0.01f)], 1),
        new(
            "Traffic Cone",
            0xFF6A13,
            0xF4F4F4,
            [new(0f, 0.48f), new(0.06f, 0.48f), new(0.06f, 0.33f), new(0.45f, 0.22f), new(0.68f, 0.155f), new(1.05f, 0.05f)],
            3
        ),
    ];

    public static void Register(AssetBundle resources)
    {
        foreach (var hat in Hats)
            resources.AddTemplate($"{DesignConsoleHatsScreen.HatsResourcePath}/{hat.Name}", () => Build(hat));
    }

    private static SceneObject Build(Hat hat)
    {
        // A lathe turns about x, and a hat stands along y.
        var mesh = new MeshBuilder { Placement = Matrix4x4.CreateRotationZ(MathF.PI / 2f), Color = Gloss.Paint(Color.FromHex(hat.Rgb)) };
        mesh.Lathe([Vector2.Zero, .. hat.Profile[..(hat.BandStart + 1)]]);
        mesh.Lathe([.. hat.Profile[(hat.BandStart + 1)..], hat.Profile[^1] with { Y = 0f }]);
        mesh.Color = Gloss.Paint(Color.FromHex(hat.BandRgb));
        mesh.Lathe(hat.Profile.AsSpan(hat.BandStart, 2));

        var model = new SceneObject(hat.Name);
        model.AddComponent(new MeshRenderer { Mesh = mesh.Build(hat.Name), Material = new Material(ShaderFiles.Surface("Solid")) });
        return model;
    }

    /// <param name="Profile">Height and radius in metres, from the brim to the top.</param>
    /// <param name="BandStart">The point of the profile from which the band reaches to the next.</param>
    private sealed record Hat(string Name, uint Rgb, uint BandRgb, Vector2[] Profile, int BandStart);
}
