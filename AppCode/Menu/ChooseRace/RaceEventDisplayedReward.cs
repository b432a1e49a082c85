using Engine.UI;
using Engine.UI.Graphics;
using PDLX.RaceEvents;

namespace PDLX.Menu.ChooseRace;

/// <summary>One of the rewards that an event's card promises.</summary>
public sealed class RaceEventDisplayedReward : Component
{
    public required CanvasGroup Group { get; init; }

    public required Label Text { get; init; }

    public required Image Icon { get; init; }

    public void Show(AbstractRaceEvent.DisplayedReward reward)
    {
        Text.Text = reward.Text;
        Text.SceneObject.IsActive = !string.IsNullOrWhiteSpace(reward.Text);
        Icon.SceneObject.IsActive = reward.Icon is { IsValid: true };
        reward.LoadIcon(Icon);
    }
}
