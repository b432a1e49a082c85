/*
 * Describes a drag car with a one-piece body, as measures and as steps that draw and build it.
 * Shape and the two axles set out the body and its wheels. PaintFace and PaintMask then draw on
 * flat pictures of the body, one for each view, while AddParts adds solid parts to a CarAssembly
 * and asks its surface how high the engine sits. All of them share one frame in metres: z runs
 * forward from the rear axle, y up from the ground and x across from the middle, so a change to
 * the body's outline has to be followed by hand in the numbers further down.
 */
using PDLX.Content.Art.Cars.Parts;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Kinds;

/// <summary>A one-piece shell, long before and high behind, over a nitro engine.</summary>
public sealed class FunnyCar : CarKind
{
    /// <summary>
    /// One side window range, from -0.1 to 0.95, lies within the span of the Roof curve, -1.05 to
    /// 1.72.
    /// </summary>
    private static readonly CabinWindows Windows = new(0.86f, -0.62f, [(-0.1f, 0.95f)], HasChrome: false)
    {
        PillarLean = 0.6f,
        RearScreenShare = 0.5f,
    };

    /// <summary>
    /// Each curve is a list of "position value" pairs in rising order. Width, Sill, Shoulder and
    /// Top all run from tail to nose, -1.12 to 4.22, and Roof and Glass share -1.05 to 1.72, so a
    /// longer body means new end points in the whole group. The roof line starts and ends a little
    /// below Top, at 1.72 with 0.88 against about 0.94, which sinks the ends of the cabin into the
    /// body. Arches repeat the position and third number of the axles below.
    /// </summary>
    public override BodyShape Shape { get; } =
        new()
        {
            Width = "-1.12 .86, -.6 .95, 0 .985, .6 .965, 1.4 .9, 2.3 .9, 3.18 .955, 3.8 .92, 4.22 .8",
            Sill = "-1.12 .44, -.7 .3, -.45 .16, 1 .12, 3.6 .09, 4.22 .13",
            Shoulder = "-1.12 1.02, -.5 1.04, 0 1.03, .6 .97, 1.4 .87, 2.4 .8, 3.18 .755, 3.8 .62, 4.1 .47, 4.22 .36",
            Top = "-1.12 1.04, -.5 1.06, .4 1.03, 1.4 .96, 2.3 .9, 3.18 .785, 3.8 .645, 4.1 .49, 4.22 .38",
            Roof = "-1.05 1.03, -.7 1.1, -.3 1.2, .1 1.285, .45 1.3, .75 1.275, 1.05 1.17, 1.4 1.02, 1.72 .88",
            Glass = "-1.05 .8, -.2 .79, .6 .75, 1.72 .7",
            Lean = 0.2f,
            Side = "0 .05, .08 .015, .3 0, .62 .015, .68 .03, 1 .1",
            Crown = "0 0, .3 .5, 1 1",
            Nose = "0 -.05, .35 0, 1 .01",
            Bow = 0.36f,
            NoseRounding = new EndRounding(0.06f, 0.1f, 0.05f, 0.03f),
            TailRounding = new EndRounding(0.06f, 0.07f, 0.05f, 0.05f),
            EdgeRadius = 0.1f,
            SmoothDegrees = 62f,
            Arches = [new WheelArch(0f, 0.457f, 0.49f), new WheelArch(3.18f, 0.29f, 0.335f)],
        };

    public override Axle Front { get; } = new(3.18f, 0.845f, 0.29f, 0.13f);

    public override Axle Rear { get; } = new(0f, 0.735f, 0.457f, 0.43f, 0.45f);

    /// <summary>
    /// The driver sits in the middle, so x is 0 here and in Cockpit.AddInside, whose z of 0.15
    /// stays 0.1 behind the eyes.
    /// </summary>
    public override Vector3 Eyes { get; } = new(0f, 1f, 0.25f);

    public override bool BurnsAllTheWay => true;

    public override float FlameLength => 0.8f;

