/*
 * Builds the dialog that PDLXPartDialog drives, and queues a sample of it. Build lays out the
 * message, the part's card and the description in one column and hands these objects to the
 * component. The card and description start hidden, and DisplayPart fills and shows them once the
 * dialog has been created.
 */
using Engine.Text;
using Lattix.MessageQueue;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Garage.Model;
using PDLX.Screens;

namespace PDLX.Menu.Garage.Parts;

/// <summary>The dialog that presents a part or car on its card.</summary>
internal static class PartDialogTemplate
{
    public static SceneObject Build()
    {
        var page = SceneObject.CreateUi("Part dialog");
        page.Rect.Stretch();
        var frame = page.AddDialog("Part");
        var style = Lettering.Body with { Size = 20f };
        var message = frame.Content.Cell().AddText("", style, null, HorizontalAlignment.Center);

        var container = frame.Content.Cell(height: 236f);
        // A message that never calls DisplayPart therefore shows no blank card. The "New!" tag
        // sits inside this container and is hidden along with it.
        container.IsActive = false;
        var card = container.Inside(Edge.Center, 210f, 216f);
        var button = card.AddPartButton();
        // It must sit on the same object as the selection button, because DisplayPart looks it up
        // there with GetComponent and does not expect null.
        card.AddComponent<FlyingCoinSourceComponent>();
        var newItem = container.Inside(Edge.Top, 72f, 30f, -132f, 10f);
        newItem.AddTag("New!", Palette.Amber);

        var description = frame.Content.Cell().AddText("", style, Palette.Steel, HorizontalAlignment.Center);
        description.SceneObject.IsActive = false;
        page.AddComponent(
            new PDLXPartDialog
            {
                MessageTextbox = message,
                TitleTextbox = frame.Title,
                Button = DialogTemplates.AddButtonTemplate(frame, ButtonStyle.Default),
                TaggedButtons = [new("<green>", DialogTemplates.AddButtonTemplate(frame, ButtonStyle.Confirm))],
                CancelButton = DialogTemplates.AsTemplate(frame.CloseButton),
                DarkBackground = frame.Background,
                Animator = frame.Animator,
                DescriptionTextbox = description,
                VehiclePartSelectionButtonContainer = container,
                VehiclePartSelectionButton = button,
                NewItem = newItem,
            }
        );
        return page;
    }

    public static void Sample(ScreenStage stage)
    {
        var engine = stage.Resolve<AppConfiguration>().Inventory.GetItems<EngineVehiclePart>()[^1];
        var message = new DialogMessage("", "New part!", "OK", null, null, null, PDLXPartDialog.PartDialogStyle);
        // The hook is attached before the message is queued, so that it is in place when the
        // dialog is created. If the dialog is of another type, the cast gives null and nothing is
        // displayed.
        message.OnCreate += dialog =>
            (dialog as PDLXPartDialog)?.DisplayPart(
                new VehiclePartInstanceData(engine, 1, alreadySeen: false),
                "Fit it in the garage.",
                "x4",
                newItem: true
            );
        stage.Messages.QueueMessage(message);
    }
}
