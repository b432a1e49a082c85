using Engine.Assets;
using Lattix.DependencyInjection;
using Lattix.Util.UI;

namespace Lattix.MessageQueue;

/// <summary>The templates of the dialog styles, and showing a dialog by its style.</summary>
public partial class AbstractDialog
{
    public const string DefaultStyle = "Default";

    private static Dictionary<string, AbstractDialog> DialogPrefabs => World.State<StyleTemplates>().Loaded;

    private static Dictionary<string, AssetReference> DialogPrefabReferences => World.State<StyleTemplates>().References;

    public static void SetPrefabStyle(AbstractDialog prefab, string? style = DefaultStyle)
    {
        style = NameOf(style);
        DialogPrefabs[style] = prefab;
        DialogPrefabReferences.Remove(style);
    }

    /// <summary>The template is loaded when the first dialog of its style is wanted, and stays.</summary>
    public static void SetPrefabStyle(AssetReference prefabReference, string style = DefaultStyle)
    {
        DialogPrefabs.Remove(style);
        DialogPrefabReferences[style] = prefabReference;
    }

    /// <summary>Builds a dialog of a style. A style without a template gets the plain <see cref="GUIDialog"/>.</summary>
    /// <param name="yes">The texts of the buttons; null for no such button.</param>
    /// <param name="callback">Called when the dialog is dismissed.</param>
    /// <param name="createdCallback">Receives the dialog as soon as it exists; null for the plain one.</param>
    /// <param name="instantiator">Gives the dialog its services.</param>
    /// <param name="fallbackCallback">Receives the plain dialog.</param>
    public static void ShowAlert(
        SceneObject parent,
        string message,
        string title = "Alert",
        string? yes = "Yes",
        string? no = "No",
        string? cancel = "Cancel",
        DialogDismissedCallback? callback = null,
        Action<AbstractDialog?>? createdCallback = null,
        IInstantiator? instantiator = null,
        string? style = DefaultStyle,
        Action<GUIDialog>? fallbackCallback = null
    )
    {
        style = NameOf(style);
        if (DialogPrefabs.GetValueOrDefault(style) is { IsDestroyed: false } prefab)
            Show(prefab);
        else if (DialogPrefabReferences.TryGetValue(style, out var reference))
            World.Current.Content.LoadAsync<SceneObject>(reference.Address).Completed += loaded =>
                ShowLoaded(loaded.Result?.GetComponent<AbstractDialog>());
        else
            ShowFallback();

        void ShowLoaded(AbstractDialog? prefab)
        {
            if (prefab is not null)
                SetPrefabStyle(prefab, style);

            if (!parent.IsAlive())
                callback?.Invoke(null, DialogResult.Destroyed);
            else if (prefab is not null)
                Show(prefab);
            else
                ShowFallback();
        }

        void Show(AbstractDialog prefab)
        {
            var dialog = instantiator is null
                ? prefab.SceneObject.Copy(parent).GetComponent<AbstractDialog>()!
                : instantiator.Instantiate(prefab, parent)!;
            dialog.InitializeAlert(message, title, yes, no, cancel, callback);
            createdCallback?.Invoke(dialog);
        }

        void ShowFallback()
        {
            Log.D("Cannot show custom dialog since it has not been initialized. Using GUI dialog instead");
            createdCallback?.Invoke(null);
            var dialog = GUIDialog.ShowDialog(
                parent,
                message,
                title,
                yes ?? "OK",
                no,
                result => callback?.Invoke(null, (DialogResult)result)
            );
            fallbackCallback?.Invoke(dialog);
        }
    }

    private static string NameOf(string? style) => string.IsNullOrEmpty(style) ? DefaultStyle : style;

    private void InitializeAlert(string message, string title, string? yes, string? no, string? cancel, DialogDismissedCallback? callback)
    {
        Callback = callback;
        Message = message;
        if (yes is not null)
            AddButton(yes, Yes);
        if (no is not null)
            AddButton(no, No);
        if (cancel is not null)
            AddButton(cancel, Cancel);
        TitleText = title;
    }

    private sealed class StyleTemplates
    {
        public Dictionary<string, AbstractDialog> Loaded { get; } = [];

        public Dictionary<string, AssetReference> References { get; } = [];
    }
}
