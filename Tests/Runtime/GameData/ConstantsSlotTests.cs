/*
 * Loads slot files that name a class but hold no values, or name a class that does not exist, and
 * checks that LoadFile logs an error, returns null and leaves the current constants in place.
 */
using Lattix.GameData;

namespace Tests.Runtime.GameData;

public class ConstantsSlotTests
{
    [Theory]
    [InlineData("""{"class":"Lattix.GameData.DefaultGameplayConfigurationConstants"}""", "holds no values")]
    [InlineData("""{"class":"Gone.Constants","values":{}}""", "Gone.Constants")]
    public void A_slot_that_cannot_be_read_is_reported_and_changes_nothing(string file, string error)
    {
        using var test = new TestWorld();
        var manager = new GameplayConfigurationConstantsManager();
        // The instance itself is kept for comparison, since equal values would not reveal a
        // replaced object.
        var before = manager.Constants;
        File.WriteAllText(Path.Combine(test.World.Platform.PersistentDataPath, "GameplayConfigurationConstants1"), file);
        test.ExpectError(error);

        Assert.Null(manager.LoadFile(1));
        Assert.Same(before, manager.Constants);
    }
}
