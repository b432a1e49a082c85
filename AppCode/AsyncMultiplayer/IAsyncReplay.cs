namespace PDLX.AsyncMultiplayer;

/// <summary>A recorded race of any format.</summary>
public interface IAsyncReplay
{
    int ReplayVersion { get; }
}
