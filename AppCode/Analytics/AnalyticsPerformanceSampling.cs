namespace PDLX.Analytics;

/// <summary>Measures the average frame rate of every minute, and of each race from its launch on.</summary>
public sealed class AnalyticsPerformanceSampling(IThreadingUtil threadingUtil)
{
    private const float SamplePeriodSeconds = 60f;
    private const double MinElapsedSeconds = 0.00001;

    private FrameMark sampleStart;
    private FrameMark? raceStart;

    private static FrameMark RealNow => new(World.Current.Clock.FrameCount, World.Current.Clock.RealTimeSinceStart);

    private static FrameMark UnscaledNow => new(World.Current.Clock.FrameCount, World.Current.Clock.UnscaledTime);

    public static string GetFPSBucket(double fps) =>
        fps switch
        {
            < 10 => "0-10",
            < 25 => "10-25",
            < 40 => "25-40",
            < 55 => "40-55",
            < 75 => "55-75",
            _ => "75+",
        };

    /// <summary>Starts sending one sample a minute.</summary>
    public void Initialize()
    {
        sampleStart = RealNow;
        threadingUtil.RunLaterRepeating(SendSample, SamplePeriodSeconds, SamplePeriodSeconds);
    }

    public void NotifyRaceLaunched() => raceStart = UnscaledNow;

    /// <summary>The bucket since the launch; empty while no race is measured.</summary>
    public string GetCurrentAverageRaceFps() => raceStart?.BucketUntil(UnscaledNow) ?? "";

    /// <summary>Returns the bucket since the launch and stops measuring.</summary>
    public string ConsumeAverageRaceFps()
    {
        var bucket = GetCurrentAverageRaceFps();
        raceStart = null;
        return bucket;
    }

    private void SendSample()
    {
        var bucket = sampleStart.BucketUntil(RealNow);
        sampleStart = RealNow;
        if (bucket is not null)
            AnalyticsPerformanceEvents.LogPerfSample(bucket);
    }

    private readonly record struct FrameMark(long Frame, double Seconds)
    {
        /// <summary>Null when no time has passed.</summary>
        public string? BucketUntil(FrameMark end) =>
            end.Seconds - Seconds < MinElapsedSeconds ? null : GetFPSBucket((end.Frame - Frame) / (end.Seconds - Seconds));
    }
}
