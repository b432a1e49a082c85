namespace PDLX.AsyncMultiplayer;

/// <summary>Where opponents' races come from.</summary>
public enum AsyncMPBacking
{
    Remote = 0,
    Local = 1,
}
