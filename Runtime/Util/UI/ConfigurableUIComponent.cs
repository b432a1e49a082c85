using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.Util.Collections;
using Lattix.Util.Text;
using Lattix.Util.VKS;

namespace Lattix.Util.UI;

/// <summary>
/// Lets data from outside restyle the piece of UI on its object: texts, pictures, videos, layout and effects. Only what the data
/// names changes.
/// </summary>
public sealed partial class ConfigurableUIComponent : Component
{
    /// <summary>Shown while a picture is being loaded.</summary>
    public Sprite? FallbackImage { get; set; }

    /// <param name="imageSetupCallback">Receives the image once its new picture is there, or null when there is none to load.</param>
    /// <param name="imageLoadedCheck">Asked when a picture arrives whether it is still wanted.</param>
    /// <param name="context">The variables of the formulas in the configuration.</param>
    public void ApplyConfiguration(
        IDictionary<string, object?>? configuration,
        Action<Image?>? imageSetupCallback = null,
        Func<bool>? imageLoadedCheck = null,
        EvaluatorVariables? context = null
    )
    {
        if (configuration is not { Count: > 0 })
            return;

        var settings = new UiSettings(configuration, context);
        ApplyText(settings);
        ApplyImage(settings, imageSetupCallback, imageLoadedCheck);
        ApplyVideo(settings);
        ApplyLayoutElement(settings);
        ApplyLayoutGroup(settings);
        ApplyAspectRatio(settings);
        ApplyScrollView(settings);
        ApplyEffects(settings);
        ApplyTransform(settings);
        SceneObject.IsActive = settings.Flag("Active", SceneObject.IsActive);
    }

    /// <summary>Loads the picture that a configuration names, so that it is at hand when it will be applied.</summary>
    public static void PreloadConfiguration(IDictionary<string, object?> configuration, EvaluatorVariables? context = null)
    {
        if (ReadImageAddress(new UiSettings(configuration, context)) is { } address)
            Load(address, static _ => { });
    }

    /// <summary>The member that a text names in any letter case, or the present value.</summary>
    public static T GetEnum<T>(IDictionary<string, object?> obj, string key, T current)
        where T : struct, Enum =>
        obj.ContainsKey(key) && EnumUtil.TryParse(obj.Get(key, ""), Case.Insensitive, out T parsed) ? parsed : current;
}
