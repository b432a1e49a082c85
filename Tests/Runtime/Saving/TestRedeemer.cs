using Lattix.GameData;
using Lattix.Saving;

namespace Tests.Runtime.Saving;

/// <summary>Reads links such as "codes:SPRING", and notes what it would tell the player.</summary>
public sealed class TestRedeemer(ISaveGameBase saveGame, IAppConfiguration configuration, ISaveGameSource saveGameSource)
    : PromoCodeRedeemer(saveGame, configuration, saveGameSource)
{
    public List<PromoCodeResult> Refusals { get; } = [];

    public int Claims { get; private set; }

    /// <summary>Null when all codes are known.</summary>
    public TaskCompletionSource? MoreCodes { get; set; }

    protected override string PromoCodeURLPrefix => "codes:";

    protected override bool AreCodeSourcesReady => MoreCodes is null;

    protected override Task WaitForCodeSourcesReadyAsync() => MoreCodes!.Task;

    protected override void ClaimPromoCodes() => Claims++;

    protected override void DisplayErrorMessage(PromoCodeResult result) => Refusals.Add(result);
}
