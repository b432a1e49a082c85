using static Lattix.Saving.AbstractSaveManager;

namespace Lattix.Saving;

public static class SaveResultExtensions
{
    /// <summary>The outcome of the save alone: a synchronisation only starts after a successful one.</summary>
    public static SaveResult GetSaveResult(this SaveSyncResult result) =>
        result > SaveSyncResult.SaveValidationError ? SaveResult.Success : (SaveResult)result;

    /// <summary>Also true when saving was unnecessary or is refused for the moment: the game will be saved later.</summary>
    public static bool IsSuccess(this SaveResult result) => result is not (SaveResult.PersistenceException or SaveResult.ValidationError);

    /// <summary>Nothing would be lost if the game ended now.</summary>
    public static bool IsStored(this SaveResult result) => result is SaveResult.Success or SaveResult.NotRequired;
}
