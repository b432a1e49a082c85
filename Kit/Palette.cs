namespace PDLX.Kit;

/// <summary>The game's colours. Amber leads, heat belongs to racing, green means go or gain, red only trouble.</summary>
public static class Palette
{
    // Grounds, from the darkest up

    /// <summary>The background colour; scrims use it at 60 to 85 % opacity.</summary>
    public static Color Night { get; } = Color.FromHex(0x09080B);

    public static Color Panel { get; } = Color.FromHex(0x141217);

    public static Color Row { get; } = Color.FromHex(0x1E1B22);

    public static Color Card { get; } = Color.FromHex(0x2D2933);

    /// <summary>Hairlines.</summary>
    public static Color Seam { get; } = Color.FromHex(0x3D3844);

    // Texts

    public static Color Chalk { get; } = Color.FromHex(0xF7F1E6);

    /// <summary>Secondary text.</summary>
    public static Color Steel { get; } = Color.FromHex(0xB9B1BC);

    /// <summary>Disabled text; readable only on <see cref="Panel"/> and <see cref="Row"/>.</summary>
    public static Color Ash { get; } = Color.FromHex(0x8E8694);

    /// <summary>Text on amber, green and heat.</summary>
    public static Color Ink { get; } = Color.FromHex(0x150D05);

    // Signs

    public static Color Amber { get; } = Color.FromHex(0xFFB21A);

    /// <summary>The amber fill, from the bottom up.</summary>
    public static Gradient AmberFill { get; } = new(Color.FromHex(0xFFA512), Color.FromHex(0xFFC94A));

    /// <summary>The fill of race buttons and progress bars, from left to right.</summary>
    public static Gradient Heat { get; } =
        new(
            new GradientStop(0f, Color.FromHex(0xFFC53A)),
            new GradientStop(0.52f, Color.FromHex(0xFF8A1F)),
            new GradientStop(1f, Color.FromHex(0xFF4A1F))
        );

    /// <summary>The fill of confirm, claim and upgrade buttons, from the bottom up.</summary>
    public static Gradient Go { get; } = new(Color.FromHex(0x10BE66), Color.FromHex(0x3BF296));

    /// <summary>The fill of full bars, from left to right.</summary>
    public static Gradient GoAcross { get; } = new(Color.FromHex(0x10BE66), Color.FromHex(0x00E676));

    public static Color GoLine { get; } = Color.FromHex(0x00E676);

    /// <summary>The fill of ordinary buttons, from the bottom up.</summary>
    public static Gradient Control { get; } = new(Color.FromHex(0x2E2935), Color.FromHex(0x403A48));

    public static Color Badge { get; } = Color.FromHex(0xD9102F);

    /// <summary>The opponent's lane.</summary>
    public static Color Rival { get; } = Color.FromHex(0x9DB4D0);

    // Bulbs and race grades

    public static Color SignalGreen { get; } = Color.FromHex(0x00FF6E);

    public static Color SignalAmber { get; } = Amber;

    public static Color SignalRed { get; } = Color.FromHex(0xFF1A40);

    public static Color GradeYellow { get; } = Color.FromHex(0xFEDF00);

    public static Color GradeOrange { get; } = new(1f, 0.5f, 0f);

    public static Color GradeGrey { get; } = new(0.5f, 0.5f, 0.5f);

    public static Color GradeMagenta { get; } = new(1f, 0f, 1f);

    /// <summary>Common, Rare, Epic, Legendary, Mythical.</summary>
    public static IReadOnlyList<Color> Rarities { get; } =
    [Color.FromHex(0xA9A2AE), Color.FromHex(0x4FA8FF), Color.FromHex(0xB87BFF), Amber, Color.FromHex(0xFF4D7D)];

    /// <summary>Easy, middle, hard.</summary>
    public static IReadOnlyList<Color> EventTiers { get; } = [GoLine, Amber, Color.FromHex(0xFF3B4E)];

    // The time slip

    public static Color Paper { get; } = Chalk;

    public static Color PaperText { get; } = Color.FromHex(0x1C1512);

    /// <summary>The better value; the usual green cannot be read on paper.</summary>
    public static Color PaperBest { get; } = Color.FromHex(0x08652F);
}
