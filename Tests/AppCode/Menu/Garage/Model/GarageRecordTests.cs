/*
 * Checks that the saved records of a garage can be read back and searched. Both tests load the
 * catalogue, build a loadout or an owned part from its items, and send it through the JSON
 * serializer. Parts are stored by ID, so reading depends on what the catalogue still knows.
 */
using Lattix.GameData;
using Lattix.Saving.Serialization;
using Lattix.Util.VKS;
using PDLX.Content.Data;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace Tests.AppCode.Menu.Garage.Model;

public class GarageRecordTests
{
    [Fact]
    public void A_loadout_survives_the_loss_of_a_part()
    {
        using var test = new TestWorld();
        var catalogue = LoadCatalogue();
        var loadout = new VehicleLoadout(catalogue.Inventory.Get<VehicleBody>("Vehicle_OldPenny")!);
        foreach (var part in catalogue.VehiclePartsConfig.DefaultParts.Where(static part => part is not VehicleBody))
            loadout[part.PartType!] = part;
        // Imitates a save that names a part and a part type which are no longer in the catalogue.
        // The quotes around the type limit the second replacement to that exact string.
        var stored = ReflectionSerializer.SerializeToJSON(loadout).Replace("PaperLung", "Gone").Replace("\"Electronics\"", "\"Gone too\"");

        var read = ReflectionDeserializer.DeserializeFromJSON<VehicleLoadout>(stored)!;

        Assert.True(read.Validate());
        // The two entries that cannot be resolved are dropped without making the loadout invalid,
        // and the body comes first.
        Assert.Equal(["Vehicle_OldPenny", "OldReliable", "FarmGateFour"], read.Select(static part => part.ID));
    }

    [Fact]
    public void An_owned_part_is_found_by_what_it_is_and_does()
    {
        using var test = new TestWorld();
        var catalogue = LoadCatalogue();
        var part = new VehiclePartInstanceData(catalogue.Inventory.Get<VehiclePart>("TwinLantern")!, 1, alreadySeen: false);
        // The ability description is an expression, so it needs a context with the values of this
        // part before its words can be searched.
        var context = VehiclePartStatsCalculator.PrepareForAbility(new EvaluatorVariables(), part);

        Assert.Equal(["Twin", "Lantern"], part.SearchableKeywordsByPrefix);
        Assert.Contains("halden", part.SearchableKeywords);
        Assert.Equal(["Power"], part.GetAbilityKeywords(catalogue, context));
        (part.Level, part.Part.AbilityDescription, catalogue.ValidKeywords) = (
            2,
            "\"+25%Powerful zaps\"",
            ["Pow", "Zap", "Powerfully", "Torque"]
        );
        // A keyword counts when a word of the evaluated description begins with it, whatever the
        // case. "Pow" fits "Powerful" even right after the percent sign and "Zap" fits "zaps", but
        // "Powerfully" is longer than the word.
        Assert.Equal(["Pow", "Zap"], part.GetAbilityKeywords(catalogue, context));
        // The ID has to survive saving, since it is what identifies this copy of the part.
        Assert.Equal(
            part.InstanceID,
            ReflectionDeserializer.DeserializeFromJSON<VehiclePartInstanceData>(ReflectionSerializer.SerializeToJSON(part))!.InstanceID
        );
    }

    private static AppConfiguration LoadCatalogue()
    {
        var configuration = CatalogueLoader.Load();
        configuration.Initialize(new ConfigManager(configuration));
        return configuration;
    }
}
