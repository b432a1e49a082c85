/*
 * Builds the pages of the two tip dialogs, which differ only in their title. Build makes the frame
 * and the navigation row first, because TipsPopupDialog takes them as properties, and binds the
 * clicks last, because they call that dialog. The sample methods open the dialogs through
 * TipsService with data from the configuration.
 */
using Engine.Text;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.ContentElements;
using PDLX.Screens;
using static PDLX.Kit.Sounds.ButtonClickSound;

namespace PDLX.Tips.Dialog;

/// <summary>The dialog of a tip that comes once, and that of the tips that can be browsed.</summary>
internal static class TipsDialogTemplates
{
    public const string FirstTimeAddress = "Tips/FirstTime";
    public const string PermanentAddress = "Tips/Permanent";

    private const float ButtonHeight = 54f;

    public static SceneObject BuildFirstTime() => Build("Tip");

    public static SceneObject BuildPermanent() => Build("Good to know");

    public static void SampleFirstTime(ScreenStage stage)
    {
        // Needs at least one crew member in the inventory. When the tip is configured as a
        // first-time tip, a save that has already seen it shows no dialog here.
        var member = stage.Resolve<AppConfiguration>().Inventory.GetItems<CrewMember>()[0];
        stage.Resolve<TipsService>().ShowTip(TipIds.FirstCrewMember, "sample", member.Name, member.Icon);
    }

    public static void SamplePermanent(ScreenStage stage) =>
        stage.Resolve<TipsService>().ShowCustomTipsDialog(stage.Resolve<AppConfiguration>().Tips!.PermanentTips, 0, "sample");

    private static SceneObject Build(string title)
    {
        var page = SceneObject.CreateUi("Tip");
        page.Rect.Stretch();
        var frame = page.AddDialog(title);

        var navigation = frame.Buttons.Cell(0f, ButtonHeight).StackAcross();
        var previous = navigation.Cell(ButtonHeight, ButtonHeight).AddIconButton("back");
        var counter = navigation.Cell(72f).AddText("", Lettering.Value, Palette.Steel, HorizontalAlignment.Center);
        var next = navigation.Cell(ButtonHeight, ButtonHeight).AddIconButton("next");
        // Hidden until TipsPopupDialog.Initialize decides. It shows the row only when browsing is
        // allowed and there are at least two entries.
        navigation.IsActive = false;

        var view = page.AddComponent(
            new TipsPopupDialog
            {
                Frame = frame,
                ContentRoot = frame.Content,
                EntryPrefabs = page.AddContentElements(),
                NavigationRoot = navigation,
                CounterText = counter,
            }
        );
        previous.Clicked.Bind(view.OnPreviousClicked);
        next.Clicked.Bind(view.OnNextClicked);
        // Silent, as is the close button, because TipsPopupDialog.Disappear plays the cancel click
        // itself. A sound here would come on top of it.
        frame
            .Buttons.Cell(200f, ButtonHeight)
            .AddButton("Got it", ButtonStyle.Confirm)
            .Sounding(ButtonSoundType.Silent)
            .Clicked.Bind(view.DismissFromTipButton);
        frame.CloseButton.Sounding(ButtonSoundType.Silent).Clicked.Bind(view.DismissFromTipButton);
        return page;
    }
}
