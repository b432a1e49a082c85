using Engine.Assets;
using PDLX.Content.Art.Cars;

namespace PDLX.Content.Templates.Cars;

/// <summary>Offers every car under its address. Cars are built beside the running game, so that loading one drops no frame.</summary>
public static class CarTemplates
{
    public static string AddressOf(string carId) => $"Cars/{carId}";

    public static void Register(ContentSystem content)
    {
        foreach (var id in CarLibrary.Ids)
        {
            var address = AddressOf(id);
            content.Register(address, async () =>
            {
                var model = await Task.Run(() => CarModel.Build(CarLibrary.Find(id)));
                return new ObjectTemplate(address, () => CarTemplate.Build(model));
            });
        }
    }
}