    /// <summary>A shell has no lamps: stickers on the bonnet and a mouth in the nose must do.</summary>
    public override void PaintFace(BodyPictures pictures)
    {
        using var black = new SKPaint { Color = new SKColor(0x0E, 0x0E, 0x12), IsAntialias = true };
        // In the top view the first coordinate is z and the second x, so the shine runs along the
        // car: brightest at 3.75, halfway between the two points, and darker towards both ends of
        // the glass.
        using var lens = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(
                new SKPoint(3.54f, 0f),
                new SKPoint(3.96f, 0f),
                [new SKColor(0x8E, 0x9A, 0xA8), new SKColor(0xEE, 0xF2, 0xF6), new SKColor(0xC0, 0xCA, 0xD4)],
                SKShaderTileMode.Clamp
            ),
        };
        using var round = SKPathEffect.CreateCorner(0.04f);
        (black.PathEffect, lens.PathEffect) = (round, round);
        // The sign mirrors x, so one set of corners serves both lamps.
        foreach (var side in new[] { -1f, 1f })
        {
            using var frame = Liveries.Paths.Closed([
                new(3.58f, 0.42f * side),
                new(3.48f, 0.81f * side),
                new(3.76f, 0.81f * side),
                new(3.92f, 0.47f * side),
            ]);
            using var glass = Liveries.Paths.Closed([
                new(3.61f, 0.46f * side),
                new(3.53f, 0.78f * side),
                new(3.73f, 0.77f * side),
                new(3.87f, 0.5f * side),
            ]);
            // The paths are disposed at the end of each pass, so the callback has to run within
            // Paint. The glass lies inside the frame and is drawn second, which leaves a black rim
            // around it.
            pictures.Paint(
                BodyView.Top,
                canvas =>
                {
                    canvas.DrawPath(frame, black);
                    canvas.DrawPath(glass, lens);
                }
            );
        }

        pictures.Paint(BodyView.Front, canvas => canvas.DrawRoundRect(-0.5f, 0.19f, 1f, 0.1f, 0.04f, 0.04f, black));
        pictures.Paint(
            BodyView.Rear,
            canvas =>
            {
                using var red = new SKPaint { Color = new SKColor(0xC8, 0x14, 0x10), IsAntialias = true };
                // The rectangle is given by its left edge and width: -0.74 and 0.32 with a width
                // of 0.42 both leave 0.32 free on either side of the middle.
                canvas.DrawRoundRect(-0.74f, 0.78f, 0.42f, 0.09f, 0.02f, 0.02f, red);
                canvas.DrawRoundRect(0.32f, 0.78f, 0.42f, 0.09f, 0.02f, 0.02f, red);
            }
        );
    }

    public override void PaintMask(BodyPictures pictures, BodyCurves curves)
    {
        using var gaps = new PanelGaps(pictures, curves);
        gaps.Seam(1.3f, 0.14f, 0.86f);
        Windows.Paint(pictures, curves);
    }

    public override void AddParts(CarAssembly car)
    {
        Supercharger.Add(car, car.Surface.FromTop(0f, 1.98f), car.Car.Induction);
        Cockpit.AddInside(car, 0f, 0.15f, 0.2f);
        // The flank is about 0.9 from the middle here, so the path breaks through it between the
        // second point, at 0.86, and the third, at 1.0, then rises beside the body.
        Exhaust.AddHeaders(
            car,
            [
                new Vector3(0.55f, 0.55f, 2.2f),
                new Vector3(0.86f, 0.5f, 2.16f),
                new Vector3(1.0f, 0.66f, 1.98f),
                new Vector3(1.08f, 0.98f, 1.78f),
            ],
            4,
            0.1f,
            0.034f,
            Finish.Heated
        );
        DragGear.AddWheelieBar(car.Parts, new Vector3(0.3f, 0.42f, -0.5f), 1.35f);
        DragGear.AddParachute(car.Parts, new Vector3(-0.14f, 0.62f, -1.36f), Finish.Lacquer(car.Car.Lacquer));
        DragGear.AddParachute(car.Parts, new Vector3(0.14f, 0.62f, -1.36f), Finish.Lacquer(car.Car.Accent));
        DragGear.AddTailSpoiler(car);
    }
}
