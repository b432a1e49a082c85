using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Places;

/// <summary>What closes the view: hills all around, a town at their foot, and the sea where there is one.</summary>
public static class Horizon
{
    private const int Columns = 160;
    private const int TownLights = 260;
    private const float SeaReach = 1500f;

    /// <summary>Hills lie so much farther from the strip's middle ahead and behind than at its sides.</summary>
    private const float Stretch = 180f;

    /// <summary>The middle of the strip.</summary>
    private static readonly Vector3 Center = new(0f, 0f, 200f);

    public static Mesh BuildHills(PlaceData place)
    {
        var hills = new MeshBuilder();
        for (var i = 0; i < place.Hills.Count; i++)
            AddLine(hills, place, place.Hills[i], i);
        return hills.Build("hills");
    }

    /// <summary>Small lights at the foot of the hills. They shine at night.</summary>
    public static Mesh BuildTown(PlaceData place)
    {
        var (town, random, distance) = (new MeshBuilder(), new Random(5), place.Hills[0].Distance - 12f);
        for (var i = 0; i < TownLights; i++)
        {
            // Most of them stand together on the way out of the strip.
            var heading = (random.NextSingle() - 0.5f) * (i % 3 == 0 ? 5f : 1.1f);
            var light = PlaceOn(heading, distance, 1f + (random.NextSingle() * random.NextSingle() * 9f));
            if (IsAtSea(place, light))
                continue;

            var (right, up) = (Across(heading) * 0.35f, new Vector3(0f, 0.6f, 0f));
            town.Quad(light - right, light - right + up, light + right + up, light + right);
        }

        return town.Build("town");
    }

    public static Mesh BuildSea(float distance)
    {
        var sea = new MeshBuilder();
        sea.Quad(
            new Vector3(-SeaReach, 0.03f, -SeaReach),
            new Vector3(-SeaReach, 0.03f, SeaReach),
            new Vector3(-distance, 0.03f, SeaReach),
            new Vector3(-distance, 0.03f, -SeaReach)
        );
        return sea.Build("sea");
    }

    private static void AddLine(MeshBuilder hills, PlaceData place, HillData hill, int number)
    {
        hills.Color = Gloss.Paint(hill.Color, 0f);
        hills.Grid(
            3,
            Columns + 1,
            (row, column) =>
            {
                var heading = (column % Columns / (float)Columns * MathF.Tau) - MathF.PI;
                var height = HeightAt(hill, heading, number);
                var distance = hill.Distance + (row * hill.Height * 0.9f);
                var position = PlaceOn(
                    heading,
                    distance,
                    row switch
                    {
                        0 => -3f,
                        1 => height * (0.55f + (0.3f * hill.Steepness)),
                        _ => height,
                    }
                );

                // Far across the water there is only the last line of hills.
                if (number < place.Hills.Count - 1 && IsAtSea(place, PlaceOn(heading, hill.Distance, 0f)))
                    position.Y = -3f;
                var slope = Vector3.Normalize((Center - position) with { Y = hill.Distance * (1.4f - hill.Steepness) });
                return new MeshVertex(position, slope + (Across(heading) * ((PerlinNoise.At(heading * 14f, number) - 0.5f) * 1.6f)));
            }
        );
    }

    /// <summary>Soft hills follow the noise; steep ones break off at a height and have flat tops.</summary>
    private static float HeightAt(HillData hill, float heading, int number)
    {
        var (sin, cos) = MathF.SinCos(heading);
        var rough = PerlinNoise.At((cos * 3.1f) + (number * 17f), (sin * 3.1f) + 9f);
        var fine = PerlinNoise.At((cos * 11f) + (number * 5f), (sin * 11f) + 3f);
        var soft = (rough * 1.25f) + (fine * 0.3f) - 0.35f;
        var flat = Math.Clamp((rough - 0.44f) * 9f, 0f, 1f) * 0.85f;
        return hill.Height * Math.Max(0.12f, float.Lerp(soft, flat + (fine * 0.14f), hill.Steepness));
    }

    private static Vector3 PlaceOn(float heading, float distance, float height) =>
        Center + new Vector3(MathF.Sin(heading) * distance, height, MathF.Cos(heading) * (distance + Stretch));

    /// <summary>To the right for whoever looks outwards.</summary>
    private static Vector3 Across(float heading) => new(MathF.Cos(heading), 0f, -MathF.Sin(heading));

    private static bool IsAtSea(PlaceData place, Vector3 position) => position.X < -(place.Sea + 140f ?? float.PositiveInfinity);
}
