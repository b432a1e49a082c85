using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Places;

/// <summary>What stands behind the starting line: the bridge for timekeepers and guests over the strip, and the vans of the teams.</summary>
public static class StartArea
{
    private const float BridgeZ = -58f;

    private static readonly uint White = Gloss.Paint(Color.FromHex(0xE4E2DC), 0.25f);
    private static readonly uint Window = Gloss.Paint(Color.FromHex(0x1B2430), 0.9f);
    private static readonly uint Dark = Gloss.Paint(Color.FromHex(0x2B2D35), 0.3f);
    private static readonly uint Tyre = Gloss.Paint(Color.FromHex(0x17171A), 0.1f);

    public static Mesh BuildBridge(PlaceData place)
    {
        var bridge = new MeshBuilder { Color = White };
        foreach (var side in (float[])[-1f, 1f])
            bridge.Box(new Vector3(10.2f * side, 5.5f, BridgeZ), new Vector3(4.4f, 11f, 6f));
        bridge.Box(new Vector3(0f, 8.4f, BridgeZ), new Vector3(17f, 5.2f, 6f));

        bridge.Color = Window;
        foreach (var floor in (float[])[7.2f, 9.6f])
        {
            for (var x = -11.2f; x <= 11.3f; x += 1.6f)
                bridge.Box(new Vector3(x, floor, BridgeZ), new Vector3(1.25f, 1.25f, 6.3f));
        }

        bridge.Color = Gloss.Paint(place.Roof, 0.3f);
        bridge.Box(new Vector3(0f, 11.2f, BridgeZ), new Vector3(26f, 0.4f, 7.4f));
        bridge.Color = Dark;
        bridge.Box(new Vector3(0f, 5.7f, BridgeZ), new Vector3(16.8f, 0.3f, 6.4f));
        return bridge.Build("bridge");
    }

    /// <summary>A van along z, on its wheels.</summary>
    public static Mesh BuildVan(Color color)
    {
        var van = new MeshBuilder { Color = Gloss.Paint(color, 0.6f) };
        van.RoundedBox(new Vector3(0f, 1.35f, -0.3f), new Vector3(1.95f, 1.9f, 4.3f), 0.16f, 2);
        van.RoundedBox(new Vector3(0f, 0.95f, 2.1f), new Vector3(1.9f, 1.05f, 1.3f), 0.16f, 2);
        van.Color = Window;
        van.Box(new Vector3(0f, 1.72f, 1.45f), new Vector3(1.98f, 0.62f, 0.7f));
        van.Color = Tyre;
        foreach (var (x, z) in ((float, float)[])[(-0.86f, -1.5f), (0.86f, -1.5f), (-0.86f, 1.8f), (0.86f, 1.8f)])
        {
            van.Placement = Matrix4x4.CreateTranslation(x, 0.36f, z);
            van.Lathe([new(-0.13f, 0f), new(-0.13f, 0.36f), new(0.13f, 0.36f), new(0.13f, 0f)], 14);
        }

        return van.Build("van");
    }
}
