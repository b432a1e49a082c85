/*
 * Paints the backdrop of an event strip from the scene's sun, weather and vegetation. It works in
 * the caller's coordinates, with x 0 in the middle and y 0 at the top. EventArtSprite calls
 * PaintSky first, then PaintLights and PaintLand, and PaintRain only after its stands, road and
 * lamps. The sun's altitude selects the sky and the lights, and rain overrides both. Nothing is
 * random, so the same scene gives the same picture.
 */
using PDLX.Kit.Painting;

namespace PDLX.Kit.Pictures;

/// <summary>Paints the sky over a strip, what grows behind its stands, and the weather.</summary>
/// <param name="width">From the middle to either side.</param>
internal sealed class EventScenery(Brush brush, EventScene scene, float width, float horizon)
{
    /// <summary>
    /// Also the limit of the first entry in ClearSkies, so that the night sky and the moon appear
    /// at the same altitude.
    /// </summary>
    private const float HighestNight = -9f;

    /// <summary>Where sun and moon stand in a narrow picture: over the road, clear of the card's signs and of the rival.</summary>
    private static readonly (float X, float Y) LowLight = (-18f, 64f);

    /// <summary>The colours of a clear sky up to a height of the sun, from the horizon up.</summary>
    private static readonly (float Altitude, Gradient Sky)[] ClearSkies =
    [
        (HighestNight, new Gradient(Color.FromHex(0x35345C), Color.FromHex(0x08080D))),
        (0f, new Gradient(Color.FromHex(0x8A3A2A), Color.FromHex(0x150E1E))),
        (20f, new Gradient(Color.FromHex(0xD07832), Color.FromHex(0x33203A))),
        (90f, new Gradient(Color.FromHex(0x7FA3B4), Color.FromHex(0x24445E))),
    ];

    private static readonly Gradient RainyDay = new(Color.FromHex(0x5E6A72), Color.FromHex(0x2A3138));
    private static readonly Gradient RainyNight = new(Color.FromHex(0x242936), Color.FromHex(0x0C0D13));
    private static readonly Color Silhouette = Color.FromHex(0x100E14);

    /// <summary>
    /// Measured from the middle. A narrow picture shows fewer of them, as the outer ones fall
    /// beyond its sides.
    /// </summary>
    private static readonly Vector2[] Stars =
    [
        new(-150f, 30f),
        new(-96f, 12f),
        new(-52f, 34f),
        new(-18f, 14f),
        new(24f, 40f),
        new(52f, 9f),
        new(140f, 14f),
        new(166f, 38f),
    ];

    private static readonly (float X, float Y, float Size)[] Clouds =
    [
        (-120f, 16f, 90f),
        (-30f, 8f, 110f),
        (70f, 20f, 100f),
        (150f, 10f, 90f),
    ];

    private bool IsNight => scene.SunAltitude <= HighestNight;

    private bool IsNarrow => width < EventArtSprite.UsualWidth;

    public void PaintSky()
    {
        // Takes the first entry whose altitude is not below the sun's, so the table must stay in
        // rising order and end at 90, the highest the sun can stand. A sun at 10 degrees gets the
        // entry for 20; the colours change in steps and are not blended.
        var clear = Array.Find(ClearSkies, sky => scene.SunAltitude <= sky.Altitude).Sky;
        brush.Box(
            -width,
            0f,
            2f * width,
            horizon,
            !scene.IsRainy ? clear
                : IsNight ? RainyNight
                : RainyDay
        );
    }

    /// <summary>Sun, moon and stars, or the clouds before them.</summary>
    public void PaintLights()
    {
        // Clouds stand in for everything else up there: in rain there are no stars, moon or sun.
        if (scene.IsRainy)
        {
            foreach (var (x, y, size) in Clouds)
                brush.Light(x, y, size, Color.FromHex(0x8C98A4).WithAlpha(IsNight ? 0.35f : 0.7f), 0.3f);
            return;
        }

        // Between -9 and 0 degrees it is dusk, with faint stars but neither moon nor sun. At
        // exactly 0 all three are absent.
        if (scene.SunAltitude < 0f)
        {
            foreach (var star in Stars)
                brush.Circle(star.X, star.Y, 0.9f, Palette.Chalk.WithAlpha(IsNight ? 0.8f : 0.4f));
        }

        if (IsNight)
            PaintMoon();
        else if (scene.SunAltitude > 0f)
            PaintSun();
    }

