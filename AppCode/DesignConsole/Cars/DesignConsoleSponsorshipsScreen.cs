/*
 * Shows how many sponsorship offers are pending, lets them be cleared through the model, and opens
 * the expirables screen for the same save game. The count is read in a callback, so it need not
 * wait for a rebuild after clearing.
 */
using Engine.Injection;
using Lattix.DesignConsole.Screens.Economy;
using PDLX.Menu.Garage.Sponsorships;

namespace PDLX.DesignConsole.Cars;

/// <summary>Drops pending sponsorship offers, and leads to the running sponsorships.</summary>
public sealed class DesignConsoleSponsorshipsScreen : SaveGameCheatScreen
{
    [InjectedProperty]
    private SponsorshipModel Sponsorships { get; set; } = null!;

    protected override void Build()
    {
        AddText(() => $"Pending sponsorship offers: {Sponsorships.PendingSponsorshipOfferCount}");
        AddButton("Clear all pending sponsorship offers", Sponsorships.ClearAllPendingSponsorshipOffers);
        AddSpace();
        AddScreenButton("Expirables", () => new DesignConsoleBrowseExpirablesDataScreen(SaveGame));
    }
}
