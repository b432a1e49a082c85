/*
 * Draws a slanted band of light as two mesh quads whose position is the single number Place. A
 * looping clip drives Place, and BuildMesh turns it into coordinates and cuts the band at the
 * sides of the surface. AddTo puts the sheen and its animator on a child of the surface, where the
 * Active parameter chooses between the loop and an idle state that holds the band out of sight.
 */
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using PDLX.Kit.Painting;

namespace PDLX.Kit.Motion;

/// <summary>A lean band of light that crosses a lean surface now and then.</summary>
public sealed class Sheen : MeshGraphic
{
    /// <summary>The animator's parameter that lets the band run.</summary>
    public const string Active = "Active";
    public const string LoopState = "SheenButton";
    /// <summary>
    /// The whole loop with its pause: Place rests at 0 for 3.3 seconds and crosses in the last 0.7.
    /// SheenDelayAnimator divides by this length by default to find a sibling's phase.
    /// </summary>
    public const float LoopSeconds = 4f;

    private const float CrossSeconds = 0.7f;
    private const float Width = 46f;
    private const float Brightness = 0.38f;

    private static readonly AnimatedProperty BandPlace = AnimatedProperty.Of<Sheen>(
        sheen => sheen.Place,
        (sheen, place) => sheen.Place = place
    );

    private static readonly AnimationController Loop = new()
    {
        States =
        [
            new AnimationState(
                LoopState,
                new AnimationClip(LoopState, LoopSeconds)
                {
                    Loops = true,
                    Tracks =
                    [
                        new AnimationTrack(
                            "",
                            BandPlace,
                            AnimationCurve.Linear((0f, 0f), (LoopSeconds - CrossSeconds, 0f), (LoopSeconds, 1f))
                        ),
                    ],
                }
            ),
            new AnimationState("Idle", new AnimationClip("Idle", 0f) { Tracks = [AnimationTrack.Hold("", BandPlace, 0f)] }),
        ],
        Transitions =
        [
            new AnimationTransition(LoopState, "Idle", AnimationCondition.Is(Active, false)),
            new AnimationTransition("Idle", LoopState, AnimationCondition.Is(Active)),
        ],
    };

    public Sheen() => IsHitTarget = false;

    /// <summary>How far the band has come, from 0 to 1; it cannot be seen at either end.</summary>
    public float Place
    {
        get;
        set => SetLook(ref field, value);
    }

    public static SceneObject AddTo(SceneObject surface)
    {
        var light = surface.Fill(1f, SurfaceSprite.FootHeight, 1f, 1f);
        light.Name = "Sheen";
        light.AddComponent(new Engine.UI.Layout.LayoutElement { IgnoresLayout = true });
        light.AddComponent<Sheen>();
        // Last, because an animator looks for what it moves as soon as it runs.
        light.AddComponent(new Animator { Controller = Loop, UsesUnscaledTime = true }).SetBool(Active, true);
        return light;
    }

    /// <summary>
    /// Asks for the loop again on activation. The animator may be missing here, since AddTo adds it
    /// after the sheen.
    /// </summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        GetComponent<Animator>()?.SetBool(Active, true);
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var area = Area;
        // Place 0 puts the band's right edge on the surface's left side, and Place 1 its left edge
        // on the right side. On a surface 200 wide that starts at 0, the middle runs from -23 to
        // 223.
        var middle = area.X + (Place * (area.Width + Width)) - (Width / 2f);
        // Two halves, because the light rises to the middle and falls again, while one quad only
        // blends from side to side.
        AddHalf(mesh, area, middle - (Width / 2f), middle, 0f, Brightness);
        AddHalf(mesh, area, middle, middle + (Width / 2f), Brightness, 0f);
    }

    /// <summary>Cut off where the surface ends.</summary>
    private static void AddHalf(UiMesh mesh, Rect area, float from, float to, float lightFrom, float lightTo)
    {
        // A half that lies wholly outside ends up with left at or beyond right and adds no quad.
        var (left, right) = (Math.Max(from, area.X), Math.Min(to, area.Right));
        if (left >= right)
            return;

        // Half the lean goes to each end: at a height of 50 the lower corners move 4.4 to the left
        // and the upper ones 4.4 to the right.
        var (uv, shift) = (mesh.Uv(0.5f, 0.5f), Lettering.Lean * area.Height / 2f);
        var (first, last) = (LightAt(left), LightAt(right));
        mesh.AddQuad(
            new MeshVertex(new Vector2(left - shift, area.Y), first, uv),
            new MeshVertex(new Vector2(left + shift, area.Top), first, uv),
            new MeshVertex(new Vector2(right + shift, area.Top), last, uv),
            new MeshVertex(new Vector2(right - shift, area.Y), last, uv)
        );

        // Measured along the uncut half, so a cut edge keeps the light it would have there: 10
        // units into the rising half of 23 gives about 0.17.
        Color LightAt(float x) => Color.White.WithAlpha(float.Lerp(lightFrom, lightTo, (x - from) / (to - from)));
    }
}
