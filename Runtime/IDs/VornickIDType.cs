namespace Lattix.IDs;

/// <summary>The ids that the real-time service gives out. Their texts are keys of the stored file.</summary>
public sealed class VornickIDType
{
    /// <summary>Stands for this installation of the game.</summary>
    public static readonly VornickIDType VornickDeviceID = new("VornickDeviceID");

    /// <summary>The player's account over all devices.</summary>
    public static readonly VornickIDType VornickGlobalID = new("VornickGlobalID");

    /// <summary>The signed-in player.</summary>
    public static readonly VornickIDType UserKey = new("UserKey");

    private readonly string id;

    private VornickIDType(string id) => this.id = id;

    public override string ToString() => id;
}
