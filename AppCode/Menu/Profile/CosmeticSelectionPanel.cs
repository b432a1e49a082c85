namespace PDLX.Menu.Profile;

/// <summary>Lets the player pick a cosmetic. A pick is only previewed until it is confirmed.</summary>
public abstract class CosmeticSelectionPanel : Component
{
    /// <summary>Stores the pick, if there is one.</summary>
    public abstract void Confirm();

    /// <summary>Forgets the pick.</summary>
    public abstract void Discard();
}
