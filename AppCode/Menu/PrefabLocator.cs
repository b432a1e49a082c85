/*
 * Looks up screen templates by address in a table that PrefabInitializer hands over through
 * StorePrefabs. Before that call the table is empty, so the required screens throw and the
 * optional ones, tips and news, are null. The news handler relies on that null to skip a dialog
 * that it cannot show.
 */
using Engine.Assets;
using PDLX.Crates.Opening;
using PDLX.Gameplay.Hud.Templates;
using PDLX.Menu.News.Dialog;
using PDLX.Menu.Toasts;
using PDLX.Services;
using PDLX.Tips.Dialog;

namespace PDLX.Menu;

/// <summary>The templates that services outside the scenes put on the screen. Each is built when it is first asked for.</summary>
public sealed class PrefabLocator
{
    private Dictionary<string, ObjectTemplate> templates = [];

    public SceneObject GameUIPrefab => Find(RaceHudTemplate.Address);

    public SceneObject CrateDialogPrefab => Find(CrateDialogTemplate.Address);

    public SimpleToast SimpleToastPrefab => Find<SimpleToast>(SimpleToastTemplate.Address);

    public ProgressBarToast ProgressBarToastPrefab => Find<ProgressBarToast>(ProgressBarToastTemplate.Address);

    public TipsPopupDialog? FirstTimeTipPrefab => TryFind(TipsDialogTemplates.FirstTimeAddress)?.GetComponent<TipsPopupDialog>();

    public TipsPopupDialog? PermanentTipPrefab => TryFind(TipsDialogTemplates.PermanentAddress)?.GetComponent<TipsPopupDialog>();

    public SceneObject? NewsPopupDialogPrefab => TryFind(NewsDialogTemplates.PopupAddress);

    public SceneObject? NewsFullScreenDialogPrefab => TryFind(NewsDialogTemplates.FullScreenAddress);

    /// <summary>
    /// Replaces the whole table and does not merge. Two templates with the same name make
    /// ToDictionary throw, and the previous table then stays in place.
    /// </summary>
    public void StorePrefabs(PrefabInitializer initializer) => templates = initializer.Templates.ToDictionary(template => template.Name);

    /// <summary>The view on the root of a listed screen's template, ready for <c>IInstantiator.Instantiate</c>.</summary>
    public T Find<T>(string address)
        where T : Component =>
        Find(address).GetComponent<T>()
        ?? throw new InvalidOperationException($"The screen '{address}' has no {typeof(T).Name} on its root.");

    /// <summary>
    /// For screens that the game cannot do without: a missing one fails here, with its address in
    /// the message, and not later as a null reference.
    /// </summary>
    public SceneObject Find(string address) =>
        TryFind(address) ?? throw new KeyNotFoundException($"No screen list has a line for '{address}'.");

    private SceneObject? TryFind(string address) => templates.GetValueOrDefault(address)?.Original;
}
