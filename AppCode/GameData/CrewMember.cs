using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.Util.Content;
using Lattix.Util.VKS;
using PDLX.FlyingCoins;

namespace PDLX.GameData;

/// <summary>Somebody who helps while he is on duty.</summary>
public sealed class CrewMember : FlyingCoinInventoryItem<ParticleSystemFlyingCoinDispenser>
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

    /// <summary>The coins wait for the picture, but not for one that does not exist.</summary>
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
