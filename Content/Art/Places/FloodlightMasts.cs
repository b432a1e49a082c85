using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Places;

/// <summary>Lamps high above both sides of the strip.</summary>
public static class FloodlightMasts
{
    private const int LampsAbreast = 4;
    private const float LampSize = 0.46f;

    private static readonly uint Steel = Gloss.Metal(Color.FromHex(0xB4B8BE), 0.35f);
    private static readonly uint Housing = Gloss.Paint(Color.FromHex(0x2A2C33), 0.3f);

    /// <summary>Where the lamps hang.</summary>
    public static IReadOnlyList<Vector3> Places { get; } =
    [
        .. from z in Enumerable.Range(0, (int)(TrackLayout.FarEndZ / TrackLayout.MastSpacing)).Select(number => number * TrackLayout.MastSpacing)
           from side in (float[])[-1f, 1f]
           select new Vector3(TrackLayout.MastX * side, TrackLayout.MastHeight, z),
    ];

    public static Mesh BuildMasts()
    {
        var masts = new MeshBuilder();
        foreach (var place in Places)
        {
            masts.Color = Steel;
            masts.Tube(place with { Y = 0f }, place with { Y = place.Y + 0.3f }, 0.13f, 6);
            masts.Color = Housing;
            masts.Placement = Tilted(place);
            masts.Box(new Vector3(0f, 0f, 0.14f), new Vector3((LampsAbreast * LampSize) + 0.2f, (2f * LampSize) + 0.14f, 0.16f));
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
            for (var lamp = 0; lamp < LampsAbreast * 2; lamp++)
            {
                var corner = new Vector3(((lamp % LampsAbreast) - (LampsAbreast / 2f)) * LampSize, ((lamp / LampsAbreast) - 1f) * LampSize, 0.05f);
                var (right, up) = (new Vector3(LampSize - 0.07f, 0f, 0f), new Vector3(0f, LampSize - 0.07f, 0f));
                lamps.Quad(corner, corner + up, corner + up + right, corner + right);
            }
        }

        return lamps.Build("floodlights");
    }

    /// <summary>From a bank of lamps that looks along -z to one that looks down at the strip and at the cars that come.</summary>
    private static Matrix4x4 Tilted(Vector3 place) =>
        Matrix4x4.CreateRotationX(-0.5f) * Matrix4x4.CreateRotationY(MathF.Sign(place.X) * 0.7f) * Matrix4x4.CreateTranslation(place);
}
