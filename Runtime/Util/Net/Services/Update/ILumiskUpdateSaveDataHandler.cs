namespace Lattix.Util.Net.Services.Update;

/// <summary>Remembers a forced update across launches, so that it also reaches a player who starts offline.</summary>
public interface ILumiskUpdateSaveDataHandler
{
    string? ForcedUpdateVersion { get; set; }
}

public sealed class LumiskUpdateSaveDataHandler : ILumiskUpdateSaveDataHandler
{
    private const string ForcedUpdateVersionKey = "forcedUpdateVersion";

    public string? ForcedUpdateVersion
    {
        get => World.Current.Preferences.GetString(ForcedUpdateVersionKey, null);
        set
        {
            if (value == ForcedUpdateVersion)
                return;

            World.Current.Preferences.Set(ForcedUpdateVersionKey, value);
            World.Current.Preferences.Save();
        }
    }
}