    public void PaintLand()
    {
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // PaintFirs and PaintDesert know only the right side; the scale mirrors it for the
            // left. Without Restore the first mirroring would persist and both passes would land
            // on the left.
            brush.Canvas.Save();
            brush.Canvas.Scale(side, 1f);
            if (scene.IsWooded)
                PaintFirs();
            else
                PaintDesert();
            brush.Canvas.Restore();
        }
    }

    /// <summary>Streaks that the wind leans.</summary>
    public void PaintRain(float height)
    {
        if (!scene.IsRainy)
            return;

        for (var drop = 0; drop < 110; drop++)
        {
            // Fixed steps wrapped by the remainder scatter the drops evenly. With a width of 366
            // and a height of 190, drop 4 gives 550 - 366 = 184 across and 247.2 - 190 = 57.2
            // down. Both sizes must be above zero.
            var (x, y) = ((drop * 137.5f % (2f * width)) - width, drop * 61.8f % height);
            brush.Line($"M{x} {y} l-4 17", 1.1f, Palette.Chalk.WithAlpha(0.4f));
        }
    }

    private void PaintSun()
    {
        // In a wide picture the sun moves right and up as it climbs: at 30 degrees and a horizon
        // of 100 it stands at (62, 47).
        var (x, y) = IsNarrow ? LowLight : (20f + (1.4f * scene.SunAltitude), horizon - 20f - (1.1f * scene.SunAltitude));
        brush.Light(x, y, 70f, Color.FromHex(0xFFD890).WithAlpha(0.6f));
        brush.Circle(x, y, 13f, Color.FromHex(0xFFF0CC));
    }

    private void PaintMoon()
    {
        var (x, y) = IsNarrow ? LowLight : (96f, 28f);
        brush.Light(x, y, 44f, Color.FromHex(0xC8D4F0).WithAlpha(0.35f));
        // A crescent: an outer arc of radius 14, closed by a flatter return along one of radius
        // 12.
        brush.Fill($"M{x + 4f} {y - 14f} a14 14 0 1 0 10 20 a12 12 0 0 1 -10 -20z", Color.FromHex(0xE8ECF8));
    }

    /// <summary>Table mountains far away, and cacti close by.</summary>
    private void PaintDesert()
    {
        brush.Fill($"M18 {horizon} L26 {horizon - 16f} H58 L64 {horizon - 9f} H92 L112 {horizon} z", Silhouette.WithAlpha(0.6f));
        // The feet lie a little below the upper edge of the stands, which are painted later and
        // hide them.
        PaintCactus(72f, horizon - 11f, 0.55f);
        PaintCactus(120f, horizon - 25f, 0.9f);
    }

    private void PaintCactus(float x, float foot, float size)
    {
        brush.Canvas.Save();
        // Moving before scaling keeps the foot at the given point whatever the size.
        brush.Canvas.Translate(x, foot);
        brush.Canvas.Scale(size);
        brush.Line("M0 6 V-34 M-11 -22 V-15 Q-11 -10 0 -10 M11 -28 V-20 Q11 -15 0 -15", 5f, Silhouette);
        brush.Canvas.Restore();
    }

    private void PaintFirs()
    {
        for (var fir = 0; fir < 9; fir++)
        {
            // Firs grow outwards, and the remainder of 3 breaks up the row: the first four sizes
            // are 0.35, 0.6, 0.85 and 0.62.
            var (x, size) = (40f + (17f * fir), 0.35f + (0.09f * fir) + (0.16f * (fir % 3)));
            // Rises 0.3 per unit from x 34, close to the slope of the stand at the usual width, so
            // the trees stand along its edge with their feet hidden.
            var foot = horizon - (0.3f * (x - 34f));
            brush.Fill($"M{x - (10f * size)} {foot + 4f} L{x} {foot - (34f * size)} L{x + (10f * size)} {foot + 4f}z", Silhouette);
        }
    }
}
