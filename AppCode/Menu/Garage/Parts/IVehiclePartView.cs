using PDLX.Menu.Garage.Model;

namespace PDLX.Menu.Garage.Parts;

/// <summary>Shows a part wherever there are parts to see.</summary>
public interface IVehiclePartView
{
    void Initialize(VehiclePartInstanceData part);
}
