/*
 * Applies settings to the text, video, layout, scrolling, effects and transform of the component's
 * object. The Apply methods share one pattern: find the component, return if it is missing, then
 * assign each property with its present value as the fallback, so that a setting that is absent
 * changes nothing. ApplyAspectRatio and ApplyEffects may also add the component they need. State
 * kept between calls is the gradient that ApplyGradient sets aside, while the table of alignment
 * names is built once for the type.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;

namespace Lattix.Util.UI;

/// <content>What can be restyled besides the picture.</content>
public sealed partial class ConfigurableUIComponent
{
    /// <summary>Such as "UpperLeft", "TopLeft", "Top", "Left" and "BaselineJustified".</summary>
    private static readonly Dictionary<string, (HorizontalAlignment, VerticalAlignment)> TextAlignments = ListTextAlignments();

    // csharpier-ignore
    private static readonly string[] TextKeys =
    [
        "Text", "TextGenerator", "TextColor", "TextSize", "TextSizeMin", "TextSizeMax", "TextAlignment", "LineSpacing", "ParagraphSpacing",
        "HorizontalOverflow", "VerticalOverflow", "OverflowMode", "EnableWordWrapping", "TextWrappingMode", "EnableVertexGradient",
        "MarginLeft", "MarginTop", "MarginRight", "MarginBottom",
    ];

    /// <summary>
    /// The last gradient seen on the label, kept so that switching it off does not lose it. Null
    /// until ApplyGradient has met one.
    /// </summary>
    private Gradient? hiddenGradient;

    /// <summary>
    /// The names that "TextWrappingMode" accepts. ReadWrapping reduces them to a yes or no, so
    /// Normal and PreserveWhitespace have the same effect, as do the two others.
    /// </summary>
    private enum TextWrapping
    {
        NoWrap,
        Normal,
        PreserveWhitespace,
        PreserveWhitespaceNoWrap,
    }

    /// <summary>
    /// The names that "HorizontalOverflow" accepts; ReadWrapping takes Wrap as true and Overflow as
    /// false.
    /// </summary>
    private enum PlainOverflow
    {
        Wrap,
        Overflow,
    }

    /// <summary>
    /// Pairs each height with each side. The empty names let one half stand alone: "Top" is centred
    /// at the top, "Left" is in the middle of the left edge. Names must stay unique without regard
    /// to case, because ToDictionary throws on a duplicate, and that would make the whole type fail
    /// to initialize.
    /// </summary>
    private static Dictionary<string, (HorizontalAlignment, VerticalAlignment)> ListTextAlignments()
    {
        (string, VerticalAlignment)[] heights =
        [
            ("Upper", VerticalAlignment.Top),
            ("Top", VerticalAlignment.Top),
            ("Middle", VerticalAlignment.Middle),
            ("", VerticalAlignment.Middle),
            ("Lower", VerticalAlignment.Bottom),
            ("Bottom", VerticalAlignment.Bottom),
            ("Baseline", VerticalAlignment.Baseline),
            ("Midline", VerticalAlignment.Midline),
            ("Capline", VerticalAlignment.Capline),
        ];
        (string, HorizontalAlignment)[] sides =
        [
            ("Left", HorizontalAlignment.Left),
            ("Center", HorizontalAlignment.Center),
            ("", HorizontalAlignment.Center),
            ("Right", HorizontalAlignment.Right),
            ("Justified", HorizontalAlignment.Justified),
            ("Flush", HorizontalAlignment.Flush),
            ("GeoAligned", HorizontalAlignment.Geometry),
            ("CenterGeoAligned", HorizontalAlignment.Geometry),
        ];
        // "Upper" and "Left" make "UpperLeft" with the value (Left, Top): the name starts with the
        // height, but the value starts with the side.
        var all = from height in heights from side in sides select (Name: height.Item1 + side.Item1, Value: (side.Item2, height.Item2));
        // Drops the one pair in which both halves are empty; its alignment can still be reached as
        // "Middle", "Center" or "MiddleCenter".
        return all.Where(entry => entry.Name.Length > 0)
            .ToDictionary(entry => entry.Name, entry => entry.Value, StringComparer.OrdinalIgnoreCase);
    }

    private void ApplyText(UiSettings settings)
    {
        // A new text setting has to be listed in TextKeys as well, or it is ignored when it comes
        // without any of the others.
        if (GetComponent<Label>() is not { } label || !settings.HasAny(TextKeys))
            return;

        label.Text = settings.Text("Text", "TextGenerator", label.Text) ?? "";
        label.Color = settings.Color("TextColor", label.Color);
        // A fixed size wins: the two limits are not read when "TextSize" is present. With limits
        // alone, a label that has no range yet starts from its font size at both ends, so size 20
        // with "TextSizeMax" 40 gives a range from 20 to 40.
        if (settings.HasAny("TextSize"))
            label.FontSize = settings.Number("TextSize", label.FontSize);
        else if (settings.HasAny("TextSizeMin", "TextSizeMax"))
            label.AutoSize = ReadAutoSize(settings, label.AutoSize ?? (label.FontSize, label.FontSize));

        // A name that is not in the table leaves the alignment as it is.
        if (TextAlignments.TryGetValue(settings.Word("TextAlignment"), out var alignment))
            (label.Horizontal, label.Vertical) = alignment;
        // Copies the style, so that values not named here are carried over.
        label.Style = label.Style with
        {
            LineSpacing = settings.Number("LineSpacing", label.Style.LineSpacing),
            ParagraphSpacing = settings.Number("ParagraphSpacing", label.Style.ParagraphSpacing),
            Wraps = ReadWrapping(settings, label.Wraps),
            Overflow = ReadOverflow(settings, label.Overflow),
        };
        // The casts cut the present margins to whole numbers before they serve as fallbacks, 2.5
        // to 2 for example.
        label.Margins = new Margins(
            settings.Whole("MarginLeft", (int)label.Margins.Left),
            settings.Whole("MarginTop", (int)label.Margins.Top),
            settings.Whole("MarginRight", (int)label.Margins.Right),
            settings.Whole("MarginBottom", (int)label.Margins.Bottom)
        );
        ApplyGradient(label, settings);
    }

    /// <summary>
    /// A limit that is not set keeps its present value. The order of the pair matters: smallest
    /// first, then largest.
    /// </summary>
    private static (float, float) ReadAutoSize(UiSettings settings, (float Smallest, float Largest) current) =>
        (settings.Number("TextSizeMin", current.Smallest), settings.Number("TextSizeMax", current.Largest));

    /// <summary>
    /// Merges three settings for the same thing, the later ones overriding the earlier:
    /// "HorizontalOverflow", then "TextWrappingMode", while "EnableWordWrapping" beats both.
    /// </summary>
    private static bool ReadWrapping(UiSettings settings, bool current)
    {
        // The result becomes the fallback for the settings below. A label that wraps and gets
        // "Overflow" here ends up without wrapping, unless one of the others says otherwise.
        current = settings.Choice("HorizontalOverflow", current ? PlainOverflow.Wrap : PlainOverflow.Overflow) == PlainOverflow.Wrap;
        if (settings.HasAny("EnableWordWrapping"))
            return settings.Flag("EnableWordWrapping", current);

        return settings.Choice("TextWrappingMode", current ? TextWrapping.Normal : TextWrapping.NoWrap)
            is TextWrapping.Normal
                or TextWrapping.PreserveWhitespace;
    }

    /// <summary>
    /// "VerticalOverflow" is read first and serves as the fallback, so "OverflowMode" wins when
    /// both are set.
    /// </summary>
    private static TextOverflow ReadOverflow(UiSettings settings, TextOverflow current) =>
        settings.Choice("OverflowMode", settings.Choice("VerticalOverflow", current));

    /// <summary>A gradient that is switched off comes back when it is switched on again.</summary>
    private void ApplyGradient(Label label, UiSettings settings)
    {
        // Without this, the fallback of false below would remove the gradient whenever some other
        // text setting is applied.
        if (!settings.HasAny("EnableVertexGradient"))
            return;

        var look = label.Look ?? new TextLook();
        // Must come before the look is replaced. Switching off stores the gradient and sets null;
        // on the next call the look has none, so the stored one survives and can be put back. A
        // label that has had no gradient gets none by switching it on.
        hiddenGradient = look.Gradient ?? hiddenGradient;
        label.Look = look with { Gradient = settings.Flag("EnableVertexGradient", false) ? hiddenGradient : null };
    }

    /// <summary>
    /// The settings for playback apply even when the new address is refused or unchanged.
    /// </summary>
    private void ApplyVideo(UiSettings settings)
    {
        if (GetComponent<VideoPlayer>() is not { } player)
            return;

        var url = settings.Text("VideoURL", "VideoURLGenerator", player.Url) ?? "";
        // An address that is the same is not assigned again, and one that MayLoad turns down
        // leaves the present video in place.
        if (url != player.Url && URLLoader.MayLoad(url))
            player.Url = url;
        player.IsLooping = settings.Flag("LoopVideo", player.IsLooping);
        player.PlaybackSpeed = settings.Number("PlaybackSpeed", player.PlaybackSpeed);
        player.Time = settings.Choice("VideoUpdateMode", player.Time);
        // Without "StartFrame" this writes the player's present frame back to it.
        player.Frame = settings.Whole("StartFrame", player.Frame);
    }

    private void ApplyLayoutElement(UiSettings settings)
    {
        if (GetComponent<LayoutElement>() is not { } element)
            return;

        element.IgnoresLayout = settings.Flag("IgnoreLayout", element.IgnoresLayout);
        // Sizes that come together with "IgnoreLayout" are dropped, not stored for later; they
        // have to be sent again once the element takes part in the layout.
        if (element.IgnoresLayout)
            return;

        element.MinWidth = settings.Number("MinWidth", element.MinWidth);
        element.MinHeight = settings.Number("MinHeight", element.MinHeight);
        element.PreferredWidth = settings.Number("PreferredWidth", element.PreferredWidth);
        element.PreferredHeight = settings.Number("PreferredHeight", element.PreferredHeight);
        element.FlexibleWidth = settings.Number("FlexibleWidth", element.FlexibleWidth);
        element.FlexibleHeight = settings.Number("FlexibleHeight", element.FlexibleHeight);
    }

    /// <summary>The settings that only a grid has count together with at least one of the others.</summary>
    private void ApplyLayoutGroup(UiSettings settings)
    {
        if (
            GetComponent<LayoutGroup>() is not { } group
            || !settings.HasAny(
                "ExpandWidth",
                "ExpandHeight",
                "Spacing",
                "LayoutChildAlignment",
                "LeftPadding",
                "RightPadding",
                "TopPadding",
                "BottomPadding"
            )
        )
            return;

        // Alignment and padding below are common to all groups; spacing depends on the kind, and a
        // group of another kind gets just the common part.
        if (group is LinearGroup line)
        {
            line.ExpandsWidth = settings.Flag("ExpandWidth", line.ExpandsWidth);
            line.ExpandsHeight = settings.Flag("ExpandHeight", line.ExpandsHeight);
            line.Spacing = settings.Number("Spacing", line.Spacing);
        }
        else if (group is GridGroup grid)
        {
            grid.Constraint = settings.Choice("Constraint", grid.Constraint);
            // A grid has a gap for each axis. Plain "Spacing" gets a grid past the check above but
            // does not change its gaps.
            grid.Spacing = settings.Pair("SpacingX", "SpacingY", grid.Spacing);
            grid.CellSize = settings.Pair("CellSizeX", "CellSizeY", grid.CellSize);
        }

        group.ChildAlignment = settings.Choice("LayoutChildAlignment", group.ChildAlignment);
        group.Padding = new Padding(
            settings.Whole("LeftPadding", group.Padding.Left),
            settings.Whole("RightPadding", group.Padding.Right),
            settings.Whole("TopPadding", group.Padding.Top),
            settings.Whole("BottomPadding", group.Padding.Bottom)
        );
    }

    private void ApplyAspectRatio(UiSettings settings)
    {
        // The component is left untouched, whether enabled or not, unless the setting is there.
        if (!settings.HasAny("MaintainImageAspectRatio"))
            return;

        var element = GetComponent<ImageAspectRatioLayoutElement>();
        // The component is added when first needed. Switching off disables it rather than removing
        // it, so a later call finds it and enables it again; switching off where there is none
        // adds nothing.
        if (settings.Flag("MaintainImageAspectRatio", element is { IsEnabled: true }))
            (element ?? SceneObject.AddComponent<ImageAspectRatioLayoutElement>()).IsEnabled = true;
        else if (element is not null)
            element.IsEnabled = false;
    }

    /// <summary>
    /// Does not add a scroll view where there is none, and a setting that is missing falls back to
    /// what the view has now.
    /// </summary>
    private void ApplyScrollView(UiSettings settings)
    {
        if (GetComponent<ScrollView>() is not { } view)
            return;

        view.Horizontal = settings.Flag("ScrollHorizontal", view.Horizontal);
        view.Vertical = settings.Flag("ScrollVertical", view.Vertical);
        view.Movement = settings.Choice("MovementType", view.Movement);
        view.Elasticity = settings.Number("Elasticity", view.Elasticity);
        view.Inertia = settings.Flag("Inertia", view.Inertia);
        view.DecelerationRate = settings.Number("DecelerationRate", view.DecelerationRate);
        view.ScrollSensitivity = settings.Number("ScrollSensitivity", view.ScrollSensitivity);
        view.HorizontalScrollbarVisibility = settings.Choice("HorizontalScrollbarVisibility", view.HorizontalScrollbarVisibility);
        view.VerticalScrollbarVisibility = settings.Choice("VerticalScrollbarVisibility", view.VerticalScrollbarVisibility);
    }

    private void ApplyEffects(UiSettings settings)
    {
        // An Outline is a Shadow too, so this list holds both kinds and they have to be told apart
        // below; otherwise the settings for the shadow could restyle an outline. Where there are
        // several of a kind, the last one is changed.
        var effects = SceneObject.GetComponents<Shadow>().ToArray();
        ApplyEffect<Outline>(settings, "Outline", effects.OfType<Outline>().LastOrDefault());
        ApplyEffect<Shadow>(settings, "Shadow", effects.LastOrDefault(effect => effect is not Outline));
    }

    /// <summary>A colour is enough to add the effect where there is none.</summary>
    private void ApplyEffect<T>(UiSettings settings, string name, Shadow? effect)
        where T : Shadow, new()
    {
        // The name is the prefix of the keys: "Outline" reads "OutlineColor", "OutlineDistanceX"
        // and so on. A distance without a colour changes an existing effect but does not create
        // one.
        if (effect is null && settings.HasAny($"{name}Color"))
            effect = SceneObject.AddComponent<T>();
        if (effect is null)
            return;

        effect.Color = settings.Color($"{name}Color", effect.Color);
        effect.Distance = settings.Pair($"{name}DistanceX", $"{name}DistanceY", effect.Distance);
        effect.UsesGraphicAlpha = settings.Flag($"{name}UseGraphicAlpha", effect.UsesGraphicAlpha);
    }

    private void ApplyTransform(UiSettings settings)
    {
        var scale = Transform.LocalScale;
        // The settings cover two axes; the depth scale is carried over.
        Transform.LocalScale = new Vector3(settings.Pair("scaleX", "scaleY", new Vector2(scale.X, scale.Y)), scale.Z);
        // "rotation" takes precedence: the settings for single axes are not read when it is
        // present.
        if (settings.HasAny("rotation"))
        {
            Transform.LocalEulerAngles = new Vector3(1f, 1f, settings.Number("rotation", 0f));
        }
        else if (settings.HasAny("rotationX", "rotationY", "rotationZ"))
        {
            // Axes that are not named keep their present angle, so "rotationZ" alone leaves X and
            // Y as they are.
            var angles = Transform.LocalEulerAngles;
            Transform.LocalEulerAngles = new Vector3(
                settings.Pair("rotationX", "rotationY", new Vector2(angles.X, angles.Y)),
                settings.Number("rotationZ", angles.Z)
            );
        }

        // Pivot and anchors belong to the rectangle of a UI object; scale and rotation above apply
        // to other objects as well.
        if (!SceneObject.IsUi)
            return;

        var rect = SceneObject.Rect;
        rect.Pivot = settings.Pair("pivotX", "pivotY", rect.Pivot);
        rect.AnchorMin = settings.Pair("anchorMinX", "anchorMinY", rect.AnchorMin);
        rect.AnchorMax = settings.Pair("anchorMaxX", "anchorMaxY", rect.AnchorMax);
    }
}
