using Engine.UI.Graphics;

namespace Lattix.Actions;

/// <summary>Fills and empties an image, such as a progress bar.</summary>
public sealed class ImageFillAction : PropertyAction
{
    private readonly Image image;

    public ImageFillAction(Image image, float duration, float startFill, float endFill)
        : this(image, duration, OffsetType.Absolute, startFill, endFill) { }

    /// <summary>Starts from the fill at the time the step begins.</summary>
    public ImageFillAction(Image image, float duration, float endFill)
        : this(image, duration, OffsetType.FirstPointUnknown, 0f, endFill) { }

    /// <param name="startFillGiven">Goes from <paramref name="fill"/> to what is there by then instead of the other way round.</param>
    public ImageFillAction(Image image, float duration, float fill, bool startFillGiven)
        : this(image, duration, startFillGiven ? OffsetType.Absolute : OffsetType.FirstPointUnknown, fill, fill) =>
        ResetsLastPoint = startFillGiven;

    /// <summary>Instantly restores the fill that the image had when the step was created.</summary>
    public ImageFillAction(Image image)
        : this(image, image.FillAmount) { }

    /// <summary>Sets the fill instantly.</summary>
    public ImageFillAction(Image image, float fill)
        : this(image, 0f, OffsetType.Absolute, fill) { }

    public ImageFillAction(Image image, float duration, float[] controlPoints, bool shouldResetFirstPoint)
        : this(image, duration, shouldResetFirstPoint ? OffsetType.FirstPointUnknown : OffsetType.Absolute, controlPoints)
    {
        if (controlPoints[0] < 0f || controlPoints[^1] < 0f)
            throw new ArgumentException("Fill Actions must always start and end at a fill above 0.");
    }

    private ImageFillAction(Image image, float duration, OffsetType offsetType, params float[] fills)
        : base(duration, [fills], offsetType) => this.image = image;

    protected override void ReadCurrent(Span<float> values) => values[0] = image.FillAmount;

    protected override void Update(float[] values) => image.FillAmount = values[0];
}
