/*
 * Builds the tower, its windows and a van as separate meshes. Tower and windows are both laid out
 * from TowerPlace and TowerSize in the strip's own coordinates, so they fit together only when
 * they are placed alike. The van stands around its own origin instead and can be put anywhere.
 */
using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Places;

/// <summary>What stands behind the starting line: the tower for timekeepers and guests, and the vans of the teams.</summary>
public static class StartArea
{
    /// <summary>
    /// Sets the tower's height, 4 times 2.9 or 11.6, as well as the number of ledges and rows of
    /// windows.
    /// </summary>
    private const int Floors = 4;
    private const float FloorHeight = 2.9f;

    /// <summary>On the player's side, behind the last stand.</summary>
    private static readonly Vector3 TowerPlace = new(19f, 0f, -74f);

    private static readonly Vector3 TowerSize = new(11f, Floors * FloorHeight, 22f);

    private static readonly uint White = Gloss.Paint(Color.FromHex(0xBDB9B0), 0.15f);
    private static readonly uint Window = Gloss.Paint(Color.FromHex(0x1B2430), 0.9f);
    private static readonly uint Dark = Gloss.Paint(Color.FromHex(0x2B2D35), 0.3f);
    private static readonly uint Tyre = Gloss.Paint(Color.FromHex(0x17171A), 0.1f);

    public static Mesh BuildTower(PlaceData place)
    {
        var tower = new MeshBuilder { Color = White };
        tower.Box(TowerPlace + new Vector3(0f, TowerSize.Y / 2f, 0f), TowerSize);
        tower.Color = Gloss.Paint(place.Roof, 0.3f);
        // The roof rests on the walls, from 11.6 to 12. Its shift of -0.5 points to the strip,
        // where it overhangs by 1.7 against 0.7 behind.
        tower.Box(TowerPlace + new Vector3(-0.5f, TowerSize.Y + 0.2f, 0f), new Vector3(TowerSize.X + 2.4f, 0.4f, TowerSize.Z + 1.4f));
        tower.Color = Dark;
        // Ledges lie only between floors, at 2.9, 5.8 and 8.7, since ground and roof close the
        // ends.
        for (var floor = 1; floor < Floors; floor++)
            tower.Box(TowerPlace + new Vector3(0f, floor * FloorHeight, 0f), new Vector3(TowerSize.X + 0.3f, 0.16f, TowerSize.Z + 0.3f));
        return tower.Build("tower");
    }

    /// <summary>Bands of windows towards the strip and down along it.</summary>
    public static Mesh BuildTowerWindows()
    {
        const float width = 1.5f;
        const float distance = 1.9f;
        var windows = new MeshBuilder { Color = Window };
        for (var floor = 0; floor < Floors; floor++)
        {
            // On the lowest floor this is 1.695, so the windows span 1.02 to 2.37 and stay clear
            // of the ledge at 2.9.
            var y = ((floor + 0.55f) * FloorHeight) + 0.1f;
            // Eleven windows from -9.5 to 9.5, each 1.5 wide with gaps of 0.4; the other side has
            // room for five.
            for (var z = -9.5f; z < 10f; z += distance)
                windows.Box(TowerPlace + new Vector3(-TowerSize.X / 2f, y, z), new Vector3(0.1f, 1.35f, width));
            for (var x = -4.4f; x < 5f; x += distance)
                windows.Box(TowerPlace + new Vector3(x, y, TowerSize.Z / 2f), new Vector3(width, 1.35f, 0.1f));
        }

        return windows.Build("tower windows");
    }

    /// <summary>A van along z, on its wheels.</summary>
    public static Mesh BuildVan(Color color)
    {
        var van = new MeshBuilder { Color = Gloss.Paint(color, 0.6f) };
        van.RoundedBox(new Vector3(0f, 1.35f, -0.3f), new Vector3(1.95f, 1.9f, 4.3f), 0.16f, 2);
        van.RoundedBox(new Vector3(0f, 0.95f, 2.1f), new Vector3(1.9f, 1.05f, 1.3f), 0.16f, 2);
        van.Color = Window;
        // Slightly wider than the body, 1.98 against 1.95, so that the glass shows on both sides.
        van.Box(new Vector3(0f, 1.72f, 1.45f), new Vector3(1.98f, 0.62f, 0.7f));
        van.Color = Tyre;
        foreach (var (x, z) in ((float, float)[])[(-0.86f, -1.5f), (0.86f, -1.5f), (-0.86f, 1.8f), (0.86f, 1.8f)])
        {
            // The centre lies one wheel radius above the ground. Lathe turns around x, which is
            // already the direction of the axles, so moving the wheel is enough.
            van.Placement = Matrix4x4.CreateTranslation(x, 0.36f, z);
            van.Lathe([new(-0.13f, 0f), new(-0.13f, 0.36f), new(0.13f, 0.36f), new(0.13f, 0f)], 14);
        }

        return van.Build("van");
    }
}
