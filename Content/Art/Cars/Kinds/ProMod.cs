/*
 * Describes a long, low drag car with a blown engine, open headers and a fixed wing. Shape and the
 * axles give the outline, PaintMask draws door gaps, a seam and windows onto the body's pictures,
 * and AddParts builds the rest on the car's surface. Parts such as headers, parachutes and wing
 * carry positions of their own, which were chosen to clear this outline and don't follow when it
 * changes.
 */
using PDLX.Content.Art.Cars.Parts;

namespace PDLX.Content.Art.Cars.Kinds;

/// <summary>A long, flat body over a supercharged engine, with a wing behind.</summary>
public sealed class ProMod : CarKind
{
    /// <summary>
    /// The two ranges leave 0.08 between them, from 0.28 to 0.36, for the pillar between the side
    /// windows.
    /// </summary>
    private static readonly CabinWindows Windows = new(1.18f, 0f, [(-0.3f, 0.28f), (0.36f, 1.62f)], HasChrome: false)
    {
        PillarLean = 0.5f,
        Ledge = 0.03f,
    };

    /// <summary>
    /// The body curves run from -1.35 to 3.86 and the cabin curves from -0.95 to 2.02; the curves
    /// within each group must keep the same ends. Crown barely rises up to 0.32 and then climbs
    /// steeply, from 0.22 to 0.85 by 0.55.
    /// </summary>
    public override BodyShape Shape { get; } =
        new()
        {
            Width = "-1.35 .87, -.8 .96, 0 .995, .7 .965, 1.4 .915, 2.2 .925, 2.92 .97, 3.5 .94, 3.86 .84",
            Sill = "-1.35 .4, -.8 .26, -.45 .14, 1 .1, 3.5 .09, 3.86 .11",
            Shoulder = "-1.35 .9, -.7 .985, 0 1, .6 .93, 1.3 .865, 2.2 .855, 2.92 .865, 3.4 .8, 3.7 .7, 3.86 .6",
            Top = "-1.35 .92, -.9 .98, -.4 .985, 1 .93, 1.9 .945, 2.7 .88, 3.4 .765, 3.7 .68, 3.86 .61",
            Roof = "-.95 .96, -.5 1.05, 0 1.135, .45 1.18, .85 1.185, 1.15 1.16, 1.4 1.09, 1.7 .985, 2.02 .88",
            Glass = "-.95 .74, 0 .77, 1.2 .755, 2.02 .74",
            Lean = 0.19f,
            Side = "0 .04, .08 .012, .3 0, .6 .012, .66 .035, 1 .085",
            Crown = "0 0, .16 .02, .32 .22, .55 .85, 1 1",
            Nose = "0 0, .2 .05, .45 -.02, 1 0",
            Bow = 0.24f,
            NoseRounding = new EndRounding(0.06f, 0.08f, 0.07f, 0.03f),
            TailRounding = new EndRounding(0.07f, 0.09f, 0.07f, 0.05f),
            EdgeRadius = 0.1f,
            SmoothDegrees = 62f,
            Arches = [new WheelArch(0f, 0.438f, 0.475f), new WheelArch(2.92f, 0.315f, 0.355f)],
        };

    public override Axle Front { get; } = new(2.92f, 0.85f, 0.315f, 0.13f);

    public override Axle Rear { get; } = new(0f, 0.745f, 0.438f, 0.43f, 0.47f);

    /// <summary>
    /// Matches the seat in AddParts: the same x of -0.3, and 0.1 ahead of its z of 0.45.
    /// </summary>
    public override Vector3 Eyes { get; } = new(-0.3f, 0.96f, 0.55f);

    public override void PaintMask(BodyPictures pictures, BodyCurves curves)
    {
        using var gaps = new PanelGaps(pictures, curves);
        gaps.Door(0.5f, 1.62f, 0.18f).Seam(2.42f, 0.1f, 0.86f);
        Windows.Paint(pictures, curves);
    }

    public override void AddParts(CarAssembly car)
    {
        // The height comes from the surface, so only z is chosen here: 2.45 puts the engine ahead
        // of the cabin, which ends at 2.02.
        Supercharger.Add(car, car.Surface.FromTop(0f, 2.45f), car.Car.Induction);
        Cockpit.AddInside(car, -0.3f, 0.45f, 0.16f);
        Bodywork.AddFlatLamps(
            car,
            car.Headlamps,
            new Vector2(0.42f, 0.47f),
            new Vector2(0.74f, 0.545f),
            ahead: true,
            Finish.Black,
            cells: 4,
            rise: 0.035f
        );
        Bodywork.AddGrille(car, 0.56f, 0.2f, 0.36f, 5, Finish.Black, Finish.Steel, 0.03f);
        Bodywork.AddSplitter(car, 0.13f, 0.7f, 0.1f, Finish.Black);
        // Lamps 0.16 apart with a radius of 0.055 leave 0.05 of body between neighbours.
        foreach (var x in new[] { 0.3f, 0.46f, 0.62f })
            Bodywork.AddRoundTaillamps(car, x, 0.74f, 0.055f);
        // The path leaves the flank, about 0.93 from the middle, between its second point at 0.9
        // and its third at 0.99.
        Exhaust.AddHeaders(
            car,
            [
                new Vector3(0.7f, 0.4f, 2.36f),
                new Vector3(0.9f, 0.4f, 2.34f),
                new Vector3(0.99f, 0.5f, 2.2f),
                new Vector3(1.03f, 0.68f, 1.98f),
            ],
            4,
            0.1f,
            0.031f,
            Finish.Chrome
        );
        DragGear.AddWheelieBar(car.Parts, new Vector3(0.3f, 0.4f, -0.5f), 1.45f);
        // Both packs hang at -1.62, clear of the tail at -1.35. One takes the body colour and the
        // other the accent, which tells them apart.
        DragGear.AddParachute(car.Parts, new Vector3(-0.16f, 0.55f, -1.62f), Finish.Lacquer(car.Car.Lacquer));
        DragGear.AddParachute(car.Parts, new Vector3(0.16f, 0.55f, -1.62f), Finish.Lacquer(car.Car.Accent));
        // Added whatever the car's settings say: HasWing isn't asked here.
        DragGear.AddWing(car, new Vector3(0f, 1.24f, -1.2f), 0.92f, 0.34f, new Vector2(0.42f, 0.24f));
    }
}
