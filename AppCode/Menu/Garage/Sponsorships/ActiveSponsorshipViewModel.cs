using PDLX.GameData;

namespace PDLX.Menu.Garage.Sponsorships;

/// <summary>What the menus show of a running sponsorship.</summary>
public sealed class ActiveSponsorshipViewModel(Sponsorship sponsorship)
{
    private Lazy<string> description = new("");

    public Sponsorship Sponsorship { get; } = sponsorship;

    public string Name { get; private set; } = "";

    /// <summary>Evaluated on first use, because its formula may need the stats of the car.</summary>
    public string Description => description.Value;

    public DateTime ExpirationDate { get; private set; }

    public void Refresh(string name, Lazy<string> description, DateTime expirationDate)
    {
        Name = name;
        this.description = description;
        ExpirationDate = expirationDate;
    }
}
