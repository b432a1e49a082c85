/*
 * Builds editing controls from getter and setter closures. AddField is the centre: simple values
 * become controls, while collections and objects become buttons that open a further editor screen,
 * built at the click. AddObject calls back into AddField to show an object with a single field
 * inline. Setters are passed down the levels, so that a changed struct, which is only a copy, can
 * travel back to its owner. Screens that rebuild themselves call Clear first, and OnAppear renews
 * the button titles after a nested screen was popped.
 */
using System.Collections;
using System.Reflection;
using Engine.Json;
using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole.Inspection;

/// <summary>
/// Base of the screens that edit an object graph, one level a screen. It picks a control for a value by the value's declared type.
/// Edits go into the live object at once.
/// </summary>
public class DesignConsoleEditorScreen(string windowTitle) : DesignConsoleScreen(windowTitle)
{
    /// <summary>Objects with a single field are shown inline; this ends a chain of them that loops.</summary>
    private const int MostInlineLevels = 8;

    /// <summary>
    /// Maps each browse button to the function that computes its title, because a title such as an
    /// item count can be outdated once a nested screen has edited the value.
    /// </summary>
    private readonly Dictionary<DesignConsoleButtonControl, Func<string>> renamableButtons = [];
    /// <summary>
    /// How many inline objects are being added at this moment. It is back at zero when the
    /// outermost AddObject call returns.
    /// </summary>
    private int inlineLevel;

    /// <summary>The member's range attribute, or the whole range of a float.</summary>
    public static (float Min, float Max) GetRange(MemberInfo member) =>
        member.GetCustomAttribute<RangeAttribute>(inherit: false) is { } range ? (range.Min, range.Max) : (float.MinValue, float.MaxValue);

    /// <summary>Null for a class without a public parameterless constructor.</summary>
    public static object? CreateEmptyInstance(Type type) =>
        type.IsValueType || (!type.IsAbstract && type.GetConstructor(Type.EmptyTypes) is not null) ? Activator.CreateInstance(type) : null;

    public override void OnAppear()
    {
        foreach (var (button, getTitle) in renamableButtons)
            button.Title = getTitle();
    }

    /// <param name="valueTypeAssignment">Gives an edited copy of a struct back to its owner. Without it a struct is read-only.</param>
    public void AddField(object item, Action<object?>? valueTypeAssignment, InspectedField field, string prefix = "")
    {
        // A struct arrives here boxed, so SetValue changes only the box. Write must then hand the
        // whole box to the owner, and without a way to do so the field is shown as read-only.
        var isCopy = item.GetType().IsValueType;
        var isWritable = field.IsWritable && (!isCopy || valueTypeAssignment is not null);
        var (min, max) = GetRange(field.Member);
        AddField(prefix + field.Name, field.Type, () => field.GetValue(item), isWritable ? Write : null, min, max);

        void Write(object? value)
        {
            // The order matters for structs: AfterReading runs on the changed box before it is
            // handed back, so whatever it recomputes reaches the owner too.
            field.SetValue(item, value);
            (item as IRecordCallbacks)?.AfterReading();
            if (isCopy)
                valueTypeAssignment!(item);
        }
    }

    public void AddProperty(object item, PropertyInfo property)
    {
        var (min, max) = GetRange(property);
        // A property with a private or missing setter gets null here, which AddField takes as
        // read-only.
        Action<object?>? setter = property.SetMethod is { IsPublic: true } ? value => property.SetValue(item, value) : null;
        AddField(property.Name, property.PropertyType, () => property.GetValue(item), setter, min, max);
    }

    /// <param name="setter">Null for a read-only value.</param>
    /// <param name="min">NaN for a value without bounds.</param>
    public void AddField(
        string name,
        Type type,
        Func<object?> getValue,
        Action<object?>? setter,
        float min = float.NaN,
        float max = float.NaN
    )
    {
        // A collection behind a read-only interface is still edited in place.
        if (type.IsInterface && getValue() is ICollection held and (IList or IDictionary) and not IList { IsReadOnly: true })
            type = held.GetType();

        // The order of the cases matters. Arrays also implement IList, so they are tested first.
        // Collections come before the test for a missing setter because their contents can be
        // changed in place; the setter is needed only to replace the collection itself.
        if (type.IsArray)
            AddCollectionButton(name, "array", getValue, () => BrowseArray(name, type, (Array?)getValue(), setter));
        else if (type.IsAssignableTo(typeof(IList)))
            AddCollectionButton(name, "list", getValue, () => BrowseList(name, type, (IList?)getValue(), setter));
        else if (type.IsAssignableTo(typeof(IDictionary)))
            AddCollectionButton(name, "dictionary", getValue, () => BrowseDictionary(name, type, (IDictionary?)getValue()));
        else if (setter is null)
            AddText($"<b>{name}</b>: {getValue()}");
        else if (type == typeof(string))
            AddTextField(name, () => (string?)getValue(), text => setter(text));
        else if (type == typeof(bool))
            AddToggle(name, (bool)getValue()!, isOn => setter(isOn));
        else if (type == typeof(float))
            AddFloat(name, () => (float)getValue()!, value => setter(value), min, max);
        else if (type == typeof(int))
            AddInt(name, () => (int)getValue()!, value => setter(value), min, max);
        else if (type == typeof(DateTime))
            AddDateTimeField(name, (DateTime)getValue()!, date => setter(date));
        else if (type.IsPrimitive || type.IsInterface)
            AddText($"<b>{name}</b> ({type}): {getValue()}");
        else
            AddObject(name, type, getValue, setter);
    }

