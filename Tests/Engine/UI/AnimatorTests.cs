/*
 * Checks the animator: how it moves between states, calls methods on its object and reacts to
 * being switched off. The constructor builds a sign with a lamp below it and a controller with the
 * states Idle, Rising and Pulsing. Tests drive it by triggers and numbers or by Play, and pass
 * time either directly through Advance or through the test world. Clip events reach the Receiver
 * by method name, and its list shows which calls came and in what order.
 */
using Engine.UI.Animation;

namespace Tests.Engine.UI;

public sealed class AnimatorTests : IDisposable
{
    /// <summary>
    /// Moves the sign itself, as the empty path says, from 0 to 100 in one second. The events are
    /// listed out of order and must still come by time.
    /// </summary>
    private static readonly AnimationClip Rise = new("Rise", 1f)
    {
        Tracks = [new AnimationTrack("", AnimatedProperty.Y, AnimationCurve.Linear((0f, 0f), (1f, 100f)))],
        Events = [new AnimationEvent(1f, nameof(Receiver.Risen)), new AnimationEvent(0.5f, nameof(Receiver.Passed), "half")],
    };

    /// <summary>
    /// Scales the child named Lamp from 1 to 3 in 0.4 seconds and starts over, with a beat at the
    /// start of each round.
    /// </summary>
    private static readonly AnimationClip Pulse = new("Pulse", 0.4f)
    {
        Loops = true,
        Tracks = [new AnimationTrack("Lamp", AnimatedProperty.Scale, AnimationCurve.Linear((0f, 1f), (0.4f, 3f)))],
        Events = [new AnimationEvent(0f, nameof(Receiver.Passed), "beat")],
    };

    private readonly TestWorld test = new();
    private readonly SceneObject place;
    private readonly SceneObject lamp;
    private readonly Receiver receiver;
    private readonly Animator animator;

    public AnimatorTests()
    {
        place = test.Scene.CreateUi("Sign");
        lamp = SceneObject.CreateUi("Lamp", place);
        receiver = place.AddComponent<Receiver>();
        // Idle is left once Show is set and Page is 2. Rising has no condition towards Pulsing and
        // moves on when its clip is over. The transition without a source applies from any state,
        // with a blend of half a second.
        animator = place.AddComponent(
            new Animator
            {
                Controller = new AnimationController
                {
                    States =
                    [
                        new AnimationState("Idle"),
                        new AnimationState("Rising", Rise) { ExpectedEvents = [nameof(Receiver.Risen)] },
                        new AnimationState("Pulsing", Pulse),
                    ],
                    Transitions =
                    [
                        new AnimationTransition("Idle", "Rising", AnimationCondition.Trigger("Show"), AnimationCondition.Is("Page", 2)),
                        new AnimationTransition("Rising", "Pulsing"),
                        new AnimationTransition(null, "Idle", AnimationCondition.Trigger("Reset")) { BlendSeconds = 0.5f },
                    ],
                },
            }
        );
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_short_clip_ends_within_any_long_frame()
    {
        animator.Controller = new AnimationController
        {
            States = [new AnimationState("Waiting", new AnimationClip("Waiting", 0.04f)), new AnimationState("Shown")],
            Transitions = [new AnimationTransition("Waiting", "Shown")],
        };

        // Tries frame lengths from 50 to 500 milliseconds against a clip of 40, so that no
        // rounding of the left-over time leaves the state hanging.
        for (var milliseconds = 50; milliseconds <= 500; milliseconds++)
        {
            animator.Play("Waiting");
            animator.Advance(milliseconds / 1000f);
            Assert.Equal("Shown", animator.State);
        }
    }

    [Fact]
    public void States_follow_parameters_call_methods_and_hand_on_the_time_they_do_not_need()
    {
        // The trigger alone is not enough. It stays set until Page fits as well, and needs no
        // second call.
        animator.SetTrigger("Show");
        test.Advance(0.1);
        Assert.Equal("Idle", animator.State);

        animator.SetInt("Page", 2);
        // Idle uses up no time, so the whole 0.6 seconds go to Rising: 60 of 100 units, past the
        // event at 0.5.
        animator.Advance(0.6f);
        Assert.Equal(("Rising", 60f), (animator.State, MathF.Round(place.Rect.AnchoredPosition.Y)));
        Assert.Equal(["half"], receiver.Calls);

        // Rising needs 0.4 of the 0.5 seconds, and the remaining 0.1 passes on to Pulsing. That is
        // 0.1 / 0.4 = 0.25 of its clip, at a scale of 1 + 2 * 0.25 = 1.5.
        animator.Advance(0.5f);
        Assert.Equal("Pulsing", animator.State);
        Assert.Equal(0.25f, animator.NormalizedTime, 0.001);
        Assert.Equal(1.5f, lamp.Transform.LocalScale.X, 0.001);
        // Pulsing is now 0.9 seconds old, which is 2.25 rounds: the normalized time counts rounds
        // instead of wrapping. Beats came at 0, 0.4 and 0.8.
        animator.Advance(0.8f);
        Assert.Equal(["half", "risen", "beat", "beat", "beat"], receiver.Calls);
        Assert.Equal(2.25f, animator.NormalizedTime, 0.001);
    }

    [Fact]
    public void A_state_that_is_over_without_its_expected_call_is_reported()
    {
        // Starts at 0.6 of the clip and applies the pose at once, without a frame in between.
        animator.Play("Rising", 0.6f);
        Assert.Equal(60f, place.Rect.AnchoredPosition.Y, 0.001);
        // Rising is left before its event at the end, so the expected Risen never came, and the
        // warning must name both state and method.
        animator.SetTrigger("Reset");
        test.AdvanceFrames(1);

        Assert.Contains(
            test.LogLines,
            line => line.Kind == LogKind.Warning && line.Text.Contains("'Rising'") && line.Text.Contains("'Risen'")
        );
        Assert.Equal("Idle", animator.State);
    }

    [Fact]
    public void Switching_the_object_off_begins_anew_unless_the_state_is_kept()
    {
        animator.Play("Pulsing", 0.5f);
        place.IsActive = false;
        place.IsActive = true;
        Assert.Equal("Idle", animator.State);

        animator.KeepsStateWhenDisabled = true;
        animator.Play("Pulsing", 0.5f);
        place.IsActive = false;
        // Time that passes while the object is off does not move the kept state along.
        test.Advance(1);
        place.IsActive = true;
        Assert.Equal(("Pulsing", 0.5f), (animator.State, animator.NormalizedTime));
    }

    private sealed class Receiver : Component
    {
        public List<string> Calls { get; } = [];

        public void Risen() => Calls.Add("risen");

        public void Passed(string where) => Calls.Add(where);
    }
}
