using Engine.Frames;
using PDLX.Content.Art.Cars;

namespace PDLX.Content.Templates.Cars;

/// <summary>Builds cars in the background, and caches the most recent ones.</summary>
internal sealed class CarGarage(World world)
{
    private const int Places = 2;

    /// <summary>The last used one stands at the end.</summary>
    private readonly List<(string Id, Task<CarModel> Model)> cars = [];

    public Task<CarModel> FindAsync(string id)
    {
        var place = cars.FindIndex(car => car.Id == id && !car.Model.IsFaulted);
        var model =
            place >= 0 ? cars[place].Model : Task.Run(() => CarModel.Build(CarLibrary.Find(id), world.Rendering.Device is not null));
        if (place >= 0)
            cars.RemoveAt(place);
        else if (cars.Count == Places)
            cars.RemoveAt(0);
        cars.Add((id, model));
        return model;
    }

    public void Clear() => cars.Clear();
}
