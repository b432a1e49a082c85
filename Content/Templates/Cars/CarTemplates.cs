/*
 * Registers two loaders under one address for each car id. The first fetches the model from the
 * garage and awaits delivery of the built object to rendering before it returns the template; the
 * second asks the album, which draws on the same garage, for a sprite.
 */
using Engine.Assets;
using Engine.Frames;
using PDLX.Content.Art.Cars;

namespace PDLX.Content.Templates.Cars;

/// <summary>Offers every car under its address, as a template and as a sprite for menus.</summary>
public static class CarTemplates
{
    public static string AddressOf(string carId) => $"Cars/{carId}";

    public static void Register(World world)
    {
        var garage = new CarGarage(world);
        var album = new CarAlbum(world, garage);
        // Only the garage is emptied when memory runs low; the album has no such hook here.
        world.MemoryRanLow += garage.Clear;
        foreach (var id in CarLibrary.Ids)
        {
            var address = AddressOf(id);
            world.Content.Register(
                address,
                async () =>
                {
                    var model = await garage.FindAsync(id);
                    var template = new ObjectTemplate(address, () => CarTemplate.Build(model));
                    await world.Rendering.Delivery.SendAsync(template.Original);
                    return template;
                }
            );
            world.Content.Register(address, () => album.FindAsync(id));
        }
    }
}
