/*
 * Describes a rounded coupe by its body curves, axles and fittings. PaintMask draws the gaps
 * around door and lids and then the windows onto the body's pictures, and AddParts sets engine,
 * lamps, trim and exhaust onto the finished surface. Both rely on the z positions in Shape,
 * measured from the rear axle, so door, lids and lamps have to move when the curves do. The wing
 * depends on the car's own settings.
 */
using PDLX.Content.Art.Cars.Parts;

namespace PDLX.Content.Art.Cars.Kinds;

/// <summary>Round as a pebble, with a tall wing.</summary>
public sealed class NinetiesCoupe : CarKind
{
    private static readonly CabinWindows Windows = new(1.2f, 0.1f, [(-0.28f, 0.2f), (0.26f, 1.72f)], HasChrome: false)
    {
        PillarLean = 0.35f,
    };

    /// <summary>
    /// Width, Sill, Shoulder and Top share the ends -1.06 and 3.52, Roof and Glass -0.72 and 2.22.
    /// Side, Crown and Nose run from 0 to 1 instead, as shares rather than metres. The arches sit
    /// at the axles' positions, with radii 0.04 and 0.05 larger than the wheels.
    /// </summary>
    public override BodyShape Shape { get; } =
        new()
        {
            Width = "-1.06 .8, -.8 .885, 0 .925, .9 .9, 1.6 .9, 2.6 .92, 3.1 .89, 3.4 .8, 3.52 .7",
            Sill = "-1.06 .36, -.7 .24, -.4 .19, 3 .18, 3.52 .22",
            Shoulder = "-1.06 .86, -.6 .93, 0 .925, .9 .87, 1.7 .845, 2.5 .79, 3.1 .69, 3.4 .6, 3.52 .53",
            Top = "-1.06 .9, -.8 .96, -.4 .965, 1 .94, 2.1 .955, 2.6 .885, 3.1 .765, 3.4 .655, 3.52 .57",
            Roof = "-.72 .93, -.4 1.07, 0 1.22, .4 1.305, .8 1.33, 1.1 1.305, 1.4 1.215, 1.8 1.055, 2.22 .88",
            Glass = "-.72 .66, .1 .755, 1.2 .77, 2.22 .76",
            Lean = 0.185f,
            Side = "0 .06, .08 .02, .3 .005, .5 0, .8 .02, 1 .075",
            Crown = "0 0, .3 .55, 1 1",
            Nose = "0 -.1, .5 .03, 1 -.1",
            Bow = 0.34f,
            TailBow = 0.12f,
            NoseRounding = new EndRounding(0.08f, 0.12f, 0.08f, 0.05f),
            TailRounding = new EndRounding(0.09f, 0.1f, 0.1f, 0.05f),
            EdgeRadius = 0.1f,
            SmoothDegrees = 62f,
            Arches = [new WheelArch(0f, 0.345f, 0.385f), new WheelArch(2.58f, 0.315f, 0.365f)],
        };

    public override Axle Front { get; } = new(2.58f, 0.775f, 0.315f, 0.19f);

    public override Axle Rear { get; } = new(0f, 0.735f, 0.345f, 0.32f);

    /// <summary>
    /// Keep x equal to the -0.34 given to Cockpit.AddInside, and z 0.1 ahead of its 0.5, or the
    /// view leaves the driver's seat.
    /// </summary>
    public override Vector3 Eyes { get; } = new(-0.34f, 1.04f, 0.6f);

    public override void PaintMask(BodyPictures pictures, BodyCurves curves)
    {
        using var gaps = new PanelGaps(pictures, curves);
        // The calls chain on the same gaps. The first lid is the bonnet, from 2.1 to 3.3 and so
        // short of the nose at 3.52; the second is the boot, which begins 0.06 ahead of the tail.
        gaps.Door(0.42f, 1.66f, 0.27f).Lid(2.1f, 3.3f, 0.62f, 0.16f).Lid(-1.0f, -0.62f, 0.62f);
        Windows.Paint(pictures, curves);
    }

    public override void AddParts(CarAssembly car)
    {
        Supercharger.Add(car, car.Surface.FromTop(0f, 2.55f), car.Car.Induction);
        Cockpit.AddInside(car, -0.34f, 0.5f, 0.24f);
        Bodywork.AddFlatLamps(
            car,
            car.Headlamps,
            new Vector2(0.34f, 0.42f),
            new Vector2(0.66f, 0.505f),
            ahead: true,
            Finish.Black,
            cells: 2,
            rise: 0.05f
        );
        // The grille ends at a height of 0.36, below the lamps, which begin at 0.42.
        Bodywork.AddGrille(car, 0.42f, 0.27f, 0.36f, 4, Finish.Black, Finish.Steel, 0.03f);
        Bodywork.AddFlatLamps(
            car,
            car.Taillamps,
            new Vector2(0.34f, 0.68f),
            new Vector2(0.7f, 0.76f),
            ahead: false,
            Finish.Black,
            cells: 2
        );
        Bodywork.AddSplitter(car, 0.25f, 0.5f, 0.05f, Finish.Black);
        Bodywork.AddMirrors(car, 1.66f, Finish.Lacquer(car.Car.Lacquer));
        // The last point lies 0.04 behind the tail at -1.06 and below the sill, which is 0.36 high
        // there, so the tips stay visible.
        Exhaust.AddPair(
            car,
            [new Vector3(0.46f, 0.24f, -0.6f), new Vector3(0.47f, 0.24f, -0.9f), new Vector3(0.47f, 0.26f, -1.1f)],
            0.045f,
            Finish.Chrome
        );
        // Only cars set up with a wing get one; the other parts are added to each car of this
        // kind.
        if (car.Car.HasWing)
            DragGear.AddWing(car, new Vector3(0f, 1.2f, -0.98f), 0.78f, 0.26f, new Vector2(0.3f, 0.16f));
    }
}
