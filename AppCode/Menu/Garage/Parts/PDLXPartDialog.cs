using Engine.UI.Graphics;
using PDLX.FlyingCoins;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Garage.Model;

namespace PDLX.Menu.Garage.Parts;

/// <summary>A message that also shows one part or car.</summary>
public sealed class PDLXPartDialog : PDLXDialog
{
    public const string PartDialogStyle = "PartsDisplay";

    private Action? cancelAction;

    public required Label DescriptionTextbox { get; init; }

    /// <summary>Hidden unless <see cref="DisplayPart"/> is called.</summary>
    public required SceneObject VehiclePartSelectionButtonContainer { get; init; }

    public required VehiclePartSelectionButton VehiclePartSelectionButton { get; init; }

    public required SceneObject NewItem { get; init; }

    public override void AddButton(string title, Action action)
    {
        if (IsRefusal(action))
            cancelAction = action;
        base.AddButton(title, action);
    }

    /// <summary>Call it from the message's creation hook.</summary>
    public void DisplayPart(VehiclePartInstanceData part, string? description, string? quantity, bool newItem)
    {
        VehiclePartSelectionButton.Initialize(part, quantity: quantity);
        VehiclePartSelectionButtonContainer.IsActive = true;
        DescriptionTextbox.Text = description ?? "";
        DescriptionTextbox.SceneObject.IsActive = !string.IsNullOrWhiteSpace(description);
        VehiclePartSelectionButton.GetComponent<FlyingCoinSourceComponent>()!.CoinType = part.Part;
        NewItem.IsActive = newItem;
    }

    /// <summary>Answers as the dialog's No or Cancel button does, if it has one.</summary>
    public void Exit() => cancelAction?.Invoke();
}
