using Lattix.Util.VKS;

namespace PDLX.Menu.Garage.Model;

/// <summary>What the sponsors of a moment do for the player.</summary>
public interface ISponsorshipEffects
{
    /// <param name="time">The zero date stands for the present.</param>
    void ApplyActiveSponsorshipEffects(EvaluatorVariables context, DateTime time);
}
