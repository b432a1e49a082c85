namespace Engine.Rendering.Meshes;

/// <summary>Packs colour and shine of a vertex-coloured surface into the four bytes of a vertex.</summary>
public static class Gloss
{
    /// <param name="gloss">0 dull to 1 like a mirror.</param>
    public static uint Paint(Color color, float gloss = 0.3f) => Pack(color, (int)(Math.Clamp(gloss, 0f, 1f) * 127f));

    /// <param name="gloss">0 dull to 1 like a mirror.</param>
    public static uint Metal(Color color, float gloss = 0.8f) => Pack(color, 128 + (int)(Math.Clamp(gloss, 0f, 1f) * 127f));

    private static uint Pack(Color color, int alpha) => (color.ToPremultipliedBytes() & 0xFFFFFF) | ((uint)alpha << 24);
}
