using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>Tongues that lick back from the nose over flanks and bonnet: curled they are flames, straight they are scallops.</summary>
public sealed record Flames : LiveryLayer
{
    /// <summary>From the nose to the tips.</summary>
    public required Color[] Colors { get; init; }

    public Color? Edge { get; init; }

    public float EdgeWidth { get; init; } = 0.014f;

    /// <summary>Up to here the nose is covered.</summary>
    public required float From { get; init; }

    /// <summary>Where the longest tongue ends.</summary>
    public required float To { get; init; }

    /// <summary>The height at which the lowest tongue of flame begins.</summary>
    public float Low { get; init; } = 0.25f;

    /// <summary>On each flank.</summary>
    public int Count { get; init; } = 4;

    /// <summary>0 straight to 1 wild.</summary>
    public float Curl { get; init; } = 1f;

    /// <summary>How far they reach over the bonnet; none stay on the flanks.</summary>
    public float? BonnetTo { get; init; }

    public override void Paint(BodyPictures pictures, BodyCurves curves)
    {
        var high = curves.Shoulder.Evaluate(From);
        using var flank = Tongues(high, Low, To, Count, rise: 0.5f);
        using var edge = Paths.Line(Edge, EdgeWidth);
        using var fill = Fill(To);
        pictures.PaintSides(canvas => Draw(canvas, flank, fill), Metallic);
        pictures.Paint(BodyView.Front, canvas => canvas.DrawColor(Colors[0].ToSkia()), Metallic);
        if (BonnetTo is not { } bonnet)
            return;

        var half = curves.Width.Evaluate(From);
        using var top = Tongues(half, -half, bonnet, Count + 1 + (Count % 2), rise: 0f);
        using var topFill = Fill(bonnet);
        pictures.Paint(BodyView.Top, canvas => Draw(canvas, top, topFill), Metallic);

        void Draw(SKCanvas canvas, SKPath path, SKPaint paint)
        {
            canvas.DrawPath(path, paint);
            if (edge is not null)
                canvas.DrawPath(path, edge);
        }
    }

    private SKPaint Fill(float to)
    {
        using var shader = SKShader.CreateLinearGradient(
            new SKPoint(From + 0.5f, 0f),
            new SKPoint(to, 0f),
            Array.ConvertAll(Colors, color => color.ToSkia()),
            SKShaderTileMode.Clamp
        );
        return new SKPaint { Shader = shader, IsAntialias = true };
    }

    /// <summary>One outline around all tongues. Between two of them lies a round valley; every other tongue is shorter.</summary>
    /// <param name="rise">How far tips point up, as a share of a tongue's height.</param>
    private SKPath Tongues(float high, float low, float to, int count, float rise)
    {
        const float ahead = 9f;
        var height = (high - low) / count;
        using var builder = new SKPathBuilder();
        builder.MoveTo(ahead, high + 0.3f);
        builder.LineTo(From, high + 0.3f);
        builder.LineTo(From, high);
        for (var i = 0; i < count; i++)
        {
            var isLong = i % 2 == count / 2 % 2;
            var (root, length) = (high - (height * i), (From - to) * (isLong ? 1f : 0.68f));
            var tip = new SKPoint(From - length, root - (height * (0.5f - rise)) + (height * 0.12f * Curl));
            var valley = new SKPoint(From + (height * (i % 2 == 0 ? 0.55f : 0.1f)), root - height);
            var wave = height * 0.75f * Curl;
            builder.CubicTo(From - (length * 0.3f), root - wave, From - (length * 0.62f), tip.Y + wave, tip.X, tip.Y);
            if (i == count - 1)
                valley = new SKPoint(From, low);

            // Back below the tongue, fuller than above, and around the valley.
            builder.CubicTo(
                From - (length * 0.55f),
                tip.Y + (wave * 0.1f) - (height * 0.1f),
                From - (length * 0.3f),
                valley.Y + (height * 0.5f) - (wave * 0.9f),
                From - (length * 0.1f),
                valley.Y + (height * 0.24f)
            );
            builder.CubicTo(From + (height * 0.1f), valley.Y + (height * 0.3f), valley.X, valley.Y + (height * 0.2f), valley.X, valley.Y);
            if (i < count - 1)
                builder.CubicTo(
                    valley.X,
                    valley.Y - (height * 0.12f),
                    From + (height * 0.15f),
                    valley.Y - (height * 0.1f),
                    From,
                    valley.Y - (height * 0.06f)
                );
        }

        builder.LineTo(From, low - 1f);
        builder.LineTo(ahead, low - 1f);
        builder.Close();
        return builder.Detach();
    }
}
