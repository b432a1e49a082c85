using System.Globalization;

namespace Engine.Maths;

/// <summary>An sRGB colour with straight alpha. Channels run from 0 to 1; brighter values are allowed.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1f)
{
    public static Color White { get; } = new(1f, 1f, 1f);

    public static Color Black { get; } = new(0f, 0f, 0f);

    public static Color Clear { get; } = new(0f, 0f, 0f, 0f);

    /// <summary>Creates a colour from 0xRRGGBB.</summary>
    public static Color FromHex(uint rgb, float alpha = 1f) =>
        new(((rgb >> 16) & 255) / 255f, ((rgb >> 8) & 255) / 255f, (rgb & 255) / 255f, alpha);

    /// <summary>Reads 3, 4, 6 or 8 hexadecimal digits, without a sign before them.</summary>
    public static bool TryParseHex(ReadOnlySpan<char> digits, out Color color)
    {
        color = default;
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;

        switch (digits.Length)
        {
            case 3 or 4:
                var rgba = digits.Length == 3 ? (value << 4) | 15 : value;
                color = new Color(((rgba >> 12) & 15) / 15f, ((rgba >> 8) & 15) / 15f, ((rgba >> 4) & 15) / 15f, (rgba & 15) / 15f);
                return true;
            case 6:
                color = FromHex(value);
                return true;
            case 8:
                color = FromHex(value >> 8, (value & 255) / 255f);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Converts to linear light with a gamma of 2, as the shaders do.</summary>
    public Vector3 ToLinear() => new(R * R, G * G, B * B);

    public static Color FromLinear(Vector3 light) => new(MathF.Sqrt(light.X), MathF.Sqrt(light.Y), MathF.Sqrt(light.Z));

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color Lerp(Color from, Color to, float amount) =>
        new(
            from.R + ((to.R - from.R) * amount),
            from.G + ((to.G - from.G) * amount),
            from.B + ((to.B - from.B) * amount),
            from.A + ((to.A - from.A) * amount)
        );

    public static Color operator *(Color left, Color right) => new(left.R * right.R, left.G * right.G, left.B * right.B, left.A * right.A);

    /// <summary>Bytes in the order R, G, B, A with the colour multiplied by alpha, as the 2D drawing wants it.</summary>
    public uint ToPremultipliedBytes()
    {
        var alpha = Math.Clamp(A, 0f, 1f);
        return Part(R * alpha) | (Part(G * alpha) << 8) | (Part(B * alpha) << 16) | (Part(alpha) << 24);

        static uint Part(float value) => (uint)((Math.Clamp(value, 0f, 1f) * 255f) + 0.5f);
    }
}
