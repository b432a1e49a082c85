/*
 * Turns a colour and a second number into one uint per material, through Gloss.Metal or
 * Gloss.Paint, ready to be assigned to MeshBuilder.Color. The fixed finishes are computed once,
 * while Lacquer computes its value on each call because the caller brings the colour.
 */
using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars.Parts;

/// <summary>What things on cars are made of.</summary>
public static class Finish
{
    public static readonly uint Chrome = Gloss.Metal(Color.FromHex(0xD9DDE2), 0.95f);
    public static readonly uint Polished = Gloss.Metal(Color.FromHex(0xC4C8CE), 0.8f);
    public static readonly uint Cast = Gloss.Metal(Color.FromHex(0x8E9298), 0.45f);
    public static readonly uint Steel = Gloss.Metal(Color.FromHex(0x5C5F66), 0.55f);
    public static readonly uint Heated = Gloss.Metal(Color.FromHex(0x6E5646), 0.6f);
    /// <summary>
    /// TyreLettering clears its picture to this same 0x191919, so change both together or the
    /// lettered band stands out from the tyre around it.
    /// </summary>
    public static readonly uint Rubber = Gloss.Paint(Color.FromHex(0x191919), 0.14f);
    public static readonly uint Tread = Gloss.Paint(Color.FromHex(0x212121), 0.06f);
    public static readonly uint Dark = Gloss.Paint(Color.FromHex(0x0C0C0D), 0.05f);
    public static readonly uint Black = Gloss.Paint(Color.FromHex(0x141416), 0.5f);
    public static readonly uint Frame = Gloss.Paint(Color.FromHex(0x26272B), 0.45f);
    public static readonly uint Trim = Gloss.Paint(Color.FromHex(0x1D1C20), 0.12f);
    public static readonly uint White = Gloss.Paint(Color.FromHex(0xD6D2C8), 0.5f);

    public static uint Lacquer(Color color) => Gloss.Paint(color, 0.92f);
}
