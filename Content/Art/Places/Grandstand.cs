/*
 * Builds a grandstand in its own coordinates: the body with rows, sides and roof as one mesh, the
 * advertising boards and the roof lamps as others, and the places of its spectators as matrices.
 * The rows, benches, side walls and spectators are all worked out from the same row and block
 * measures. Change those constants rather than single numbers in a method, or people will float
 * beside their benches or sit on the stairs.
 */
using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Places;

/// <summary>A roofed stand with rising rows. It lies along z from 0 on, looks towards -x, and its front stands at x 0.</summary>
public static class Grandstand
{
    public const float Length = 98f;

    private const int Rows = 12;
    private const float RowRise = 0.42f;
    private const float RowDepth = 0.8f;
    private const float FirstRowHeight = 1.2f;
    /// <summary>
    /// 12 * 0.8 + 0.4 puts the back wall at x 10, a little behind the last row, which ends at 9.6.
    /// </summary>
    private const float Back = (Rows * RowDepth) + 0.4f;

    /// <summary>Where the roof begins; farther out it would hide the sky.</summary>
    private const float RoofFront = 2.4f;

    private const float RoofHeight = 8.1f;
    private const float RoofRise = 1.2f;
    private const float BoardLength = 10f;

    /// <summary>Metres from one seat to the next.</summary>
    private const float SeatWidth = 0.62f;

    private const float ShareOfEmptySeats = 0.1f;

    /// <summary>Stairs lie between the blocks.</summary>
    private const float BlockLength = 24.5f;

    private const float StairWidth = 1.3f;

    private static readonly uint Concrete = Gloss.Paint(Color.FromHex(0x74757C), 0.1f);
    private static readonly uint Steel = Gloss.Paint(Color.FromHex(0xC8CBD2), 0.35f);
    private static readonly uint Wall = Gloss.Paint(Color.FromHex(0x3A3D49), 0.1f);
    private static readonly uint Lining = Gloss.Paint(Color.FromHex(0x9A9DA6), 0.15f);

    public static Mesh Build(PlaceData place)
    {
        var stand = new MeshBuilder();
        AddRows(stand, Gloss.Paint(place.Seats, 0.35f));
        AddRoof(stand, Gloss.Paint(place.Roof, 0.3f));
        return stand.Build("grandstand");
    }

    /// <summary>The boards along its front.</summary>
    public static Mesh BuildBoards(int firstSponsor)
    {
        var boards = new MeshBuilder();
        // 98 / 10 is 9.8, so i runs from 0 to 9 and the tenth board covers the rest, ending at z
        // 100. Each board goes from its far end to its near one, which makes it face the strip.
        for (var i = 0; i < Length / BoardLength; i++)
            boards.AddBoard(
                firstSponsor + (i * 3),
                new Vector3(-0.1f, 0.12f, (i + 1) * BoardLength),
                new Vector3(-0.1f, 0.12f, i * BoardLength),
                1.05f
            );
        return boards.Build("stand boards");
    }

    /// <summary>Bright strips under the roof, for the evening.</summary>
    public static Mesh BuildLamps()
    {
        var lamps = new MeshBuilder();
        // Eight strips, from z 5 to 89. The roof's underside is about 8.7 high above their middle,
        // so they hang below it at 8.4.
        for (var z = 5f; z < Length; z += 12f)
            lamps.Box(new Vector3(6.4f, RoofHeight + 0.3f, z), new Vector3(4f, 0.06f, 0.2f));
        return lamps.Build("stand lamps");
    }

