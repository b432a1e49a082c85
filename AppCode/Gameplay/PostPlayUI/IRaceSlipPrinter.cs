namespace PDLX.Gameplay.PostPlayUI;

/// <summary>Shows a time slip. The dialog of a race's result has one.</summary>
public interface IRaceSlipPrinter
{
    void Print(RaceSlip slip);
}
