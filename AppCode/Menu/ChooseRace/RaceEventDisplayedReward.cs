using Engine.UI;
using Engine.UI.Graphics;
using PDLX.RaceEvents;

namespace PDLX.Menu.ChooseRace;

/// <summary>One of the rewards that an event's card promises.</summary>
public sealed class RaceEventDisplayedReward : Component
{
    private const char Dot = '•';

    public required CanvasGroup Group { get; init; }

    public required Label Text { get; init; }

    public required Image Icon { get; init; }

    /// <summary>A dot for each reward of the card, with this one's lit; empty when it is the only one.</summary>
    public required Label Position { get; init; }

    public void Show(AbstractRaceEvent.DisplayedReward reward, int index, int count)
    {
        Position.Text = count > 1 ? $"{new string(Dot, index)}<#fff>{Dot}</color>{new string(Dot, count - index - 1)}" : "";
        Text.Text = reward.Text;
        Text.SceneObject.IsActive = !string.IsNullOrWhiteSpace(reward.Text);
        Icon.SceneObject.IsActive = reward.Icon is { IsValid: true };
        reward.LoadIcon(Icon);
    }
}
