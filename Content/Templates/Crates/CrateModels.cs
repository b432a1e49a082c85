/*
 * Registers a template for each look and builds it as a tree: the crate holds Box, and Box holds
 * Lid and Contents. An Animator on the crate plays the shared Opening controller, whose tracks
 * find their pieces by path, so the path constants and the names used in Build must change
 * together. Meshes and materials are made anew for each build.
 */
using Engine.Assets;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using Engine.UI.Animation;
using PDLX.Content.Art.Shaders;
using PDLX.Crates.Opening;

namespace PDLX.Content.Templates.Crates;

/// <summary>The crates' 3D models, under "Crates/Models/" and the name of their look. Each drops in, rattles and flies open.</summary>
internal static class CrateModels
{
    private const float OpenSeconds = 0.95f;
    private const float BurstSeconds = 0.75f;
    private const string Box = "Box";
    private const string Lid = "Box/Lid";

    /// <summary>
    /// Writes the whole position and sets x and z to 0. That suits Box, which rests at the crate's
    /// origin, but would pull Lid away from its hinge.
    /// </summary>
    private static readonly AnimatedProperty Lift = AnimatedProperty.Of<Transform>(
        static place => place.LocalPosition.Y,
        static (place, y) => place.LocalPosition = new Vector3(0f, y, 0f)
    );

    /// <summary>
    /// Yaw and Pitch each overwrite all three angles, so a piece can take only one of them: Box has
    /// Yaw and Lid has Pitch.
    /// </summary>
    private static readonly AnimatedProperty Yaw = AnimatedProperty.Of<Transform>(
        static place => place.LocalEulerAngles.Y,
        static (place, degrees) => place.LocalEulerAngles = new Vector3(0f, degrees, 0f)
    );

    private static readonly AnimatedProperty Pitch = AnimatedProperty.Of<Transform>(
        static place => place.LocalEulerAngles.X,
        static (place, degrees) => place.LocalEulerAngles = new Vector3(degrees, 0f, 0f)
    );

    /// <summary>
    /// Box and Lid are given the same material but end at different lights, 1 and 0.25, so the
    /// value goes to the renderer's own material.
    /// </summary>
    private static readonly AnimatedProperty InnerLight = AnimatedProperty.Of<MeshRenderer>(
        static renderer => renderer.OwnMaterial().GetFloat("_InnerLight"),
        static (renderer, light) => renderer.OwnMaterial().Set("_InnerLight", light)
    );

    /// <summary>
    /// Waiting holds the box at height 3. The open state drops it from 0.8 to the floor in 0.1 s
    /// with one bounce of 0.07, rattles the lid by 5 and then 9 degrees, keeps it shut from 0.6 s
    /// to the burst at 0.75 s, and lets it swing to 116 before it settles at 104. No transitions
    /// are listed, so other code has to start the state by its name, CrateStage.OpenState.
    /// </summary>
    private static readonly AnimationController Opening = new()
    {
        States =
        [
            new AnimationState("Waiting", new AnimationClip("Waiting", 0f) { Tracks = [AnimationTrack.Hold(Box, Lift, 3f)] }),
            new AnimationState(
                CrateStage.OpenState,
                new AnimationClip(CrateStage.OpenState, OpenSeconds)
                {
                    Tracks =
                    [
                        new(Box, Lift, AnimationCurve.Linear((0f, 0.8f), (0.1f, 0f), (0.17f, 0.07f), (0.24f, 0f))),
                        new(Box, Yaw, AnimationCurve.Smooth((0f, 32f), (0.3f, 22f), (BurstSeconds, 12f))),
                        new(
                            Lid,
                            Pitch,
                            AnimationCurve.Linear(
                                (0.3f, 0f),
                                (0.36f, 5f),
                                (0.42f, 0f),
                                (0.52f, 9f),
                                (0.6f, 0f),
                                (BurstSeconds, 0f),
                                (0.87f, 116f),
                                (OpenSeconds, 104f)
                            )
                        ),
                        AnimationTrack.EaseOut(Box, InnerLight, 0f, 1f, OpenSeconds, BurstSeconds),
                        AnimationTrack.EaseOut(Lid, InnerLight, 0f, 0.25f, OpenSeconds, BurstSeconds),
                    ],
                }
            ),
        ],
    };

    public static void Register(ContentSystem content)
    {
        foreach (var look in CrateLook.All)
            content.RegisterTemplate($"Crates/Models/{look.Name}", () => Build(look));
    }

    private static SceneObject Build(CrateLook look)
    {
        var meshes = new CrateMeshes(look);
        var material = new Material(ShaderFiles.Surface("Showcase"));
        var crate = new SceneObject(look.Name);
        var box = AddPiece(crate, Box, meshes.BuildBox(), material);
        // The front faces -z, so this is the upper rear edge of the box, where the lid's mesh has
        // its hinge. As a child of the box the lid shares its drop and yaw.
        AddPiece(box, "Lid", meshes.BuildLid(), material).Transform.LocalPosition = new Vector3(
            0f,
            CrateMeshes.Height,
            CrateMeshes.Depth / 2f
        );
        // Works on a copy of the material; set on the common one, the emission would make box and
        // lid glow as well.
        AddPiece(box, "Contents", CrateMeshes.BuildContents(), new Material(material).Set("_EmissionColor", new Color(1.4f, 0.42f, 0.05f)));
        crate.AddComponent(new Animator { Controller = Opening });
        return crate;
    }

    private static SceneObject AddPiece(SceneObject parent, string name, Mesh mesh, Material material)
    {
        var piece = new SceneObject(name, parent) { Layer = CrateStage.Layer };
        piece.AddComponent(
            new MeshRenderer
            {
                Mesh = mesh,
                Materials = [material],
                CastsShadows = false,
                ReceivesShadows = false,
            }
        );
        return piece;
    }
}
