/*
 * Models one standing figure from tubes, hulls and spheres and keeps it as two shared meshes of
 * different detail, with one material for both. Build makes the limbs as a mirrored half, then
 * adds the trunk and the head to the same builder. The measures are metres above the feet, with
 * the face towards +z until the builder's placement turns it.
 */
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Shaders;

namespace PDLX.Content.Art.Places;

/// <summary>Somebody who works at the strip, standing and looking towards -x. White cloth becomes a shirt of its own for each of them.</summary>
public static class CrewFigure
{
    private const float ReducedDetail = 0.4f;

    private static readonly uint Cloth = Gloss.Paint(Color.White);
    private static readonly uint Skin = Gloss.Paint(Color.FromHex(0xB98665));
    private static readonly uint Dark = Gloss.Paint(Color.FromHex(0x24242B));
    private static readonly uint Shoes = Gloss.Paint(Color.FromHex(0x5A5650));

    /// <summary>
    /// Static initialisers run from top to bottom, so the paints above must stay ahead of Full and
    /// Reduced, which read them while they are built.
    /// </summary>
    public static Material Material { get; } = new(ShaderFiles.Surface("Crowd"), "crew");

    public static Mesh Full { get; } = Build(1f);

    public static Mesh Reduced { get; } = Build(ReducedDetail);

    private static Mesh Build(float detail)
    {
        // Built looking along z, lying on its back: a hull's rings follow each other along z.
        var person = new MeshBuilder(detail) { Placement = Matrix4x4.CreateRotationY(-MathF.PI / 2f) };
        // Only the half at positive x is described; the other arm and leg are its mirror image.
        person.AddMirrored(static half =>
        {
            half.Color = Dark;
            half.Tube(MeshBuilder.Bend([new(0.1f, 0.9f, 0f), new(0.105f, 0.48f, 0.015f), new(0.11f, 0.08f, -0.02f)], 3), 0.075f, 10);
            half.Color = Shoes;
            half.RoundedBox(new Vector3(0.115f, 0.045f, 0.04f), new Vector3(0.1f, 0.09f, 0.27f), 0.04f, 2);
            half.Color = Cloth;
            half.Tube(MeshBuilder.Bend([new(0.19f, 1.4f, 0f), new(0.25f, 1.24f, -0.01f), new(0.27f, 1.12f, 0f)], 3), 0.054f, 10);
            half.Color = Skin;
            // The forearm starts at 1.15, inside the sleeve that ends at 1.12, so no gap opens at
            // the elbow.
            half.Tube(MeshBuilder.Bend([new(0.27f, 1.15f, 0f), new(0.275f, 1.02f, 0.03f), new(0.22f, 0.88f, 0.12f)], 3), 0.038f, 8);
            half.Sphere(new Vector3(0.215f, 0.86f, 0.13f), 0.046f, 8);
        });
        AddBody(person);
        AddHead(person);
        return person.Build("crew");
    }

    private static void AddBody(MeshBuilder person)
    {
        // Turns +z into +y, so the first number of each ring below becomes a height: the trousers
        // reach from 0.82 to 0.99 and the shirt starts at 0.94, overlapping them.
        var upright = Matrix4x4.CreateRotationX(-MathF.PI / 2f);
        person.AddPlaced(
            upright,
            static body =>
            {
                body.Color = Dark;
                body.Hull(
                    [new(0.82f, 0f, 0.13f, 0.09f, 2.6f), new(0.9f, 0f, 0.175f, 0.12f, 2.6f), new(0.99f, 0f, 0.165f, 0.115f, 2.6f)],
                    14,
                    2
                );
                body.Color = Cloth;
                body.Hull(
                    [
                        new(0.94f, 0f, 0.165f, 0.12f, 2.6f),
                        new(1.12f, 0f, 0.17f, 0.12f, 2.6f),
                        new(1.32f, 0f, 0.21f, 0.125f, 2.6f),
                        new(1.43f, 0f, 0.19f, 0.1f),
                        new(1.5f, 0f, 0.07f, 0.06f),
                    ],
                    16,
                    3
                );
            }
        );
    }

    private static void AddHead(MeshBuilder person)
    {
        person.Color = Skin;
        person.Tube(new Vector3(0f, 1.44f, 0f), new Vector3(0f, 1.58f, 0.01f), 0.052f, 8);
        person.AddPlaced(
            Matrix4x4.CreateScale(0.86f, 1.12f, 1f) * Matrix4x4.CreateTranslation(0f, 1.65f, 0.015f),
            static head => head.Sphere(Vector3.Zero, 0.105f, 14)
        );

        // A cap with its peak.
        person.Color = Dark;
        // A whole ball, 0.04 higher than the head. Its top lies at 1.69 + 0.112 * 0.92 = 1.79,
        // above the head's 1.77, while the face still comes through in front lower down.
        person.AddPlaced(
            Matrix4x4.CreateScale(0.92f, 0.92f, 1.02f) * Matrix4x4.CreateTranslation(0f, 1.69f, 0.005f),
            static cap => cap.Sphere(Vector3.Zero, 0.112f, 14)
        );
        person.RoundedBox(new Vector3(0f, 1.69f, 0.13f), new Vector3(0.15f, 0.02f, 0.13f), 0.01f, 1);
    }
}
