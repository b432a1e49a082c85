/*
 * Wraps one compiled combination of shader and variant, and feeds it with the values of materials.
 * The constructor compiles it, fixes which texture unit each sampler reads, and keeps a list of
 * the properties that the compiled program really uses. For drawing, call Use first, then Apply
 * for the material and the setters for each thing, because they write to whichever program is
 * current. Apply remembers what it sent last and skips the work when neither the objects nor their
 * versions have changed.
 */
using System.Diagnostics.CodeAnalysis;
using Engine.Rendering.Materials;
using PDLX.Desktop.Rendering.Device;

namespace PDLX.Desktop.Rendering;

/// <summary>The member names are the preprocessor symbols that the shaders test.</summary>
[Flags]
internal enum SurfaceVariant
{
    /// <summary>
    /// Each member is a single bit, so that variants can be combined; a new one needs the next free
    /// power of two.
    /// </summary>
    None = 0,
    Instanced = 1,

    /// <summary>Only leaves its shape in a shadow picture.</summary>
    Depth = 2,

    /// <summary>Cheap light.</summary>
    Plain = 4,
    Shadows = 8,

    /// <summary>The ground shows the mirrored scene.</summary>
    Mirrored = 16,

    /// <summary>Straight to colours that a screen can show.</summary>
    Finished = 32,

    /// <summary>How far it moved across the picture, instead of how it looks.</summary>
    Motion = 64,
}

/// <summary>A surface's shader as needed by one pass, with the settings that it takes from a material.</summary>
[SuppressMessage("Design", "CA1001", Justification = "Its GPU resources last as long as the window and are freed with it.")]
internal sealed class SurfaceProgram
{
    /// <summary>
    /// The units from here on are shared by the whole pass, while a material's textures count up
    /// from 0. A shader with more than eight texture properties would run into them.
    /// </summary>
    public const int SurroundingsUnit = 8;
    public const int ShadowUnit = 9;
    public const int NoiseUnit = 10;
    public const int MirrorUnit = 11;
    public const int BehindUnit = 12;

    private readonly GpuProgram program;
    private readonly Setting[] settings;
    private readonly int world;
    private readonly int blurMark;
    private readonly int previous;
    /// <summary>
    /// What Apply sent last; null makes the next call send everything.
    /// </summary>
    private Material? lastMaterial;
    private PropertyValues? lastValues;
    private int lastMaterialVersion;
    private int lastValuesVersion;

    public SurfaceProgram(Shader shader, SurfaceVariant variant)
    {
        program = new GpuProgram(
            shader.Name,
            shader.Source,
            [$"BLEND_{shader.Blend.ToString().ToUpperInvariant()}", .. GpuProgram.DefinesOf(variant)]
        );
        // Uniforms go to the current program, so this must come before the settings below.
        program.Use();
        program.Set("uSurroundings", SurroundingsUnit);
        program.Set("uShadowMap", ShadowUnit);
        program.Set("uNoise", NoiseUnit);
        program.Set("uGroundMirror", MirrorUnit);
        program.Set("uBehind", BehindUnit);
        (world, blurMark, previous) = (program.Locate("uWorld"), program.Locate("uBlurMark"), program.Locate("uPrevious"));

        var unit = 0;
        // Units are handed out before unused properties are dropped, so gaps can remain: if the
        // second of three textures is unused, the others keep units 0 and 2.
        settings =
        [
            .. shader
                .Properties.Select(property => new Setting(
                    property,
                    program.Locate(property.Name),
                    property.Kind == PropertyKind.Texture ? unit++ : 0
                ))
                .Where(setting => setting.Location >= 0),
        ];
        // A program keeps its sampler units, so setting them once is enough; Apply then only binds
        // textures to those units.
        foreach (var setting in settings)
        {
            if (setting.Property.Kind == PropertyKind.Texture)
                program.Set(setting.Property.Name, setting.Unit);
        }
    }

    public void Use()
    {
        program.Use();
        // Texture bindings belong to the context and not to the program, so another program may
        // have replaced them since. Forgetting the material makes the next Apply bind them again.
        lastMaterial = null;
    }

    public void SetWorld(in Matrix4x4 matrix) => GpuProgram.Set(world, matrix);

    /// <summary>Where the thing stood in the last picture, for <see cref="SurfaceVariant.Motion"/>.</summary>
    public void SetPrevious(in Matrix4x4 matrix) => GpuProgram.Set(previous, matrix);

    /// <summary>
    /// OpenGL ignores a location of -1, so this does nothing in variants whose shader lacks the
    /// mark.
    /// </summary>
    public void SetBlurMark(float mark) => Gpu.Gl.Uniform1(blurMark, mark);

    /// <param name="values">Stand before the material's own.</param>
    public void Apply(Material material, PropertyValues? values, TextureTable textures)
    {
        // Changed contents are noticed only through Version. Missing values count as version 0,
        // which cannot be confused with a real set at version 0 because the references are
        // compared too.
        if (
            material == lastMaterial
            && values == lastValues
            && material.Values.Version == lastMaterialVersion
            && (values?.Version ?? 0) == lastValuesVersion
        )
            return;

        (lastMaterial, lastValues, lastMaterialVersion, lastValuesVersion) = (
            material,
            values,
            material.Values.Version,
            values?.Version ?? 0
        );
        foreach (var setting in settings)
            Apply(setting, material, values, textures);
    }

    private static void Apply(in Setting setting, Material material, PropertyValues? values, TextureTable textures)
    {
        var id = setting.Property.Id;
        switch (setting.Property.Kind)
        {
            case PropertyKind.Texture:
                // The second lookup runs only if the first finds nothing, so the given values win
                // over the material's.
                if ((values is null || !values.TryGet(id, out Texture? texture)) && !material.Values.TryGet(id, out texture))
                    texture = null;
                // A missing texture becomes black if the property's default is all zeros,
                // otherwise white, which Find returns for null.
                var isBlack = texture is null && setting.Property.Default == Vector4.Zero;
                TextureTable.Bind(setting.Unit, isBlack ? textures.Black : textures.Find(texture));
                break;
            case PropertyKind.Matrix:
                if (values is null || !values.TryGet(id, out Matrix4x4 matrix))
                    matrix = material.GetMatrix(id);
                GpuProgram.Set(setting.Location, matrix);
                break;
            default:
                if (values is null || !values.TryGet(id, out Vector4 vector))
                    vector = material.GetVector(id);
                Set(setting, vector);
                break;
        }
    }

    /// <summary>
    /// Numbers arrive as vectors: Float and Int use only X, and Int drops the fraction, so 2.9
    /// becomes 2.
    /// </summary>
    private static void Set(in Setting setting, Vector4 value)
    {
        var gl = Gpu.Gl;
        switch (setting.Property.Kind)
        {
            case PropertyKind.Float:
                gl.Uniform1(setting.Location, value.X);
                break;
            case PropertyKind.Int:
                gl.Uniform1(setting.Location, (int)value.X);
                break;
            default:
                gl.Uniform4(setting.Location, value.X, value.Y, value.Z, value.W);
                break;
        }
    }

    /// <summary>
    /// Unit has a meaning only for textures and is 0 for other kinds.
    /// </summary>
    private readonly record struct Setting(ShaderProperty Property, int Location, int Unit);
}
