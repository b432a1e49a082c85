namespace PDLX.FlyingCoins;

/// <summary>What a template may tune. Curves run over a phase from 0 to 1; a missing one is linear, or constant for the scale.</summary>
public abstract partial class FlyingCoinDispenser
{
    // Release

    /// <summary>The most coins of one flight.</summary>
    public int Max { get; set; } = 10;

    /// <summary>Coins per second.</summary>
    public float ReleaseRateBase { get; set; } = 3f;

    /// <summary>Added to the rate for each coin that is still to be released.</summary>
    public float ReleaseRatePerCoin { get; set; } = 2f;

    /// <summary>Where a coin appears: 0 at the origin, 1 at the end of its way out.</summary>
    public float ReleaseLocationAsAPercentOfFlyoutVector { get; set; }

    // The way out

    /// <summary>Seconds.</summary>
    public float FlyoutTime { get; set; } = 1f;

    /// <summary>Canvas units by the coin's number, from 1.</summary>
    public required AnimationCurve FlyoutDistanceByCoinsDispensed { get; set; }

    /// <summary>Degrees between the directions of two consecutive coins.</summary>
    public float FlyoutRotationPerCoin { get; set; } = 133f;

    /// <summary>How much wider than high the coins spread.</summary>
    public float FlyoutEllipsePinch { get; set; } = 2f;

    public AnimationCurve? FlyoutXCurve { get; set; }

    public AnimationCurve? FlyoutYCurve { get; set; }

    public AnimationCurve? FlyoutRotCurve { get; set; }

    public AnimationCurve? FlyoutScaleCurve { get; set; }

    // The way in

    /// <summary>Seconds.</summary>
    public float FlyinBaseTime { get; set; } = 0.5f;

    /// <summary>Seconds added for a distance of one screen height.</summary>
    public float FlyinTimePerScreenLength { get; set; } = 1f;

    public AnimationCurve? FlyinXCurve { get; set; }

    public AnimationCurve? FlyinYCurve { get; set; }

    public AnimationCurve? FlyinRotCurve { get; set; }

    public AnimationCurve? FlyinScaleCurve { get; set; }

    /// <summary>A coin has landed when it is fewer pixels than this from its target.</summary>
    public float DeletionDistanceThreshold { get; set; } = 0.1f;

    // Both ways

    /// <summary>The rate per second at which a coin closes in on its place on the path.</summary>
    public float ChaseSpeed { get; set; } = 8f;

    /// <summary>Each coin is turned by up to so many degrees either way.</summary>
    public float RotationAdditionRange { get; set; } = 10f;

    /// <summary>Each coin multiplies the rotation curves by a factor between this and the maximum.</summary>
    public float RotationMultiplicationMin { get; set; } = 0.5f;

    public float RotationMultiplicationMax { get; set; } = 1.5f;
}