    /// <summary>The title of the button that opens a nested object.</summary>
    protected virtual string ObjectTitle(string name, object? value) => name;

    /// <summary>Empties the screen before it is built again.</summary>
    protected void Clear()
    {
        // Both must be emptied together, or OnAppear would go on computing titles for buttons that
        // are no longer on the screen.
        RemoveAllControls();
        renamableButtons.Clear();
    }

    /// <summary>The type argument at a position if the collection has that many, otherwise the type of its first item.</summary>
    private static Type ItemType(Type collection, int argumentCount, IEnumerable? items) =>
        collection.GenericTypeArguments.Length == argumentCount
            ? collection.GenericTypeArguments[^1]
            : items?.Cast<object?>().FirstOrDefault()?.GetType() ?? typeof(object);

    /// <summary>
    /// NaN in min alone selects the field without bounds; max is not looked at then. The test uses
    /// IsNaN because NaN does not equal itself.
    /// </summary>
    private void AddFloat(
        string name,
        DesignConsoleSliderControl.GetValue getValue,
        DesignConsoleSliderControl.OnChanged setter,
        float min,
        float max
    )
    {
        if (float.IsNaN(min))
            AddFloatTextField(name, getValue, setter);
        else
            AddFloatTextField(name, min, max, getValue, setter);
    }

    /// <summary>
    /// NaN means no bounds and gives a plain text field. The whole float range, which GetRange
    /// returns for a member without the attribute, gives the wide control. Other bounds give a
    /// slider, saturated to what an int can hold: a maximum of 1e12 becomes 2147483647.
    /// </summary>
    private void AddInt(string name, Func<int> getValue, Action<int> setter, float min, float max)
    {
        if (float.IsNaN(min))
            AddIntTextField(name, getValue, setter);
        else if (min == float.MinValue && max == float.MaxValue)
            AddControl(new DesignConsoleWideIntControl(name, getValue, setter));
        else
            AddIntSlider(
                name,
                int.CreateSaturating(min),
                int.CreateSaturating(max),
                getValue(),
                value => setter(int.CreateSaturating(value))
            );
    }

    /// <summary>
    /// The title is a function so that it can be computed again: "scores (list of 3 items)" reads 4
    /// once an item was added and this screen appears again.
    /// </summary>
    private void AddCollectionButton(string name, string kind, Func<object?> getValue, Func<IDesignConsoleScreen> browse) =>
        AddBrowseButton(
            () => getValue() is ICollection items ? $"{name} ({kind} of {items.Count} items)" : $"{name} (null {kind})",
            browse
        );

    private void AddObject(string name, Type type, Func<object?> getValue, Action<object?> setter)
    {
        // The value found now decides the layout. An object that is null while the screen is built
        // stays a line of text until the screen is built again.
        if (getValue() is not { } value)
        {
            AddText($"<b>{name}</b> ({type}) is null");
            return;
        }

        // An object without fields is shown as text. One with a single field is replaced by that
        // field, so "speed" holding only "value" appears as "speed.value". The object's own setter
        // becomes the valueTypeAssignment, which carries an edit outwards through nested structs.
        switch (DesignConsoleObjectEditorScreen.GetAllFields(value))
        {
            case []:
                AddText($"<b>{name}</b> ({type}): {value}");
                break;
            case [var only] when inlineLevel < MostInlineLevels:
                // AddField can come back to AddObject for the inner value, so the level is raised
                // around the call. An object met at level 8 gets a button instead, which ends the
                // recursion.
                inlineLevel++;
                AddField(value, setter, only, $"{name}.");
                inlineLevel--;
                break;
            default:
                // Both functions read the value again, so the button opens the object held at the
                // time of the click.
                AddBrowseButton(() => ObjectTitle(name, getValue()), () => BrowseObject(name, getValue(), setter));
                break;
        }
    }

    private void AddBrowseButton(Func<string> getTitle, Func<IDesignConsoleScreen> browse) =>
        renamableButtons[AddScreenButton(getTitle(), browse)] = getTitle;

    private DesignConsoleArrayEditorScreen BrowseArray(string name, Type type, Array? array, Action<object?>? setter) =>
        new(PathTo(name), array, type.GetElementType()!, setter);

    /// <summary>
    /// A List&lt;string&gt; gives string. A list type without exactly one type argument takes the
    /// type of its first item, or object if it is empty or that item is null.
    /// </summary>
    private DesignConsoleListEditorScreen BrowseList(string name, Type type, IList? list, Action<object?>? setter) =>
        new(PathTo(name), list, ItemType(type, 1, list), setter, type);

    /// <summary>
    /// The value type is the second type argument, so Dictionary&lt;string, int&gt; gives int.
    /// </summary>
    private DesignConsoleDictionaryEditorScreen BrowseDictionary(string name, Type type, IDictionary? dictionary) =>
        new(PathTo(name), dictionary, ItemType(type, 2, dictionary?.Values));

    private DesignConsoleObjectEditorScreen BrowseObject(string name, object? value, Action<object?> setter) =>
        new(PathTo(name), value, setter);

    /// <summary>
    /// The titles grow into a path: "items" opened from "Player" gives "Player-&gt;items".
    /// </summary>
    private string PathTo(string name) => $"{WindowTitle}->{name}";
}
