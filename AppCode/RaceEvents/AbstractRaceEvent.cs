using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.Menu;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.RaceEvents;

/// <summary>One race, or a series of them that is won as a whole.</summary>
public abstract class AbstractRaceEvent : Item
{
    public string Name { get; set; } = "";

    public string Description { get; set; } = "";

    /// <summary>The rewards that the card of the event shows.</summary>
    public List<DisplayedReward> DisplayedRewards { get; set; } = [];

    /// <summary>What every victory pays.</summary>
    public RewardData Rewards { get; set; } = new();

    /// <summary>The races in their order.</summary>
    public List<RaceSetupData> RaceSetup { get; set; } = [];

    /// <summary>Below 1 every race must be won.</summary>
    public int MinimumWinsRequired { get; set; }

    // Lines for a commentator. Races have no speech, so they are only kept with the event.
    public string IntroAnnouncement { get; set; } = "";

    public string WinAnnouncement { get; set; } = "";

    public string LossAnnouncement { get; set; } = "";

    /// <summary>How long the event is not offered again after a race, whatever its result.</summary>
    public int AttemptCooldownSeconds { get; set; }

    public int VictoryCooldownSeconds { get; set; }

    public string TipId { get; set; } = "";

    private int RequiredWins => MinimumWinsRequired >= 1 ? MinimumWinsRequired : RaceSetup.Count;

    /// <summary>The first race when the progress says nothing else; null for an event without races.</summary>
    public RaceSetupData? GetCurrentRaceSetup(RaceEventProgress? progress) =>
        progress is not null && RaceSetup.ElementAtOrDefault(progress.CurrentRaceIndex) is { } current
            ? current
            : RaceSetup.FirstOrDefault();

    public bool HasWonSeries(RaceEventProgress? progress) => progress is not null && progress.Wins >= RequiredWins;

    public bool IsSeriesComplete(RaceEventProgress? progress) => progress is not null && progress.CurrentRaceIndex >= RaceSetup.Count;

    public bool CanStillWinSeries(RaceEventProgress? progress) =>
        progress is null || RaceSetup.Count - progress.CurrentRaceIndex + progress.Wins >= RequiredWins;

    /// <inheritdoc cref="RaceSetupData.GetRaceResult"/>
    public RaceResult GetRaceResult(RaceResult raw, float duration, RaceEventProgress? progress) =>
        GetCurrentRaceSetup(progress)?.GetRaceResult(raw, duration) ?? raw;

    /// <summary>All that a victory pays now.</summary>
    /// <param name="context">The car's stats.</param>
    public abstract RewardData CalculateRewards(EvaluatorVariables context);

    public sealed record DisplayedReward
    {
        public string Text { get; set; } = "";

        public AssetReference<Sprite>? Icon { get; set; }

        public void LoadIcon(Image image) => ImageUtil.LoadSpriteWithFade(Icon, image, ImageUtil.ItemFadeSeconds);
    }
}
