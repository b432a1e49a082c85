/*
 * Switches a car's lamps on and off to suit the scene's current light. Start measures the headlamp
 * mesh and hangs one glare in front of each side, as children of the headlamps so that they follow
 * the body. Update then watches the light preset, and rewrites the lamps' emission and the glares'
 * activity only when it differs from the one last applied.
 */
using Engine.Rendering.Materials;
using PDLX.Content.Art.Places;

namespace PDLX.Content.Templates.Cars;

/// <summary>Lights a car's lamps when it gets dark.</summary>
public sealed class CarLamps : Component
{
    /// <summary>A sun below this many degrees asks for light.</summary>
    private const float LowSun = 15f;

    private const float GlareSize = 0.6f;

    private static readonly PropertyId Emission = "_EmissionColor";
    private static readonly Color White = new(3.4f, 3.1f, 2.6f);
    private static readonly Color Red = new(1.5f, 0.02f, 0.01f);
    private static readonly Color Off = new(0f, 0f, 0f);
    private static readonly Material Glow = Glare.Create("glare of headlamps").Set("_Strength", 0.55f);

    private readonly List<SceneObject> glares = [];
    private LightPreset? shown;

    public required MeshRenderer Headlamps { get; set; }

    public required MeshRenderer Taillamps { get; set; }

    protected override void Start()
    {
        // A lamp on either side, or none at all.
        var lenses = Headlamps.Mesh!.Vertices.Select(static vertex => vertex.Position).Where(static place => place.X > 0f).ToArray();
        // Without lenses the list of glares stays empty, which Update tolerates; Aggregate would
        // throw on an empty array.
        if (lenses.Length == 0)
            return;

        // The mean of the right lens's vertices. A middle at X 0.6 gives glares at -0.6 and 0.6.
        var middle = lenses.Aggregate(Vector3.Add) / lenses.Length;
        foreach (var side in (float[])[-1f, 1f])
        {
            var glare = new SceneObject("Glare", Headlamps.SceneObject);
            (glare.Transform.LocalPosition, glare.Transform.LocalScale) = (middle * new Vector3(side, 1f, 1f), new Vector3(GlareSize));
            glare.AddComponent(
                new MeshRenderer
                {
                    Mesh = Glare.Square,
                    Materials = [Glow],
                    CastsShadows = false,
                }
            );
            glares.Add(glare);
        }
    }

    protected override void Update()
    {
        var light = World.Rendering.Look.Light;
        if (light == shown)
            return;

        shown = light;
        // One reason is enough: a dry scene without floodlights still lights the lamps at an
        // elevation of 12 degrees, but not at exactly 15.
        var isDark = light.Floodlights > 0f || light.Wetness > 0f || light.KeyElevation < LowSun;
        Headlamps.Values.Set(Emission, isDark ? White : Off);
        Taillamps.Values.Set(Emission, isDark ? Red : Off);
        foreach (var glare in glares)
            glare.IsActive = isDark;
    }
}
