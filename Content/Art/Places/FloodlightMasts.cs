/*
 * Places the floodlights in pairs along the strip and builds them as two meshes, one for masts
 * with housings and one for the lamps. Both builders go through Places and use Tilted, so lamps
 * and housings stay together.
 */
using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Places;

/// <summary>Lamps high above both sides of the strip.</summary>
public static class FloodlightMasts
{
    private const int LampsAbreast = 6;
    private const float LampDistance = 0.42f;
    private const float LampSize = 0.32f;

    private static readonly uint Steel = Gloss.Paint(Color.FromHex(0xB9BBC0), 0.3f);
    private static readonly uint Housing = Gloss.Paint(Color.FromHex(0x2A2C33), 0.3f);

    /// <summary>Where the lamps hang.</summary>
    public static IReadOnlyList<Vector3> Places { get; } =
    [
        .. from number in Enumerable.Range(0, (int)((TrackLayout.FarEndZ - TrackLayout.FirstMastZ) / TrackLayout.MastSpacing))
        from side in (float[])[-1f, 1f]
        select new Vector3(TrackLayout.MastX * side, TrackLayout.MastHeight, TrackLayout.FirstMastZ + (number * TrackLayout.MastSpacing)),
    ];

    public static Mesh BuildMasts()
    {
        var masts = new MeshBuilder();
        foreach (var place in Places)
        {
            masts.Color = Steel;
            masts.Tube(place with { Y = 0f }, place with { Y = place.Y + 0.3f }, 0.11f, 6);
            masts.Color = Housing;
            masts.Placement = Tilted(place);
            masts.Box(new Vector3(0f, 0.05f + (LampSize / 2f), 0.03f), new Vector3(LampsAbreast * LampDistance, 0.06f, LampSize + 0.1f));
            // The next mast's tube is given in the strip's own coordinates, so the tilt must not
            // carry over to it.
            masts.Placement = Matrix4x4.Identity;
        }

        return masts.Build("masts");
    }

    public static Mesh BuildLamps()
    {
        var lamps = new MeshBuilder();
        foreach (var place in Places)
        {
            lamps.Placement = Tilted(place);
            // Centres the row on the mast: lamp 0 lies at -2.5 * 0.42 = -1.05 and lamp 5 at 1.05.
            for (var lamp = 0; lamp < LampsAbreast; lamp++)
                lamps.Box(new Vector3((lamp - ((LampsAbreast - 1) / 2f)) * LampDistance, 0f, 0f), new Vector3(LampSize));
        }

        return lamps.Build("floodlights");
    }

    /// <summary>From a row of lamps along x to one that hangs askew over the strip.</summary>
    private static Matrix4x4 Tilted(Vector3 place) =>
        Matrix4x4.CreateRotationX(-0.4f) * Matrix4x4.CreateRotationY(MathF.Sign(place.X) * 0.6f) * Matrix4x4.CreateTranslation(place);
}
