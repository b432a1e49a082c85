/*
 * Lays the race instruments over a page and lets a slider drive them in place of a car. Build adds
 * one handler that turns each throttle value into needle, speed, tree and glow, and another that
 * judges a shift by the same value. PerfectFrom and PerfectTo are shared by the gauge mark, the
 * glow and the shift. BuildSlip adds a time slip with fixed values.
 */
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Pictures;

namespace PDLX.Content.Scenes.Development.Gallery;

/// <summary>What lies over the picture of a race. The slider is the throttle.</summary>
internal static class RacePage
{
    private const float PerfectFrom = 0.72f;
    private const float PerfectTo = 0.88f;

    public static void Build(SceneObject page)
    {
        var glow = page.AddEdgeGlow();
        var tree = page.At(Edge.Center, .045f, .15f, .066f, .458f).AddStartingTree();
        var gauge = page.At(Edge.Center, .08f, .12f, .278f, .605f).AddGauge();
        // Turns the middle of the perfect range into an angle on the same scale as the needle: a
        // share of 0.8 lies at 0.6 of Sweep.
        var middle = float.Lerp(-GaugeSprites.Sweep, GaugeSprites.Sweep, (PerfectFrom + PerfectTo) / 2f);
        gauge.PerfectPivot.LocalEulerAngles = new Vector3(0f, 0f, middle);

        var plate = page.At(Edge.Top, .387f, .15f, .227f, .089f).AddFeedbackPlate("Shift to 4!");
        plate.Plate.Color = Palette.Steel;
        var speed = page.At(Edge.Center, .38f, .3f, .24f, .2f).AddText("0", Lettering.Hero, null, Engine.Text.HorizontalAlignment.Center);
        speed.Look = Lettering.Chrome;

        var throttle = page.At(Edge.Center, .4f, .56f, .2f, .045f).AddSlider();
        throttle.Changed.Add(share =>
        {
            gauge.Needle.LocalEulerAngles = new Vector3(0f, 0f, float.Lerp(-GaugeSprites.Sweep, GaugeSprites.Sweep, share));
            speed.Text = $"{share * 226f:N0}";
            tree.Progress = share;
            // Outside the perfect range the glow brightens with the throttle: a share of 0.6 gives
            // red 0.3 and green 0.21.
            glow.Color = share is >= PerfectFrom and <= PerfectTo ? Palette.SignalGreen : new Color(share * 0.5f, share * 0.35f, 0f);
        });
        // Set after the handler is added, so that it can catch this first change; 0.6 reads as 136
        // on the speed.
        throttle.Value = 0.6f;

        var shift = page.At(Edge.Center, .42f, .65f, .16f, .08f).AddButton("Shift", ButtonStyle.Race);
        shift.Clicked.Add(() =>
        {
            // Judged before the throttle drops to 0.35 below, which would otherwise be the value
            // tested.
            var isPerfect = throttle.Value is >= PerfectFrom and <= PerfectTo;
            (plate.Text.Text, plate.Plate.Color) = isPerfect ? ("Perfect shift!", Palette.SignalGreen) : ("Too early", Palette.SignalRed);
            plate.GetComponent<Punch>()!.Play();
            if (isPerfect)
                glow.Flash(Palette.SignalGreen);
            throttle.Value = 0.35f;
        });

        BuildSlip(page);
    }

    private static void BuildSlip(SceneObject page)
    {
        (string Name, string Left, string Right, int Best)[] values =
        [
            ("Reaction", ".087", ".143", 0),
            ("60 ft", ".982", "1.004", 0),
            ("330 ft", "2.711", "2.698", 1),
            ("1/8 mile", "4.102", "4.126", 0),
            ("1/8 mile speed", "171.23", "169.80", 0),
            ("1,000 ft", "5.281", "5.334", 0),
            ("1,000 ft speed", "226.41", "227.05", 1),
            ("Total", "5.368", "5.477", 0),
        ];
        // The names fix the rows and their order, and Zip then pairs rows and values by position.
        var slip = page.At(Edge.Right, .66f, .13f, .31f, .62f).AddTimeSlip([.. values.Select(value => value.Name)]);
        foreach (var (row, value) in slip.Rows.Zip(values))
        {
            (row.Left.Text, row.Right.Text) = (value.Left, value.Right);
            // Best is entered by hand, since a lower time wins but so does a higher speed: 2.698
            // beats 2.711 at 330 ft, and 227.05 beats 226.41 at 1,000 ft.
            row.Best = value.Best == 0 ? row.Left : row.Right;
        }

        page.At(Edge.Right, .76f, .79f, .12f, .07f).AddButton("Print").Clicked.Add(slip.Feed);
    }
}
