/*
 * Checks the steps that move, scale, turn, resize, fade, colour, count and play sounds on scene
 * objects. Some tests queue a step on an object and let the world advance; others call `Update` or
 * `Finish` directly and read the property back. Most use a step of one second updated by half, so
 * the expected value is the midpoint between start and goal. The constructor sets up the shared
 * objects, and xUnit makes a new instance for each test, so changes do not carry over.
 */
using Engine.Audio;
using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Actions;

namespace Tests.Runtime.Actions;

/// <summary>Steps that change things on the screen.</summary>
public sealed class PropertyActionTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly SceneObject panel;
    private readonly SceneObject picture;
    private readonly Image image;

    public PropertyActionTests()
    {
        panel = test.Scene.CreateUi("panel");
        // The image sits on a child of the panel, so a step on the panel has to look through its
        // children to reach it.
        picture = SceneObject.CreateUi("picture", panel);
        image = picture.AddComponent<Image>();
    }

    [Fact]
    public void Queued_moves_start_where_the_last_one_ended()
    {
        panel.Rect.AnchoredPosition = new Vector2(5f, 5f);
        panel.AddAction(panel.Rect.MoveBy(0.5f, new Vector2(10f, 0f)));
        // Built while the panel is still at 5, but it must read its start when its turn comes, at
        // 15. Halfway to 25 is then 20; a start taken at queueing time would give 15.
        panel.AddAction(panel.Rect.MoveTo(0.5f, new Vector2(25f, 5f)));

        test.Advance(0.25);
        Assert.Equal(10f, panel.Rect.AnchoredPosition.X, 1e-3f);
        test.Advance(0.5);
        Assert.Equal(20f, panel.Rect.AnchoredPosition.X, 1e-3f);
        test.Advance(0.5);
        Assert.Equal(new Vector2(25f, 5f), panel.Rect.AnchoredPosition);
    }

    [Fact]
    public void A_skipped_move_goes_its_whole_way_from_where_the_object_is()
    {
        var crate = test.Scene.Create("crate").Transform;
        // The given start of 9 does not count here. The crate is at 1 when the move is finished,
        // so the offset leads to (2, 3, 4) and not (10, 11, 12).
        var move = MoveAction.CreateRelativeMovement(crate, 1f, new Vector3(9f), new Vector3(1f, 2f, 3f), useLocalCoordinates: true);
        crate.LocalPosition = Vector3.One;

        move.Finish();

        Assert.Equal(new Vector3(2f, 3f, 4f), crate.LocalPosition);
    }

    [Fact]
    public void Scales_grow_evenly_or_each_way_by_itself()
    {
        // A single array of control points drives all three axes alike.
        var uniform = new ScaleAction(
            panel.Transform,
            1f,
            [
                [1f, 2f],
            ]
        );
        uniform.Update(0.5f);
        Assert.Equal(new Vector3(1.5f), panel.Transform.LocalScale);

        // Starts from the 1.5 left by the step above, so X is halfway to 2.5 at 2, while Y and Z
        // are already at their goal.
        panel.Transform.ScaleTo(1f, new Vector3(2.5f, 1.5f, 1.5f)).Update(0.5f);
        Assert.Equal(new Vector3(2f, 1.5f, 1.5f), panel.Transform.LocalScale);
    }

    [Fact]
    public void Half_a_half_turn_is_a_quarter_turn()
    {
        var turn = new RotationAction(panel.Transform, 1f, 0f, 180f);

        turn.Update(0.5f);
        Assert.Equal(90f, panel.Transform.EulerAngles.Z, 1e-3f);
        turn.Update(0.5f);
        // Adds 90 degrees to the 180 that the finished turn has reached.
        RotationAction.CreateRelativeRotation(panel.Transform, 1f, 90f).Finish();

        Assert.Equal(270f, panel.Transform.EulerAngles.Z, 1e-3f);
    }

    [Fact]
    public void A_turn_through_no_rotation_at_all_keeps_the_last_one()
    {
        // The quaternions for 0 and 360 degrees are each other's negatives, so a plain blend
        // halfway between them has length 0 and is no rotation. A length of 1 shows that the
        // transform never received it.
        var turn = new RotationAction(panel.Transform, 1f, 0f, 360f);

        turn.Update(0.5f);

        Assert.Equal(1f, panel.Transform.Rotation.Length(), 1e-4f);
    }

    [Fact]
    public void An_object_takes_over_the_whole_state_of_another()
    {
        var goal = test.Scene.Create("goal").Transform;
        goal.SetPositionAndRotation(new Vector3(2f, 4f, 6f), Rotations.FromEulerDegrees(0f, 90f, 0f));
        goal.LocalScale = new Vector3(3f);
        var mover = test.Scene.Create("mover").Transform;

        var way = mover.AnimateTo(1f, goal);
        // The goal's state is taken when the step is built. Moving the goal afterwards changes
        // nothing, and the mover still passes (1, 2, 3) on its way to (2, 4, 6).
        goal.Position = Vector3.Zero;
        way.Update(0.5f);
        Assert.Equal((new Vector3(1f, 2f, 3f), new Vector3(2f)), (mover.Position, mover.LocalScale));
        way.Finish();

        Assert.Equal(90f, mover.EulerAngles.Y, 1e-3f);
    }

    [Fact]
    public void Sizes_fills_and_volumes_start_from_what_is_there()
    {
        var element = picture.AddComponent(new LayoutElement { PreferredWidth = 10f, PreferredHeight = 20f });
        element.ResizeBy(1f, new Vector2(10f, -10f)).Update(0.5f);
        Assert.Equal((15f, 15f), (element.PreferredWidth, element.PreferredHeight));

        image.FillAmount = 0.5f;
        new ImageFillAction(image, 1f, 1f).Update(0.5f);
        Assert.Equal(0.75f, image.FillAmount);
        // Starts from the 0.75 left by the step before, so halfway to 0.25 is 0.5.
        new ImageFillAction(image, 1f, 0.25f, startFillGiven: true).Update(0.5f);
        Assert.Equal(0.5f, image.FillAmount);

        var source = panel.AddComponent(new AudioSource { Volume = 0.5f });
        new FadeAudioAction(source, 1f, 0f).Update(0.5f);
        Assert.Equal(0.25f, source.Volume);
    }

    [Fact]
    public void Numbers_count_in_a_label()
    {
        var label = panel.AddComponent<Label>();
        // An odd number of this size has no exact `float` form, so the last digit would be wrong
        // if the final value went through one.
        var count = new TextNumberAction(label, 1f, 0, 33_333_333, "+{0} $") { StringFormat = "N0" };
        count.Update(0f);
        Assert.Equal("+0 $", label.Text);
        count.Update(1f);
        Assert.Equal("+33,333,333 $", label.Text);

        label.Text = " 10 ";
        // The start is read from the label, spaces and all. Fractions go towards the goal:
        // counting up, 12.4 shows as 13; counting down from 13, 9.88 shows as 9. Text that is not
        // a number counts as 0.
        new TextNumberAction(label, 1f, 20).Update(0.24f);
        Assert.Equal("13", label.Text);
        new TextNumberAction(label, 1f, 0).Update(0.24f);
        Assert.Equal("9", label.Text);
        label.Text = "none";
        new TextNumberAction(label, 1f, 10).Update(0.5f);
        Assert.Equal("5", label.Text);
    }

    [Fact]
    public void Fading_out_hides_the_object_and_keeps_its_looks()
    {
        image.Renderer.Alpha = 0.8f;
        // The fade is queued on another object because it ends by switching the panel off.
        test.Scene.Create("director").AddAction(panel.FadeOut(0.5f));

        test.Advance(0.25);
        Assert.Equal(0.4f, image.Renderer.Alpha, 1e-3f);
        test.Advance(0.3);
        Assert.False(panel.IsActive);
        // The alpha is put back once the panel is hidden. `FadeIn` relies on that: it climbs from
        // 0 to the 0.8 it finds.
        Assert.Equal(0.8f, image.Renderer.Alpha);

        test.Scene.Create("director").AddAction(panel.FadeIn(0.5f));
        test.Advance(0.25);
        Assert.True(panel.IsActive);
        Assert.Equal(0.4f, image.Renderer.Alpha, 1e-3f);
        test.Advance(0.3);
        Assert.Equal(0.8f, image.Renderer.Alpha, 1e-6f);
    }

    [Fact]
    public void A_fade_outlives_what_it_fades()
    {
        var fade = new FadeAction(image, 1f, 0f);
        fade.Update(0.5f);
        Assert.Equal(0.5f, image.Color.A);
        picture.DestroyNow();

        // With its target destroyed, the step reports that it is done instead of throwing, so a
        // queue holding it can move on. A null target is accepted as well.
        Assert.True(fade.Update(0.5f));
        Assert.Equal(0.5f, image.Color.A);
        new FadeAction(null, 1f, 0f).Finish();
    }

    [Fact]
    public void Colours_change_beside_a_fade()
    {
        var fade = new FadeAction(image, 1f, 0f);
        // The three arrays are red, green and blue. Their first points are replaced by the image's
        // present colour, white, so green goes from 1 to 1 and the others are at 0.5. Alpha is
        // left to the fade running beside it.
        var paint = new ColorAction(
            image,
            1f,
            [
                [0f, 0f],
                [0f, 1f],
                [0f, 0f],
            ],
            shouldResetFirstPoint: true
        );

        fade.Update(0.5f);
        paint.Update(0.5f);

        Assert.Equal(new Color(0.5f, 1f, 0.5f, 0.5f), image.Color);
        panel.FadeColorTo(1f, Color.Black).Finish();
        Assert.Equal(Color.Black, image.Color);
    }

    [Fact]
    public void Sprites_in_the_scene_fade_and_take_colours_like_all_else()
    {
        var coin = test.Scene.Create("coin");
        var sprite = coin.AddComponent<SpriteRenderer>();

        coin.FadeTo(1f, 0.5f).Finish();
        Assert.Equal(Color.White.WithAlpha(0.5f), sprite.Color);
        coin.FadeColorTo(1f, Color.Black).Finish();
        Assert.Equal(Color.Black, sprite.Color);
    }

    [Fact]
    public void Renderers_that_share_a_material_fade_by_themselves()
    {
        var material = new Material(new Shader("Plain", "")) { Color = Color.White };
        var (left, right) = (test.Scene.Create("left"), test.Scene.Create("right"));
        left.AddComponent<MeshRenderer>().Material = material;
        right.AddComponent<MeshRenderer>().Material = material;

        // Writing to the shared material would fade both objects, so the left renderer must end up
        // with a material of its own.
        left.FadeTo(1f, 0f).Finish();

        Assert.Equal(0f, left.GetComponent<MeshRenderer>()!.Material!.Color.A);
        Assert.Equal(1f, right.GetComponent<MeshRenderer>()!.Material!.Color.A);
    }

    [Theory]
    [InlineData(0f, false, 1, 0)]
    [InlineData(0f, true, 1, 1)]
    [InlineData(0.5f, false, 1, 0)]
    public void Sounds_play_once_or_loop_and_skipped_ones_only_when_important(float duration, bool isImportant, int played, int skipped)
    {
        var clip = new AudioClip("clang", new float[AudioClip.SampleRate]);

        new PlaySoundAction(clip, Vector3.Zero, duration, isImportant).Update(0f);
        Assert.Equal(played, Playing().Length);
        Assert.Equal((duration > 0f, AudioGroup.Sfx), (Playing()[0].IsLooping, Playing()[0].Group));
        // Clears the sources of the first half, so that the next count holds only what `Finish`
        // started.
        foreach (var source in Playing())
            source.SceneObject.DestroyNow();

        new PlaySoundAction(clip, Vector3.Zero, duration, isImportant).Finish();
        Assert.Equal(skipped, Playing().Length);

        AudioSource[] Playing() => [.. test.Scene.FindAll<AudioSource>().Where(source => source.IsPlaying)];
    }

    [Fact]
    public void A_looping_sound_lasts_as_long_as_its_step()
    {
        // The clip repeats until the step's half second is over, and then its source leaves the
        // scene too.
        panel.AddAction(new PlaySoundAction(new AudioClip("hum", new float[480]), Vector3.Zero, 0.5f, important: false));

        test.Advance(0.4);
        Assert.True(Assert.Single(test.Scene.FindAll<AudioSource>()).IsPlaying);
        test.Advance(0.2);
        Assert.Empty(test.Scene.FindAll<AudioSource>());
    }

    [Fact]
    public void Curves_that_cannot_be_are_refused()
    {
        Refuse("Bezier actions must have at least one array to animate over.", () => new RunnableBezierAction(1f, _ => { }));
        Refuse(
            "Bezier action control arrays must have at least one value.",
            () =>
                new RunnableBezierAction(
                    1f,
                    _ => { },
                    [
                        [],
                    ]
                )
        );
        // The bad value is the last one here and the first one in the fade below, so both ends are
        // covered.
        Refuse(
            "Fill Actions must always start and end at a fill above 0.",
            () => new ImageFillAction(image, 1f, [0.2f, 0.5f, -0.1f], false)
        );
        Refuse("Fade Actions must always start and end at an opacity above 0.", () => new FadeAction(image, 1f, [-0.1f, 1f], false));
        Refuse(
            "Color Actions must have either 3 or 4 control point arrays.",
            () =>
                new ColorAction(
                    image,
                    1f,
                    [
                        [0f],
                        [1f],
                    ],
                    false
                )
        );

        // The constructor itself must throw, before any update. xUnit accepts only this exact
        // exception type, and naming a parameter in the exception would lengthen the message and
        // fail the comparison.
        static void Refuse(string message, Func<IAction> build) => Assert.Equal(message, Assert.Throws<ArgumentException>(build).Message);
    }

    public void Dispose() => test.Dispose();
}
