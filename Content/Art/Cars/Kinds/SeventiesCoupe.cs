/*
 * Describes a wide coupe with chrome trim and four round headlamps. The curves in Shape and the
 * axles set the outline, PaintMask draws door, bonnet and boot gaps and then the windows, and
 * AddParts fits engine, grille, lamps, bumpers and exhaust to the surface. The front is laid out
 * as one group, so grille, lamps and bumper should be changed together. A rear blade is added only
 * for cars that ask for it.
 */
using PDLX.Content.Art.Cars.Parts;

namespace PDLX.Content.Art.Cars.Kinds;

/// <summary>Wide hips, a long bonnet and four headlamps.</summary>
public sealed class SeventiesCoupe : CarKind
{
    /// <summary>
    /// HasChrome is left out, so its default applies.
    /// </summary>
    private static readonly CabinWindows Windows = new(1.24f, 0.1f, [(-0.2f, 0.2f), (0.28f, 1.5f)]) { PillarLean = 0.45f };

    /// <summary>
    /// The body curves share the ends -1.1 and 3.66, the cabin curves -0.8 and 2. Crown jumps from
    /// 0.45 to 0.8 between 0.42 and 0.46, which makes a sharp step where its other stretches rise
    /// gently. EdgeRadius and SmoothDegrees keep their defaults.
    /// </summary>
    public override BodyShape Shape { get; } =
        new()
        {
            Width = "-1.1 .86, -.8 .915, 0 .945, .9 .905, 1.6 .905, 2.7 .935, 3.3 .925, 3.66 .88",
            Sill = "-1.1 .42, -.7 .28, -.4 .21, 2.3 .2, 3.1 .23, 3.66 .3",
            Shoulder = "-1.1 .875, -.6 .925, 0 .925, .9 .855, 1.7 .85, 2.7 .865, 3.4 .835, 3.66 .8",
            Top = "-1.1 .885, -.9 .93, -.5 .945, 1 .93, 1.95 .965, 2.8 .925, 3.4 .87, 3.66 .81",
            Roof = "-.8 .9, -.4 1.06, .05 1.205, .45 1.275, .85 1.3, 1.15 1.285, 1.38 1.23, 1.7 1.07, 2 .91",
            Glass = "-.8 .7, .2 .77, 1.3 .765, 2 .75",
            Lean = 0.155f,
            Side = "0 .085, .15 .03, .45 0, .7 .006, .74 .02, 1 .055",
            Crown = "0 0, .25 .3, .42 .45, .46 .8, .7 .95, 1 1",
            Nose = "0 -.16, .62 0, 1 .06",
            Bow = 0.08f,
            NoseRounding = new EndRounding(0.04f, 0.05f, 0.035f, 0.04f),
            TailRounding = new EndRounding(0.06f, 0.07f, 0.05f, 0.05f),
            Arches = [new WheelArch(0f, 0.365f, 0.415f), new WheelArch(2.74f, 0.325f, 0.385f)],
        };

    public override Axle Front { get; } = new(2.74f, 0.78f, 0.325f, 0.19f);

    public override Axle Rear { get; } = new(0f, 0.745f, 0.365f, 0.33f);

    public override Vector3 Eyes { get; } = new(-0.34f, 1.02f, 0.6f);

    public override void PaintMask(BodyPictures pictures, BodyCurves curves)
    {
        using var gaps = new PanelGaps(pictures, curves);
        // The bonnet starts at 2.05, just ahead of the cabin's end at 2, and the boot's gap ends
        // at -0.78, about where the cabin begins.
        gaps.Door(0.36f, 1.56f, 0.28f, 0.02f).Lid(2.05f, 3.58f, 0.66f, 0.05f).Lid(-1.05f, -0.78f, 0.62f, 0.05f);
        Windows.Paint(pictures, curves);
    }

    public override void AddParts(CarAssembly car)
    {
        Supercharger.Add(car, car.Surface.FromTop(0f, 2.6f), car.Car.Induction);
        Cockpit.AddInside(car, -0.34f, 0.5f, 0.24f);
        Bodywork.AddGrille(car, 0.8f, 0.55f, 0.72f, 7, Finish.Chrome, Finish.Steel, 0.03f);
        // Each call makes a pair, so two calls give four lamps. Their height of 0.635 is the
        // middle of the grille, which spans 0.55 to 0.72, and 0.16 between centres leaves 0.024
        // between lamps of radius 0.068.
        Bodywork.AddRoundHeadlamps(car, 0.7f, 0.635f, 0.068f, 0.04f);
        Bodywork.AddRoundHeadlamps(car, 0.54f, 0.635f, 0.068f, 0.04f);
        Bodywork.AddBumper(car, 0.46f, 0.84f, new Vector2(0.08f, 0.05f), 0.05f, ahead: true, Finish.Chrome);
        Bodywork.AddBumper(car, 0.5f, 0.82f, new Vector2(0.08f, 0.05f), 0.05f, ahead: false, Finish.Chrome);
        Bodywork.AddFlatLamps(
            car,
            car.Taillamps,
            new Vector2(0.22f, 0.64f),
            new Vector2(0.76f, 0.74f),
            ahead: false,
            Finish.Chrome,
            cells: 3
        );
        Bodywork.AddMirrors(car, 1.6f, Finish.Lacquer(car.Car.Lacquer));
        Bodywork.AddDoorHandles(car, 0.5f, 0.76f);
        // The pipes end at -1.08, just short of the tail at -1.1, and run below the sill.
        Exhaust.AddPair(
            car,
            [new Vector3(0.5f, 0.24f, -0.6f), new Vector3(0.55f, 0.24f, -0.95f), new Vector3(0.56f, 0.23f, -1.08f)],
            0.035f,
            Finish.Chrome
        );
        // The blade's height is that of the surface at -0.95 plus 0.1, so it keeps its distance
        // from the boot if the curves change.
        if (car.Car.HasWing)
            DragGear.AddBlade(car.Parts, car.Surface.FromTop(0f, -0.95f) + new Vector3(0f, 0.1f, 0f), 0.84f, 0.24f, 14f, Finish.Black);
    }
}
