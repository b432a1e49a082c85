/*
 * Places a fixed group of animated people around the starting line. AddTo makes one scene object
 * for each entry of People, which holds place and heading, and below it a figure that carries the
 * mesh. The animator on the person moves only that figure, so the swaying doesn't overwrite place
 * and heading. All of them share one controller with a single looping clip.
 */
using Engine.UI.Animation;
using PDLX.Content.Art.Places;
using PDLX.Shared;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>The people at the starting line: the teams behind their cars, and those who look after the start.</summary>
internal static class StartCrew
{
    /// <summary>
    /// The animation tracks find the child by this name, so the child and both tracks must use the
    /// same one.
    /// </summary>
    private const string Figure = "Figure";

    /// <summary>Place on the ground, and where somebody looks: 0 is down the strip.</summary>
    private static readonly (float X, float Z, float Heading)[] People =
    [
        (6.5f, -16.5f, -20f),
        (6.2f, -18f, -8f),
        (6.7f, -19.2f, -30f),
        (-6.4f, -9.8f, 25f),
        (-6.6f, -11.4f, 12f),
        (-6.1f, -13f, 30f),
        (0.25f, -15f, 0f),
        (-0.5f, -16.2f, 10f),
        (8.4f, -20f, -60f),
        (8.6f, -26f, 180f),
        (-8.5f, -24f, 70f),
        (-8.3f, -29f, 20f),
        (-8.7f, 8f, 110f),
        (8.6f, 10f, -100f),
    ];

    private static readonly AnimationController Waiting = new() { States = [new AnimationState("Waiting") { Clip = BuildClip() }] };

    public static void AddTo(SceneObject place)
    {
        var crew = new SceneObject("Crew", place);
        for (var i = 0; i < People.Length; i++)
        {
            var (x, z, heading) = People[i];
            // The tag depends on the position in the list: indices 0, 3, 6, 9 and 12 get it, so
            // inserting somebody can change it for those who follow.
            var person = new SceneObject("Person", crew) { Tag = i % 3 == 0 ? CrowdGroup.WomanTag : "" };
            (person.Transform.LocalPosition, person.Transform.LocalEulerAngles) = (
                new Vector3(x, 0f, z),
                new Vector3(0f, heading + 90f, 0f)
            );
            new SceneObject(Figure, person).AddComponent(
                new MeshRenderer
                {
                    Mesh = CrewFigure.Full,
                    ReducedMesh = CrewFigure.Reduced,
                    Materials = [CrewFigure.Material],
                }
            );
            person.AddComponent(new Animator { Controller = Waiting });
        }

        crew.AddComponent<CrowdGroup>();
    }

    /// <summary>Shifts the weight from leg to leg and looks about.</summary>
    private static AnimationClip BuildClip()
    {
        var turn = AnimatedProperty.Of<Transform>(
            static place => place.LocalEulerAngles.Y,
            static (place, degrees) => place.LocalEulerAngles = new Vector3(0f, degrees, 0f)
        );
        // People are turned by their heading plus 90, so the figure's way along Z runs across the
        // direction they look in: they sway sideways.
        var lean = AnimatedProperty.Of<Transform>(
            static place => place.LocalPosition.Z,
            static (place, way) => place.LocalPosition = new Vector3(0f, 0f, way)
        );
        // Both curves end at 9 seconds, the length of the clip, with the 0 they start from, so
        // that the loop doesn't jump.
        return new AnimationClip("Waiting", 9f)
        {
            Loops = true,
            Tracks =
            [
                new AnimationTrack(
                    Figure,
                    turn,
                    AnimationCurve.Smooth((0f, 0f), (1.5f, 22f), (3.4f, 20f), (4.6f, -16f), (7f, -10f), (9f, 0f))
                ),
                new AnimationTrack(Figure, lean, AnimationCurve.Smooth((0f, 0f), (2f, 0.05f), (5f, -0.05f), (9f, 0f))),
            ],
        };
    }
}
