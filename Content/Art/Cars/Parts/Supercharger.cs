/*
 * Builds the engine parts that stand above the bonnet, in a space whose origin is the foot on the
 * bonnet, with y up and z to the front. Add moves that space onto the car and picks the builders
 * for the chosen Induction. The heights are tuned to each other: both scoops of the blowers rest
 * on the plate that AddBlower puts at 0.3. Round parts are turned about x and then swung into
 * place by a matrix. Colour is state of the builder and holds until it is set again, so each step
 * sets its own before it adds a shape.
 */
using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars.Parts;

/// <summary>How the engine breathes, as far as it shows above the bonnet.</summary>
public enum Induction
{
    /// <summary>Nothing shows.</summary>
    None,

    /// <summary>A supercharger under a low scoop with three throats.</summary>
    Blower,

    /// <summary>The same under a tall scoop.</summary>
    TallBlower,

    /// <summary>Eight chrome pipes.</summary>
    Stacks,

    /// <summary>A scoop in the colour of the bonnet.</summary>
    Scoop,
}

/// <summary>Builds whatever rises through the bonnet.</summary>
public static class Supercharger
{
    /// <summary>
    /// Shared by the blower's case, end caps, belt and the base plates, so that they grow together
    /// along z.
    /// </summary>
    private const float Length = 0.5f;

    /// <summary>Turns what looks along x to the front.</summary>
    private static readonly Matrix4x4 Ahead = Matrix4x4.CreateRotationY(-MathF.PI / 2f);

    /// <param name="foot">On the bonnet, below the middle of it.</param>
    public static void Add(CarAssembly car, Vector3 foot, Induction induction) =>
        car.Parts.AddPlaced(
            Matrix4x4.CreateTranslation(foot),
            parts =>
            {
                // Induction.None has no case and so adds nothing.
                switch (induction)
                {
                    case Induction.Blower:
                        AddBlower(parts);
                        AddLowScoop(parts, Finish.Lacquer(car.Car.Accent));
                        break;
                    case Induction.TallBlower:
                        AddBlower(parts);
                        AddTallScoop(parts, Finish.Lacquer(car.Car.Accent));
                        break;
                    case Induction.Stacks:
                        AddStacks(parts);
                        break;
                    case Induction.Scoop:
                        AddScoop(parts, Finish.Lacquer(car.Car.Accent));
                        break;
                }
            }
        );

    private static void AddBlower(MeshBuilder parts)
    {
        parts.Color = Finish.Dark;
        parts.RoundedBox(new Vector3(0f, 0.005f, 0f), new Vector3(0.40f, 0.03f, Length + 0.1f), 0.012f, 2);
        parts.Color = Finish.Cast;
        parts.RoundedBox(new Vector3(0f, 0.04f, 0f), new Vector3(0.25f, 0.1f, Length - 0.04f), 0.01f, 2);

        // The case with its ribs, which run around it.
        parts.Color = Finish.Polished;
        parts.RoundedBox(new Vector3(0f, 0.19f, 0f), new Vector3(0.27f, 0.2f, Length - 0.02f), 0.06f);
        // The builder decides how many ribs there are, so their places below are worked out from
        // the count.
        var ribs = parts.Corners(9, 4);
        // Each rib sits in the middle of an equal slice of the length. With nine ribs the first is
        // at ((0.5 / 9) - 0.5) * 0.46 = -0.204, the fifth at 0 and the last at 0.204. They are
        // wider and higher than the case, 0.30 by 0.225 against 0.27 by 0.2, so only their edges
        // show.
        for (var i = 0; i < ribs; i++)
            parts.RoundedBox(
                new Vector3(0f, 0.19f, (((i + 0.5f) / ribs) - 0.5f) * (Length - 0.04f)),
                new Vector3(0.30f, 0.225f, 0.014f),
                0.007f,
                2
            );

        parts.Color = Finish.Chrome;
        parts.RoundedBox(new Vector3(0f, 0.19f, Length * 0.5f), new Vector3(0.28f, 0.21f, 0.03f), 0.012f, 2);
        parts.RoundedBox(new Vector3(0f, 0.19f, -Length * 0.5f), new Vector3(0.28f, 0.21f, 0.03f), 0.012f, 2);
        AddBelt(parts);

        // The plate that the scoop sits on, bolted down.
        parts.Color = Finish.Cast;
        // Its top lies at 0.3125, and the undersides of the low and tall scoops lie close to that
        // height.
        parts.RoundedBox(new Vector3(0f, 0.3f, 0f), new Vector3(0.26f, 0.025f, 0.4f), 0.008f, 2);
    }

