using Lattix.Util.VKS;

namespace PDLX.Menu.Garage.Model;

/// <summary>What the crew members on duty do for the player.</summary>
public interface ICrewEffects
{
    void ApplyActiveCrewEffects(EvaluatorVariables context);
}
