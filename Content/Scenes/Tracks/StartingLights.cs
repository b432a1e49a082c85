/*
 * Builds the starting tree and offers its lamps grouped by use: staged, countdown and false start.
 * The constructor makes the tree first, then AddLamp hangs one renderer below it for each row of
 * bulbs, with a glare at each of the row's places. A lamp is handed out as its renderer and its
 * lit material. In each LateUpdate the glares read the material that their lamp has at that
 * moment, so they follow a change without being told.
 */
using Engine.Rendering.Materials;
using PDLX.Content.Art.Places;
using PDLX.Content.Art.Shaders;
using static PDLX.Shared.RacingGameComponents;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>The starting tree with bulbs that can be lit.</summary>
internal sealed class StartingLights
{
    private const float GlareSize = 0.62f;

    private static readonly (Color Glass, Color Light) White = (Color.FromHex(0x6E6A60), new Color(3.2f, 2.9f, 2.3f));
    private static readonly (Color Glass, Color Light) Amber = (Color.FromHex(0x6B4510), new Color(4f, 0.34f, 0.01f));
    private static readonly (Color Glass, Color Light) Green = (Color.FromHex(0x14552C), new Color(0.02f, 3.6f, 0.12f));
    private static readonly (Color Glass, Color Light) Red = (Color.FromHex(0x661414), new Color(4f, 0.03f, 0.02f));

    private readonly SceneObject tree;

    public StartingLights(SceneObject race)
    {
        tree = new SceneObject("Starting tree", race);
        tree.Transform.LocalPosition = new Vector3(0f, 0f, TrackLayout.TreeZ);
        tree.AddComponent(
            new MeshRenderer { Mesh = StartingTree.BuildCase(), Materials = [new Material(ShaderFiles.Surface("Solid"), "starting tree")] }
        );
        tree.AddComponent(new ContactShadow { Size = new Vector3(0.9f, 3f, 0.5f) });

        // From the top. The countdown's numbers run upwards to green, which is 0.
        Staged = AddLamp(0, "Staged", White);
        // Index and row run against each other: index 0 is green in row 4, index 3 is Amber 3 in
        // row 1. Counting 3, 2, 1, 0 therefore goes through the rows from the top down.
        Countdown = [AddLamp(4, "Green", Green), AddLamp(3, "Amber 1", Amber), AddLamp(2, "Amber 2", Amber), AddLamp(1, "Amber 3", Amber)];
        FalseStart = AddLamp(5, "Red", Red);
    }

    public ChristmasTreeLight Staged { get; }

    public ChristmasTreeLight FalseStart { get; }

    /// <summary>Green, then the amber lights from the last to the first.</summary>
    public ChristmasTreeLight[] Countdown { get; }

    private ChristmasTreeLight AddLamp(int row, string name, (Color Glass, Color Light) color)
    {
        // Each lamp has a material of its own. The renderer starts with it, and it is also handed
        // out as OnMaterial, so a new lamp is lit.
        var lit = new Material(ShaderFiles.Surface("Bulb"), name).Set("_BaseColor", color.Glass).Set("_EmissionColor", color.Light);
        var lamp = new SceneObject(name, tree).AddComponent(new MeshRenderer { Mesh = StartingTree.BuildBulbs(row), Materials = [lit] });
        foreach (var place in StartingTree.GlarePlaces(row))
        {
            var glare = new SceneObject("Glare", lamp.SceneObject).AddComponent(
                new MeshRenderer { Mesh = Glare.Square, Materials = [Glare.Material] }
            );
            (glare.Transform.LocalPosition, glare.Transform.LocalScale) = (place, new Vector3(GlareSize));
            glare.SceneObject.AddComponent(new LampGlare { Lamp = lamp, Own = glare });
        }

        return new ChristmasTreeLight { Renderer = lamp, OnMaterial = lit };
    }

    /// <summary>Shines as brightly as its lamp.</summary>
    private sealed class LampGlare : Component
    {
        private const float Strength = 0.16f;

        private static readonly PropertyId Emission = "_EmissionColor";

        public required MeshRenderer Lamp { get; set; }

        public required MeshRenderer Own { get; set; }

        protected override void LateUpdate()
        {
            // The lamp must have a material whenever this runs. It is read anew each time, because
            // the renderer's material may have been exchanged.
            var light = Lamp.Material!.GetColor(Emission);
            // An emission with alpha 0 hides the glare altogether.
            Own.IsEnabled = light.A > 0f;
            // Passes on 0.16 of the lamp's light: the red of 4 in an amber lamp becomes 0.64.
            Own.Values.Set(Emission, light * new Color(Strength, Strength, Strength));
        }
    }
}
