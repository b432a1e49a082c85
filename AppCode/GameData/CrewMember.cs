using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.Util.Content;
using Lattix.Util.VKS;
using PDLX.FlyingCoins;

namespace PDLX.GameData;

/// <summary>A crew member, whose ability applies while they are active.</summary>
public sealed class CrewMember : FlyingCoinInventoryItem<ParticleSystemFlyingCoinDispenser>
{
    public AssetReference<Sprite>? Icon { get; set; }

    /// <summary>Runs on each context in which the player's formulas are evaluated.</summary>
    public SerializableProgram AbilityProgram { get; set; } = "";

    public string Description { get; set; } = "";

    /// <summary>The description as a formula of the car's stats.</summary>
    public SerializableExpression DescriptionExpression { get; set; } = "";

    public void ApplyEffects(EvaluatorVariables context) => AbilityProgram.GetValue(context);

    /// <summary>The image stays transparent until the picture has loaded.</summary>
    public void LoadIcon(Image? image)
    {
        if (!image.IsAlive())
            return;

        image.Color = Color.Clear;
        if (Icon is not { IsValid: true })
            return;

        ContentLoaderHelper.LoadSprite(
            Icon,
            image,
            _ =>
            {
                if (image.IsAlive())
                    image.Color = Color.White;
            }
        );
    }

    /// <summary>The coins wait until the icon has loaded; without one they start at once.</summary>
    protected override Task InitializeFlyingCoinDispenserAsync(ParticleSystemFlyingCoinDispenser dispenser)
    {
        if (Icon is not { IsValid: true })
            return Task.CompletedTask;

        var ready = new TaskCompletionSource();
        dispenser.IsEnabled = false;
        ContentLoaderHelper.LoadSprite(Icon, dispenser, Show, cancelCallback: ready.SetResult);
        return ready.Task;

        void Show(Sprite? icon)
        {
            if (icon is not null)
                dispenser.SetCoinSprite(icon);
            dispenser.IsEnabled = true;
            ready.SetResult();
        }
    }
}
