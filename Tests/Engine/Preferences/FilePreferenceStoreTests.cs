/*
 * Checks that preferences survive from one store to the next through their file, even if that file
 * is cut short or locked for a while. Each new FilePreferenceStore on the same path plays the part
 * of a restarted game, and only what Save has written can reach it.
 */
using Engine.Preferences;

namespace Tests.Engine.Preferences;

public class FilePreferenceStoreTests
{
    [Fact]
    public void Settings_outlive_the_game_and_a_damaged_file_does_not_stop_it()
    {
        using var test = new TestWorld();
        var path = Path.Combine(test.Device.PersistentDataPath, "preferences.json");

        var store = new FilePreferenceStore(path);
        store.Set("laps", 7);
        store.Set("volume", 0.1f);
        store.Set("name", "Ash \"é\" €");
        store.Set("gone", 1);
        store.Delete("gone");
        store.Save();

        store = new FilePreferenceStore(path);
        Assert.Equal((7, 0.1f, "Ash \"é\" €"), (store.GetInt("laps"), store.GetFloat("volume"), store.GetString("name")));
        Assert.False(store.Has("gone"));

        // Twenty characters end in the middle of the JSON, so it can't be parsed. The error is
        // announced before the store that meets the file is created.
        File.WriteAllText(path, File.ReadAllText(path)[..20]);
        test.ExpectError("damaged");
        store = new FilePreferenceStore(path);
        store.Set("laps", 8);
        store.Save();
        Assert.Equal(8, new FilePreferenceStore(path).GetInt("laps"));
        // The broken file is kept under a second name rather than overwritten. The names are
        // sorted because the order of a directory listing is not guaranteed.
        Assert.Equal(
            ["preferences.json", "preferences.json.damaged"],
            Directory.GetFiles(test.Device.PersistentDataPath, "preferences*").Select(Path.GetFileName).Order()
        );
        Assert.Single(test.LogLines, line => line.Kind == LogKind.Error);
    }

    [Fact]
    public async Task Settings_that_another_program_holds_at_the_start_are_not_taken_for_lost()
    {
        using var test = new TestWorld();
        var path = Path.Combine(test.Device.PersistentDataPath, "preferences.json");
        var store = new FilePreferenceStore(path);
        store.Set("laps", 7);
        store.Save();

        // FileShare.None shuts out other openings until the holder is disposed 100 milliseconds
        // later.
        var holder = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        var release = Task.Run(async () =>
        {
            await Task.Delay(100);
            holder.Dispose();
        });
        store = new FilePreferenceStore(path);
        await release;

        // A default value here would mean that the locked file had been taken for an empty or
        // missing one, and the next Save would then wipe the settings.
        Assert.Equal(7, store.GetInt("laps"));
    }
}
