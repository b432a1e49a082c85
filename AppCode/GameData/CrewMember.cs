using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.GameData;
using Lattix.Util.Content;

namespace PDLX.GameData;

/// <summary>Somebody who helps while he is on duty.</summary>
public sealed class CrewMember : InventoryItem
{
    public AssetReference<Sprite>? Icon { get; set; }

    /// <summary>Changes the stats and the rules for the player's cars.</summary>
    public SerializableProgram AbilityProgram { get; set; } = "";

    public string Description { get; set; } = "";

    /// <summary>A description that depends on the car.</summary>
    public SerializableExpression DescriptionExpression { get; set; } = "";

    public void ApplyEffects(EvaluatorVariables context) => AbilityProgram.GetValue(context);

    /// <summary>The image stays invisible until the picture is there.</summary>
    public void LoadIcon(Image? image)
    {
        if (!image.IsAlive())
            return;

        image.Color = Color.Clear;
        if (Icon is not { IsValid: true })
            return;

        ContentLoaderHelper.LoadSprite(Icon, image, _ =>
        {
            if (image.IsAlive())
                image.Color = Color.White;
        });
    }
}
