namespace Lattix.Util.Maths;

/// <summary>Deterministic simplex noise, from -1 to 1.</summary>
public static partial class MathUtilities
{
    private const float Skew2D = 0.3660254f;
    private const float Unskew2D = 0.21132487f;
    private const float Skew3D = 0.33333334f;
    private const float Unskew3D = 0.16666667f;

    /// <summary>The numbers 0 to 255 in a random order.</summary>
    private const string Permutation =
        "97A0895B5A0F830DC95F6035C2E907E18C24671E458E086325F0150A17BE0694F778EA4B001AC53E5EFCDBCB75230B2039B12158ED953857AE147D88ABA844AF"
        + "4AA547868B301BA64D929EE7536FE57A3CD385E6DC695C29372EF528F4668F3641193FA101D85049D14C84BBD05912A9C8C4878274BC9F56A4646DC6ADBA0340"
        + "34D9E2FA7C7B05CA2693767EFF5255D4CFCE3BE32F103A11B6BD1C2ADFB7AAD577F898022C9AA346DD99659BA72BAC09811627FD13626C6E4F71E0E8B2B97068"
        + "DAF661E4FB22F2C1EED2900CBFB3A2F1513391EBF90EEF6B31C0D61FB5C76A9DB854CCB07379322D7F0496FE8AECCD5DDE72431D1848F38D80C34E42D73D9CB4";

    /// <summary>The permutation twice in a row, so that sums of two need no wrapping.</summary>
    private static readonly byte[] Perm = Convert.FromHexString(Permutation + Permutation);

    public static float SimplexNoise1D(float x)
    {
        var cell = (int)MathF.Floor(x);
        var x0 = x - cell;
        return 0.395f * (Corner(cell, x0) + Corner(cell + 1, x0 - 1f));

        static float Corner(int index, float x)
        {
            var falloff = 1f - (x * x);
            var slope = (Perm[index & 255] & 1) != 0 ? -x : x;
            return falloff * falloff * falloff * falloff * slope;
        }
    }

    public static float SimplexNoise2D(float x, float y)
    {
        var skew = (x + y) * Skew2D;
        var (i, j) = ((int)MathF.Floor(x + skew), (int)MathF.Floor(y + skew));
        var unskew = (i + j) * Unskew2D;
        var (x0, y0) = (x - (i - unskew), y - (j - unskew));
        var (i1, j1) = x0 > y0 ? (1, 0) : (0, 1);
        var (ii, jj) = (i & 255, j & 255);

        return 70f
            * (
                Corner(Perm[ii + Perm[jj]], x0, y0)
                + Corner(Perm[ii + i1 + Perm[jj + j1]], x0 - i1 + Unskew2D, y0 - j1 + Unskew2D)
                + Corner(Perm[ii + 1 + Perm[jj + 1]], x0 - 1f + (2f * Unskew2D), y0 - 1f + (2f * Unskew2D))
            );

        static float Corner(int hash, float x, float y)
        {
            var falloff = 0.5f - (x * x) - (y * y);
            if (falloff < 0f)
                return 0f;

            var (u, v) = (hash & 4) != 0 ? (y, x) : (x, y);
            return falloff * falloff * falloff * falloff * Signed(hash, u, v);
        }
    }

    public static float SimplexNoise3D(float x, float y, float z)
    {
        var skew = (x + y + z) * Skew3D;
        var (i, j, k) = ((int)MathF.Floor(x + skew), (int)MathF.Floor(y + skew), (int)MathF.Floor(z + skew));
        var unskew = (i + j + k) * Unskew3D;
        var (x0, y0, z0) = (x - (i - unskew), y - (j - unskew), z - (k - unskew));
        var (ii, jj, kk) = (i & 255, j & 255, k & 255);
        var (second, third) = MiddleCorners(x0, y0, z0);

        return 32f * (Corner((0, 0, 0), 0f) + Corner(second, Unskew3D) + Corner(third, 2f * Unskew3D) + Corner((1, 1, 1), 0.5f));

        float Corner((int X, int Y, int Z) step, float offset)
        {
            var (cx, cy, cz) = (x0 - step.X + offset, y0 - step.Y + offset, z0 - step.Z + offset);
            var falloff = 0.6f - (cx * cx) - (cy * cy) - (cz * cz);
            if (falloff < 0f)
                return 0f;

            var hash = Perm[ii + step.X + Perm[jj + step.Y + Perm[kk + step.Z]]];
            var u = (hash & 15) < 8 ? cx : cy;
            var v =
                (hash & 15) < 4 ? cy
                : (hash & 15) is 12 or 14 ? cx
                : cz;
            return falloff * falloff * falloff * falloff * Signed(hash, u, v);
        }
    }

    /// <summary>The way from the first to the last corner of the tetrahedron that holds the point.</summary>
    private static ((int X, int Y, int Z) Second, (int X, int Y, int Z) Third) MiddleCorners(float x, float y, float z)
    {
        if (x >= y)
        {
            if (y >= z)
                return ((1, 0, 0), (1, 1, 0));
            return x >= z ? ((1, 0, 0), (1, 0, 1)) : ((0, 0, 1), (1, 0, 1));
        }

        if (y < z)
            return ((0, 0, 1), (0, 1, 1));
        return x < z ? ((0, 1, 0), (0, 1, 1)) : ((0, 1, 0), (1, 1, 0));
    }

    private static float Signed(int hash, float u, float v) => ((hash & 1) != 0 ? -u : u) + ((hash & 2) != 0 ? -v : v);
}
