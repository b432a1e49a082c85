/*
 * Base for screens that show one asset after the usual controls and let it be inspected or
 * swapped. A subclass supplies DrawProportionalObjectInRect, which draws both the preview here and
 * those in the picker. A pick goes through the setter and is then kept in Object, so the next
 * OnGUI draws the new choice.
 */
using Lattix.DesignConsole.Controls;
using Lattix.DesignConsole.Inspection;

namespace Lattix.DesignConsole.Assets;

/// <summary>Previews an asset, with buttons to inspect it and to replace it by another.</summary>
public abstract class DesignConsoleEditDrawableObjectScreen<TObject> : DesignConsoleScreen
    where TObject : class, INamedObject
{
    private const float PreviewMargin = 50f;
    private const float SmallestPreview = 30f;

    /// <summary>
    /// The value is read once, when the screen is built. A member that cannot be set passes a null
    /// setter, which leaves out the pick button.
    /// </summary>
    protected DesignConsoleEditDrawableObjectScreen(FieldOrProperty member)
        : this(member.Name, (TObject?)member.Value, member.Settable ? picked => member.Value = picked : null) { }

    /// <param name="setter">Receives the picked object; null offers no replacing.</param>
    protected DesignConsoleEditDrawableObjectScreen(string title, TObject? obj, Action<TObject?>? setter)
        : base($"Edit {title}")
    {
        Object = obj;
        AddButton($"View/Edit {typeof(TObject).Name} Values", ViewObject);
        if (setter is not null)
            AddScreenButton($"Pick New {typeof(TObject).Name}", () => CreatePicker(setter));
    }

    protected TObject? Object { get; private set; }

    public override void OnGUI(IDesignConsoleDisplayer displayer)
    {
        base.OnGUI(displayer);
        // A window of 400 by 60 leaves 350 by 10, and the height is then raised to 30, so a small
        // window never yields a negative size.
        var room = Vector2.Max(displayer.WindowSize - new Vector2(PreviewMargin), new Vector2(SmallestPreview));
        DrawProportionalObjectInRect(Object.OrNone(), room.X, room.Y, center: false);
    }

    protected virtual void ViewObject(DesignConsoleButtonControl.ButtonClickParameters parameters) =>
        parameters.Displayer.PushScreen(
            new DesignConsoleEditEngineObjectScreen(Object, $"Edit {Object?.Name}", GetHiddenProperties(Object))
        );

    /// <summary>The members that the inspector leaves out for this object.</summary>
    protected virtual List<string> GetHiddenProperties(TObject? obj) => [];

    /// <inheritdoc cref="PreviewDrawer{T}"/>
    protected abstract void DrawProportionalObjectInRect(TObject? obj, float maxWidth, float maxHeight, bool center);

    private DesignConsolePickObjectScreen<TObject> CreatePicker(Action<TObject?> setter)
    {
        return new(Object, Pick, DrawProportionalObjectInRect, dismissOnChange: true);

        void Pick(TObject? picked)
        {
            // The setter comes first, so if it throws, Object still shows the old value.
            setter(picked);
            Object = picked;
        }
    }
}