    /// <summary>Where people sit; everybody looks at the strip.</summary>
    public static Matrix4x4[] SeatPeople(int seed)
    {
        // The same seed gives the same crowd. An empty seat uses one random number and a taken one
        // four, so an added or moved draw changes everybody after it.
        var random = new Random(seed);
        var people = new List<Matrix4x4>();
        for (var row = 0; row < Rows; row++)
        {
            for (var z = SeatWidth / 2f; z < Length; z += SeatWidth)
            {
                // Stairs take the first 1.3 m of every block: z 25.11 leaves 0.61 and is skipped,
                // z 26.35 leaves 1.85 and can be taken.
                if (random.NextSingle() < ShareOfEmptySeats || z % BlockLength < StairWidth)
                    continue;

                var place = new Vector3(
                    (row + 0.55f) * RowDepth,
                    FirstRowHeight + (row * RowRise),
                    z + ((random.NextSingle() - 0.5f) * 0.12f)
                );
                people.Add(
                    Matrix4x4.CreateScale(0.92f + (random.NextSingle() * 0.16f))
                        * Matrix4x4.CreateRotationY((random.NextSingle() - 0.5f) * 0.7f)
                        * Matrix4x4.CreateTranslation(place)
                );
            }
        }

        return [.. people];
    }

    private static void AddRows(MeshBuilder stand, uint seats)
    {
        for (var row = 0; row < Rows; row++)
        {
            var (x, y) = (row * RowDepth, FirstRowHeight + (row * RowRise));
            // The first riser goes down to the ground, 1.2 high; the others only to the row in
            // front, 0.42 lower.
            var below = row == 0 ? 0f : y - RowRise;
            stand.Color = Concrete;
            stand.Quad(new Vector3(x, below, Length), new Vector3(x, y, Length), new Vector3(x, y, 0f), new Vector3(x, below, 0f));
            stand.Quad(
                new Vector3(x, y, Length),
                new Vector3(x + RowDepth, y, Length),
                new Vector3(x + RowDepth, y, 0f),
                new Vector3(x, y, 0f)
            );

            // One bench from stairs to stairs.
            stand.Color = seats;
            // In the first block the bench is centred at 12.9 and 23.2 long, so it runs from 1.3
            // to 24.5 and leaves free the same stairs that SeatPeople skips.
            for (var block = 0f; block < Length; block += BlockLength)
                stand.Box(
                    new Vector3(x + 0.5f, y + 0.2f, block + ((BlockLength + StairWidth) / 2f)),
                    new Vector3(0.34f, 0.08f, BlockLength - StairWidth)
                );
        }

        AddSides(stand);
    }

    private static void AddSides(MeshBuilder stand)
    {
        const float top = FirstRowHeight + (Rows * RowRise) + 1.1f;
        stand.Color = Wall;
        stand.Box(new Vector3(Back, top / 2f, Length / 2f), new Vector3(0.25f, top, Length));
        foreach (var z in (float[])[0f, Length])
        {
            for (var row = 0; row < Rows; row++)
            {
                // Every step of the side wall rises from the ground to 0.5 above its row's floor,
                // so the wall climbs with the rows.
                var height = FirstRowHeight + (row * RowRise) + 0.5f;
                stand.Box(new Vector3((row + 0.5f) * RowDepth, height / 2f, z), new Vector3(RowDepth, height, 0.12f));
            }
        }
    }

    private static void AddRoof(MeshBuilder stand, uint color)
    {
        const float rear = Back + 0.6f;
        // The front edge a is 1.2 higher than the rear edge b, so the roof falls away from the
        // strip.
        var (a, b) = (new Vector3(RoofFront, RoofHeight + RoofRise, 0f), new Vector3(rear, RoofHeight, 0f));
        var along = new Vector3(0f, 0f, Length);
        var thick = new Vector3(0f, 0.32f, 0f);
        stand.Color = color;
        stand.Quad(a + thick, a + thick + along, b + thick + along, b + thick);
        stand.Quad(a + along, a + thick + along, a + thick, a);
        stand.Quad(a, a + thick, b + thick, b);
        stand.Quad(b + along, b + thick + along, a + thick + along, a + along);
        stand.Color = Lining;
        // The corners run the other way round than on the top, so the lining faces down to the
        // seats.
        stand.Quad(b, b + along, a + along, a);

        stand.Color = Steel;
        // The step is 96 / 6 = 16, which gives seven posts from z 1 to 97, one metre in from
        // either end.
        for (var z = 1f; z <= Length; z += (Length - 2f) / 6f)
            stand.Box(new Vector3(Back - 0.3f, RoofHeight / 2f, z), new Vector3(0.26f, RoofHeight, 0.26f));
    }
}
