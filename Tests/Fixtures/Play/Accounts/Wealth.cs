/*
 * Reduces a game to a few totals, so that tests can tell whether progress survived a change of
 * account. Games in play, copies kept on the device and documents in the server's database all end
 * up as the same record; saved text is first loaded through a running game. Null stands for no
 * progress in each of these sources, and two records are compared with Includes.
 */
using Lattix.Saving.Backings;
using Lattix.Util.Net.Services.CloudSave;
using PDLX.SaveData;
using Tests.Play.Network;
using Tests.Play.Saving;

namespace Tests.Play.Accounts;

/// <summary>What a player would miss of a game.</summary>
internal sealed record Wealth(string SaveID, int Cash, int Parts, int Cars, int PartLevels, int Level, int Crates)
{
    /// <summary>Null for a game without progress.</summary>
    public static Wealth? Of(GameData game) =>
        game.License.CompletedEventCount == 0
            ? null
            : new Wealth(
                game.SaveID,
                game.Inventory.GetTotalEarned("Cash") - game.Inventory.GetSpent("Cash"),
                game.OwnedParts.Count,
                game.OwnedVehicles.Count,
                game.OwnedParts.Sum(static part => part.Level),
                game.Player.Level,
                game.TotalCratesOpened
            );

    /// <summary>
    /// Null either because no save is current or because the current one has no completed event.
    /// </summary>
    public static Wealth? InPlay(HeadlessGame game) => game.Saves.HasCurrentSaveGame ? Of(game.Data) : null;

    /// <summary>The copies that the device has kept of games that were replaced.</summary>
    public static IEnumerable<Wealth?> Kept(HeadlessGame game) =>
        from reason in (KeptSaveReason[])[KeptSaveReason.Foreign, KeptSaveReason.Conflict]
        from save in game.KeptSaves(reason)
        select Read(game, save);

    /// <summary>By the user's ID.</summary>
    /// <param name="game">Any running one, which reads the saves.</param>
    public static Dictionary<string, Wealth?> InCloud(TestNetwork network, HeadlessGame game) =>
        network
            .Server.RunAsync(static context =>
                context.Db.Query<(string User, string Data)>(
                    $"SELECT name, data FROM documents WHERE shelf = {HarvaneSaveDataAPIService.ServiceID}"
                )
            )
            .Result.ToDictionary(static save => save.User, save => Read(game, save.Data));

    /// <summary>
    /// Every total must be at least as high in the same save. Cash 500 with 2 crates does not
    /// include Cash 300 with 3 crates, nor the other way round, so two games can each lack
    /// something.
    /// </summary>
    public bool Includes(Wealth other) =>
        SaveID == other.SaveID
        && Cash >= other.Cash
        && Parts >= other.Parts
        && Cars >= other.Cars
        && PartLevels >= other.PartLevels
        && Level >= other.Level
        && Crates >= other.Crates;

    /// <summary>
    /// A text that yields no record gives null, just as a game without progress does.
    /// </summary>
    private static Wealth? Read(HeadlessGame game, string save)
    {
        game.Saves.LoadMainRecord(save, out var record);
        return record is null ? null : Of(record.GameData);
    }
}
