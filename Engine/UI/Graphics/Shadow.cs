namespace Engine.UI.Graphics;

/// <summary>Repeats the graphic on its object in one colour behind it, as a hard shadow does.</summary>
public class Shadow : UiComponent
{
    public Color Color
    {
        get;
        set => SetLook(ref field, value);
    } = new(0f, 0f, 0f, 0.5f);

    /// <summary>The offset of the shadow in UI units, y up.</summary>
    public Vector2 Distance
    {
        get;
        set => SetLook(ref field, value);
    } = new(1f, -1f);

    /// <summary>The effect fades with the graphic.</summary>
    public bool UsesGraphicAlpha
    {
        get;
        set => SetLook(ref field, value);
    } = true;

    /// <summary>Where the repetitions stand.</summary>
    internal virtual int Copies => 1;

    internal virtual Vector2 OffsetOf(int copy) => Distance;

    protected internal override void OnEnabled() => MarkDirty();

    protected internal override void OnDisabled() => MarkDirty();

    private void MarkDirty()
    {
        if (IsAttached)
            SceneObject.GetComponent<Graphic>()?.MarkDirty();
    }

    private void SetLook<T>(ref T setting, T value)
    {
        setting = value;
        MarkDirty();
    }
}

/// <summary>Draws a rim around the graphic on its object by repeating it towards the four corners.</summary>
public sealed class Outline : Shadow
{
    internal override int Copies => 4;

    internal override Vector2 OffsetOf(int copy) => Distance * new Vector2(copy % 2 == 0 ? 1f : -1f, copy < 2 ? 1f : -1f);
}
