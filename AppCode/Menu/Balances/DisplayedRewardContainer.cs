using System.Globalization;
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Rewards;
using PDLX.Rewards.Entries;

namespace PDLX.Menu.Balances;

/// <summary>Shows a reward as a row: crates by their pictures, other items by picture and name, the rest as text.</summary>
public sealed class DisplayedRewardContainer : Component, IInjectOnLoad
{
    private const float PictureGap = 4f;

    private readonly List<DisplayedReward> rewards = [];

    /// <summary>The template of each entry's text.</summary>
    public required Label RewardText { get; set; }

    /// <summary>The template of each entry's picture.</summary>
    public required Image RewardIcon { get; set; }

    /// <summary>Holds the entries; this object when null.</summary>
    public SceneObject? RewardParent { get; set; }

    [InjectedProperty]
    private RewardDataContext RewardDataContext { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration AppConfig { get; set; } = null!;

    /// <param name="rewardData">Null hides the container.</param>
    public void RefreshRewards(RewardData? rewardData)
    {
        SceneObject.IsActive = rewardData is not null;
        if (rewardData is not null)
            Show([.. rewardData]);
    }

    public void ShowSingleReward(RewardEntry entry) => Show([entry]);

    public void ShowSingleReward(string text, string? item, DisplayedReward displayedReward)
    {
        var granted = AppConfig.Inventory.Get(item);
        if (granted is Crate crate)
            displayedReward.Sprite = crate.Thumbnail;
        else if (granted is InventoryItem other && RewardPictures.FindPicture(other, AppConfig) is { } picture)
            displayedReward.Show(text, picture);
        else
            displayedReward.Text = text;
    }

    /// <summary>An entry's text, and the ID of the item that it grants, if any. A currency reads as its icon and the amount.</summary>
    public (string Text, string? Item) GetRewardData(RewardEntry e) =>
        e switch
        {
            RewardEntryCurrency money => ($"{money.Type.Symbol()} {money.Amount.ToString("N0", CultureInfo.InvariantCulture)}", null),
            RewardEntryInventory inventory => (Describe(e), inventory.ItemID),
            RewardEntryCrateSlot slot => (Describe(e), slot.CrateID),
            _ => (Describe(e), null),
        };

    protected override void OnCreated()
    {
        RewardText.SceneObject.IsActive = false;
        RewardIcon.SceneObject.IsActive = false;
    }

    private string Describe(RewardEntry entry) => entry.GetDisplayString(RewardDataContext, includeQuantity: true) ?? "";

    private void Show(List<RewardEntry> entries)
    {
        while (rewards.Count < entries.Count)
            rewards.Add(AddPlace());

        foreach (var (entry, place) in entries.Zip(rewards))
        {
            var (text, item) = GetRewardData(entry);
            ShowSingleReward(text, item, place);
        }

        foreach (var unused in rewards.Skip(entries.Count))
            unused.TurnOff();
    }

    private DisplayedReward AddPlace()
    {
        var place = (RewardParent ?? SceneObject).Cell().StackAcross(PictureGap);
        var icon = RewardIcon.SceneObject.Copy(place).GetComponent<Image>()!;
        return new DisplayedReward(place, RewardText.SceneObject.Copy(place).GetComponent<Label>()!, icon);
    }
}