    /// <summary>
    /// Drawn with the pulleys' axis along x, then turned by Ahead: local x points to the front and
    /// local z across the car. The shift to 0.27 starts the pulleys just ahead of the front cap,
    /// which ends at 0.265.
    /// </summary>
    private static void AddBelt(MeshBuilder parts) =>
        parts.AddPlaced(
            Ahead * Matrix4x4.CreateTranslation(0f, 0f, (Length / 2f) + 0.02f),
            static belt =>
            {
                belt.Color = Finish.Chrome;
                // Height and radius of the upper and the lower pulley.
                foreach (var (y, radius) in new[] { (0.2f, 0.075f), (-0.02f, 0.09f) })
                    belt.Lathe(
                        [
                            new(0f, radius),
                            new(0.085f, radius),
                            new(0.085f, radius * 0.82f),
                            new(0.075f, radius * 0.5f),
                            new(0.095f, radius * 0.3f),
                            new(0.095f, 0f),
                        ],
                        28,
                        new Vector3(0f, y, 0f)
                    );

                belt.Color = Finish.Black;
                // The belt is two upright strands, without the bends around the pulleys. Their
                // middle, 0.09, is halfway between the axles at 0.2 and -0.02, and 0.084 lies
                // between the two radii, so a change to the pulleys needs new numbers here.
                foreach (var side in new[] { -1f, 1f })
                    belt.Box(new Vector3(0.045f, 0.09f, side * 0.084f), new Vector3(0.065f, 0.24f, 0.008f));
            }
        );

    /// <summary>Wide and flat, with three round throats at the front.</summary>
    private static void AddLowScoop(MeshBuilder parts, uint color)
    {
        parts.Color = color;
        // The rings run from rear to front. Height of the middle less half the height stays
        // between 0.305 and 0.317, which keeps the underside level while the top climbs to 0.493.
        parts.Hull(
            [
                new HullRing(-0.2f, 0.335f, 0.10f, 0.022f, 3f),
                new HullRing(-0.16f, 0.35f, 0.135f, 0.045f, 3f),
                new HullRing(-0.02f, 0.385f, 0.165f, 0.078f, 3.5f),
                new HullRing(0.2f, 0.405f, 0.19f, 0.088f, 4.5f),
            ],
            32
        );
        // Same height as the front ring and 0.003 ahead of it, so the throats sit on the scoop's
        // mouth.
        AddThroats(parts, 0.405f, 0.203f, 0.052f);
    }

    private static void AddThroats(MeshBuilder parts, float y, float z, float radius)
    {
        // The middles are 0.118 apart. With a radius of 0.052 that leaves 0.014 between
        // neighbours, and the outer edge at 0.17 stays within the front ring's half width of 0.19.
        for (var i = -1; i <= 1; i++)
        {
            parts.AddPlaced(
                Ahead * Matrix4x4.CreateTranslation(i * 0.118f, y, z),
                throat =>
                {
                    throat.Color = Finish.Chrome;
                    // The profile goes forward along the outside, over the lip at 0.016 and back
                    // down the inside.
                    throat.Lathe(
                        [
                            new(-0.01f, radius),
                            new(0.012f, radius),
                            new(0.016f, radius * 0.93f),
                            new(0.01f, radius * 0.86f),
                            new(0.001f, radius * 0.84f),
                        ],
                        24
                    );
                    throat.Color = Finish.Dark;
                    // Slightly wider than the inner wall at this depth, so no gap shows around it.
                    throat.Disc(0.002f, radius * 0.86f, 24);
                    throat.Color = Finish.Cast;
                    // An upright bar just ahead of the dark disc and a little shorter than the
                    // opening is wide.
                    throat.Box(new Vector3(0.005f, 0f, 0f), new Vector3(0.004f, radius * 1.66f, 0.008f));
                }
            );
        }
    }

