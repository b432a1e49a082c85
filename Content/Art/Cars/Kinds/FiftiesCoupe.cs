/*
 * Describes a closed coupe to CarModel: a body with a cabin, wheels under arches, painted glass
 * and gaps, and chrome parts. PaintMask draws doors, lids and windows as pictures on the skin,
 * while AddParts adds real geometry and runs once for each level of detail. Shape, the door gaps
 * and Windows hold matching places along the car, so they must be changed together.
 */
using PDLX.Content.Art.Cars.Parts;

namespace PDLX.Content.Art.Cars.Kinds;

/// <summary>Round, tall and full of chrome.</summary>
public sealed class FiftiesCoupe : CarKind
{
    /// <summary>
    /// The front side window ends at 1.66 and starts at 0.49, which fits the door that PaintMask
    /// draws from 0.48 to 1.66. The 7 cm between the two side windows are left as a pillar.
    /// </summary>
    private static readonly CabinWindows Windows = new(1.42f, 0.02f, [(-0.02f, 0.42f), (0.49f, 1.66f)]);

    /// <summary>
    /// Roof and Glass cover only -0.45 to 2.2, the length of the cabin; the other curves run the
    /// whole body. The arches repeat each axle's z and wheel radius, with a larger opening: 0.42
    /// around a wheel of 0.365 leaves 5.5 cm.
    /// </summary>
    public override BodyShape Shape { get; } =
        new()
        {
            Width = "-1.26 .85, -.9 .91, 0 .94, 3 .935, 3.45 .925, 3.74 .89",
            Sill = "-1.26 .4, -.8 .3, -.4 .25, 2.4 .25, 3.4 .3, 3.74 .38",
            Shoulder = "-1.26 .94, -1 1, -.4 1, .4 .975, 1.5 .965, 2.4 .985, 3.4 .99, 3.74 .955",
            Top = "-1.26 .95, -.7 .995, -.3 1.02, 1 1.02, 2.15 1.07, 3 1.06, 3.5 1.02, 3.74 .97",
            Roof = "-.45 .99, -.15 1.23, .1 1.39, .45 1.485, .95 1.51, 1.35 1.485, 1.6 1.4, 1.9 1.22, 2.2 1.01",
            Glass = "-.45 .72, .2 .79, 1.5 .79, 2.2 .76",
            Lean = 0.13f,
            Side = "0 .075, .12 .028, .4 0, .66 .008, .7 .022, 1 .05",
            Crown = "0 0, .16 -.1, .34 .3, .55 .84, 1 1",
            Nose = "0 -.1, .55 0, 1 .075",
            Bow = 0.10f,
            NoseRounding = new EndRounding(0.07f, 0.08f, 0.06f, 0.05f),
            TailRounding = new EndRounding(0.10f, 0.12f, 0.10f, 0.06f),
            Arches = [new WheelArch(0f, 0.365f, 0.42f), new WheelArch(2.92f, 0.33f, 0.40f)],
        };

    public override Axle Front { get; } = new(2.92f, 0.79f, 0.33f, 0.18f);

    public override Axle Rear { get; } = new(0f, 0.74f, 0.365f, 0.30f);

    /// <summary>
    /// The x of -0.35 is repeated for the driver's place in AddParts.
    /// </summary>
    public override Vector3 Eyes { get; } = new(-0.35f, 1.18f, 0.7f);

    public override void PaintMask(BodyPictures pictures, BodyCurves curves)
    {
        using var gaps = new PanelGaps(pictures, curves);
        // The front lid starts where the roof curve ends, at 2.2, and the rear one ends just past
        // its other end.
        gaps.Door(0.48f, 1.66f, 0.32f).Lid(2.2f, 3.7f, 0.62f).Lid(-1.2f, -0.42f, 0.6f);
        Windows.Paint(pictures, curves);
    }

    public override void AddParts(CarAssembly car)
    {
        // The place is looked up on the finished skin, so the supercharger stays on the bonnet
        // when Top changes.
        Supercharger.Add(car, car.Surface.FromTop(0f, 2.75f), car.Car.Induction);
        Cockpit.AddInside(car, -0.35f, 0.6f);
        Bodywork.AddRoundHeadlamps(car, 0.7f, 0.84f, 0.095f);
        Bodywork.AddGrille(car, 0.5f, 0.6f, 0.84f, 8, Finish.Chrome, Finish.Chrome);
        Bodywork.AddBumper(car, 0.47f, 0.86f, new Vector2(0.1f, 0.06f), 0.07f, ahead: true, Finish.Chrome);
        Bodywork.AddBumper(car, 0.5f, 0.84f, new Vector2(0.1f, 0.06f), 0.07f, ahead: false, Finish.Chrome);
        Bodywork.AddRoundTaillamps(car, 0.68f, 0.8f, 0.06f);
        Bodywork.AddMirrors(car, 1.72f, Finish.Chrome);
        Bodywork.AddDoorHandles(car, 0.6f, 0.86f);
        // Points are z and height. At 0.8 m and above, the trim clears the rear arch, whose top is
        // at 0.365 + 0.42 = 0.785.
        Bodywork.AddSideTrim(
            car,
            [new Vector2(-1.05f, 0.8f), new Vector2(0.2f, 0.83f), new Vector2(1.6f, 0.82f), new Vector2(3.4f, 0.84f)],
            0.009f,
            Finish.Chrome
        );
        // The pipes end at -1.3, 4 cm behind the body's tail and below its sill, so their ends
        // show.
        Exhaust.AddPair(
            car,
            [new Vector3(0.45f, 0.3f, -0.7f), new Vector3(0.47f, 0.28f, -1.1f), new Vector3(0.47f, 0.27f, -1.3f)],
            0.035f,
            Finish.Chrome
        );
    }
}
