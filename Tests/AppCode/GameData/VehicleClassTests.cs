/*
 * Checks that the last tag naming a class decides, that tags such as Street are passed over, and
 * that without a match, as for lower-case gasser, the class is Unknown.
 */
using PDLX.GameData;

namespace Tests.AppCode.GameData;

public class VehicleClassTests
{
    [Theory]
    [InlineData("ProMod", "Gasser", "Pro Mod", "Street")]
    [InlineData("TopFuelDragster", "Top Fuel Dragster")]
    [InlineData("Unknown", "gasser")]
    [InlineData("Unknown")]
    public void The_last_class_among_the_tags_counts(string expected, params string[] tags) =>
        Assert.Equal(expected, VehicleClass.GetClass(new VehicleBody { Tags = tags }));
}