    /// <summary>High and narrow like the mouth of a fish.</summary>
    private static void AddTallScoop(MeshBuilder parts, uint color)
    {
        parts.Color = color;
        // Each ring's middle less its half height gives 0.31 or slightly more, just under the
        // plate's top, so the scoop leaves no gap as it grows taller.
        parts.Hull(
            [
                new HullRing(-0.27f, 0.335f, 0.07f, 0.02f, 3f),
                new HullRing(-0.2f, 0.37f, 0.12f, 0.06f, 3f),
                new HullRing(0f, 0.44f, 0.15f, 0.13f, 3.5f),
                new HullRing(0.24f, 0.475f, 0.165f, 0.165f, 5f),
            ],
            32
        );
        parts.Color = Finish.Dark;
        // Reaches 0.003 past the last ring at 0.24, so the mouth looks dark, and the two bars that
        // cross it lie further ahead still.
        parts.RoundedBox(new Vector3(0f, 0.475f, 0.236f), new Vector3(0.29f, 0.29f, 0.014f), 0.006f, 1);
        parts.Color = Finish.Polished;
        parts.Box(new Vector3(0f, 0.475f, 0.246f), new Vector3(0.29f, 0.012f, 0.008f));
        parts.Box(new Vector3(0f, 0.475f, 0.246f), new Vector3(0.012f, 0.29f, 0.008f));
    }

    private static void AddStacks(MeshBuilder parts)
    {
        parts.Color = Finish.Dark;
        parts.RoundedBox(new Vector3(0f, 0.005f, 0f), new Vector3(0.40f, 0.03f, Length + 0.1f), 0.012f, 2);
        for (var i = 0; i < 8; i++)
        {
            // Even numbers go to the left and odd ones to the right. The whole-number division i /
            // 2 below then gives both pipes of a pair the same row, at -0.1875, -0.0625, 0.0625 or
            // 0.1875 along z.
            var side = i % 2 == 0 ? -1f : 1f;
            // A quarter turn stands the x axis upright, and the 0.16 radians, about 9 degrees, tip
            // it outwards. On the right the direction is (0.159, 0.987), so the pipe's end at 0.24
            // moves from x = 0.085 to about 0.123.
            var upwards = Matrix4x4.CreateRotationZ((MathF.PI / 2f) - (side * 0.16f));
            parts.AddPlaced(
                upwards * Matrix4x4.CreateTranslation(side * 0.085f, 0f, ((i / 2) - 1.5f) * 0.125f),
                static stack =>
                {
                    stack.Color = Finish.Chrome;
                    stack.Lathe(
                        [new(0f, 0.032f), new(0.2f, 0.034f), new(0.235f, 0.045f), new(0.24f, 0.05f), new(0.237f, 0.042f), new(0.2f, 0.03f)],
                        18
                    );
                    stack.Color = Finish.Dark;
                    // Closes the pipe below its mouth. Its edge ends inside the thickness of the
                    // wall, which hides it.
                    stack.Disc(0.21f, 0.034f, 14);
                }
            );
        }
    }

    private static void AddScoop(MeshBuilder parts, uint color)
    {
        parts.Color = color;
        // The rings reach well below the foot, down to -0.1 at the front, so the lower part sinks
        // into the bonnet and only the upper part shows.
        parts.Hull(
            [
                new HullRing(-0.55f, -0.02f, 0.16f, 0.03f, 3f),
                new HullRing(-0.3f, 0.0f, 0.24f, 0.07f, 3f),
                new HullRing(0.1f, 0.01f, 0.28f, 0.105f, 3.5f),
                new HullRing(0.34f, 0.005f, 0.29f, 0.105f, 4.5f),
            ],
            32
        );
        parts.Color = Finish.Dark;
        // Stands 0.005 ahead of the last ring and starts at the foot's height, since what is lower
        // is sunk in the bonnet.
        parts.RoundedBox(new Vector3(0f, 0.045f, 0.338f), new Vector3(0.5f, 0.09f, 0.014f), 0.006f, 1);
    }
}
