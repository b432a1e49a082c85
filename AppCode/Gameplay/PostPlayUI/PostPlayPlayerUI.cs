using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.Kit.Controls;
using PDLX.Menu;
using PDLX.Menu.Profile;
using static PDLX.Gameplay.PostPlayUI.PostPlayUIModel;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>One driver's plate above the time slip: who raced, with which parts, and whether they won.</summary>
public sealed class PostPlayPlayerUI : Component, IInjectOnLoad
{
    public required SceneObject WinnerMarker { get; init; }

    public required SceneObject DefeatMarker { get; init; }

    public required PlayerProfileView Profile { get; init; }

    public required Label TeamName { get; init; }

    public required Image TeamLogo { get; init; }

    public required PostPlayCarPartUI Engine { get; init; }

    public required PostPlayCarPartUI Intake { get; init; }

    public required PostPlayCarPartUI Drivetrain { get; init; }

    public required PostPlayCarPartUI Electronics { get; init; }

    /// <summary>The driver's own slip, for a race without an opponent. The opponent's plate has none.</summary>
    public TimeSlip? StatsBlock { get; init; }

    [InjectedProperty]
    private Settings Settings { get; set; } = null!;

    public void Set(StatsPlayerInfo info)
    {
        WinnerMarker.IsActive = info.Winner;
        DefeatMarker.IsActive = !info.Winner;

        // The player has no name before the first victory has created an account.
        Profile.SetPlayerName(string.IsNullOrWhiteSpace(info.Name) ? "You" : info.Name);
        Profile.SetLevel(info.Level);
        Profile.SetAvatar(info.AvatarSelection?.AvatarId);
        Profile.SetBanner(info.AvatarSelection?.BannerId);
        TeamName.Text = info.TeamName ?? "";
        TeamName.SceneObject.IsActive = !string.IsNullOrWhiteSpace(info.TeamName);
        ImageUtil.LoadSpriteWithFade(info.TeamLogo, TeamLogo, ImageUtil.ItemFadeSeconds);
        Engine.SetPart(info.Engine);
        Intake.SetPart(info.Intake);
        Drivetrain.SetPart(info.Drivetrain);
        Electronics.SetPart(info.Electronics);

        foreach (var (row, line) in StatsBlock?.Rows.Zip(SlipLine.All) ?? [])
            row.Right.Text = line.Write(info, Settings.SpeedometerUnitsImperial, isSolo: true);
    }

    public void ToggleStats(bool active) => StatsBlock?.SceneObject.IsActive = active;
}
