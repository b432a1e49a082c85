using Engine.Drawing;
using Engine.UI.Events;
using Engine.UI.Graphics;

namespace Engine.UI.Controls;

public sealed record DropdownOption(string Text, Sprite? Picture = null);

/// <summary>Chooses from a list that opens on a click.</summary>
public sealed class Dropdown : Selectable, IPointerClickHandler, ISubmitHandler
{
    [Serialized]
    private int value;

    private SceneObject? blocker;
    private SceneObject? list;

    [Serialized]
    public UiEvent<int> Changed { get; } = new();

    /// <summary>Raised when a press opens the list.</summary>
    public UiEvent Clicked { get; } = new();

    public List<DropdownOption> Options { get; set; } = [];

    /// <summary>Several options may be chosen; the value holds one bit for each.</summary>
    public bool IsMultiSelect { get; set; }

    /// <summary>Shows what is chosen.</summary>
    public Label? Caption { get; set; }

    /// <summary>Shown while no option is chosen.</summary>
    public string EmptyCaption { get; set; } = "";

    /// <summary>The list that opens: an inactive object with one toggle and its label in it, which are copied for each option.</summary>
    public SceneObject? Template { get; set; }

    /// <summary>The chosen option's index, or a set of bits.</summary>
    public int Value
    {
        get => value;
        set
        {
            if (this.value == Allowed(value))
                return;

            SetSilently(value);
            Changed.Invoke(this.value);
        }
    }

    public bool IsOpen => list is not null;

    /// <summary>Sets the value without telling the listeners.</summary>
    public void SetSilently(int newValue)
    {
        value = Allowed(newValue);
        RefreshCaption();
    }

    public void AddOptions(params IEnumerable<string> texts)
    {
        Options.AddRange(texts.Select(text => new DropdownOption(text)));
        RefreshCaption();
    }

    public void RefreshCaption()
    {
        var chosen = Options.Where((_, index) => IsChosen(index)).Select(option => option.Text);
        Caption?.Text = string.Join(", ", chosen.DefaultIfEmpty(EmptyCaption));
    }

    public void Open()
    {
        if (IsOpen || Template is null || Canvas?.Root is not { } root || !CanInteract)
            return;

        blocker = MakeBlocker(root);
        list = Template.Copy(Template.Parent);
        list.Name = $"{Template.Name} (open)";
        list.IsActive = true;
        PutOnTop(list, root);
        if (list.GetComponentInChildren<Toggle>(includeInactive: true) is { } item)
            Fill(item);
        list.AddComponent(new DropdownList { Owner = this }).Select();
    }

    /// <summary>Closes the list and returns the keyboard focus to the dropdown.</summary>
    public void Close()
    {
        if (IsOpen && IsActiveAndEnabled)
            Select();

        blocker?.Destroy();
        list?.Destroy();
        (blocker, list) = (null, null);
    }

    public void OnPointerClick(PointerEvent pointer) => OnSubmit();

    public void OnSubmit()
    {
        if (IsOpen || !CanInteract)
            return;

        Open();
        Clicked.Invoke();
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        RefreshCaption();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Close();
    }

    private bool IsChosen(int index) => IsMultiSelect ? (value & (1 << index)) != 0 : value == index;

    private int Allowed(int wanted) => IsMultiSelect ? wanted : Math.Clamp(wanted, 0, Math.Max(Options.Count - 1, 0));

    /// <summary>Lies over everything else, so that a press beside the list closes it.</summary>
    private SceneObject MakeBlocker(Canvas root)
    {
        var wall = SceneObject.CreateUi("Blocker", root.SceneObject);
        wall.Rect.Stretch();
        wall.AddComponent(new Image { Color = Color.Clear });
        wall.AddComponent(new Button { IsTabStop = false }).Clicked.Add(Close);
        return wall;
    }

    /// <summary>Keeps its place and size, whatever its anchors were.</summary>
    private static void PutOnTop(SceneObject list, Canvas root)
    {
        var (rect, size, place) = (list.Rect, list.Rect.Size, list.Rect.Position);
        list.SetParent(root.SceneObject);
        rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f, 0.5f);
        rect.SizeDelta = size;
        rect.Position = place;
    }

    private void Fill(Toggle item)
    {
        for (var i = 0; i < Options.Count; i++)
        {
            var (index, option) = (i, Options[i]);
            var entry = item.SceneObject.Copy(item.SceneObject.Parent);
            (entry.Name, entry.IsActive) = (option.Text, true);
            if (entry.GetComponentInChildren<Label>(includeInactive: true) is { } label)
                label.Text = option.Text;

            var toggle = entry.GetComponent<Toggle>()!;
            toggle.SetSilently(IsChosen(index));
            toggle.Changed.Add(_ => Choose(index));
        }

        item.SceneObject.IsActive = false;
    }

    private void Choose(int index)
    {
        Value = IsMultiSelect ? value ^ (1 << index) : index;
        if (!IsMultiSelect)
            Close();
    }
}
