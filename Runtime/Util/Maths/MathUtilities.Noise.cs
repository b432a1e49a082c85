namespace Lattix.Util.Maths;

/// <summary>Deterministic simplex noise, from -1 to 1.</summary>
public static partial class MathUtilities
{
    private const float Skew2D = 0.3660254f;
    private const float Unskew2D = 0.21132487f;
    private const float Skew3D = 0.33333334f;
    private const float Unskew3D = 0.16666667f;

    /// <summary>A shuffled 0 to 255, twice in a row so that sums of two need no wrapping.</summary>
    private static readonly int[] Perm = [.. Permutation, .. Permutation];

    private static ReadOnlySpan<byte> Permutation =>
        [
            151,
            160,
            137,
            91,
            90,
            15,
            131,
            13,
            201,
            95,
            96,
            53,
            194,
            233,
            7,
            225,
            140,
            36,
            103,
            30,
            69,
            142,
            8,
            99,
            37,
            240,
            21,
            10,
            23,
            190,
            6,
            148,
            247,
            120,
            234,
            75,
            0,
            26,
            197,
            62,
            94,
            252,
            219,
            203,
            117,
            35,
            11,
            32,
            57,
            177,
            33,
            88,
            237,
            149,
            56,
            87,
            174,
            20,
            125,
            136,
            171,
            168,
            68,
            175,
            74,
            165,
            71,
            134,
            139,
            48,
            27,
            166,
            77,
            146,
            158,
            231,
            83,
            111,
            229,
            122,
            60,
            211,
            133,
            230,
            220,
            105,
            92,
            41,
            55,
            46,
            245,
            40,
            244,
            102,
            143,
            54,
            65,
            25,
            63,
            161,
            1,
            216,
            80,
            73,
            209,
            76,
            132,
            187,
            208,
            89,
            18,
            169,
            200,
            196,
            135,
            130,
            116,
            188,
            159,
            86,
            164,
            100,
            109,
            198,
            173,
            186,
            3,
            64,
            52,
            217,
            226,
            250,
            124,
            123,
            5,
            202,
            38,
            147,
            118,
            126,
            255,
            82,
            85,
            212,
            207,
            206,
            59,
            227,
            47,
            16,
            58,
            17,
            182,
            189,
            28,
            42,
            223,
            183,
            170,
            213,
            119,
            248,
            152,
            2,
            44,
            154,
            163,
            70,
            221,
            153,
            101,
            155,
            167,
            43,
            172,
            9,
            129,
            22,
            39,
            253,
            19,
            98,
            108,
            110,
            79,
            113,
            224,
            232,
            178,
            185,
            112,
            104,
            218,
            246,
            97,
            228,
            251,
            34,
            242,
            193,
            238,
            210,
            144,
            12,
            191,
            179,
            162,
            241,
            81,
            51,
            145,
            235,
            249,
            14,
            239,
            107,
            49,
            192,
            214,
            31,
            181,
            199,
            106,
            157,
            184,
            84,
            204,
            176,
            115,
            121,
            50,
            45,
            127,
            4,
            150,
            254,
            138,
            236,
            205,
            93,
            222,
            114,
            67,
            29,
            24,
            72,
            243,
            141,
            128,
            195,
            78,
            66,
            215,
            61,
            156,
            180,
        ];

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
