/*
 * Paints one graphic into a draw list and keeps the result in a PaintedQuads for replay. Record
 * prepares the painter, lets the graphic paint and takes the list; AddShadows then rebuilds the
 * quads once per active shadow. List and painter are reused, so one recording must end before the
 * next begins.
 */
using Engine.Drawing;
using Engine.Rendering.Materials;

namespace Engine.UI.Graphics;

/// <summary>Lets graphics paint, one at a time, and keeps what they painted with their effects.</summary>
internal sealed class QuadRecorder
{
    private readonly DrawList list = new();
    private Painter? painter;

    public void Record(Graphic graphic, IAtlas atlas, in Matrix3x2 toPixels, float canvasScale, Color tint, PaintedQuads into)
    {
        if (painter?.Atlas != atlas)
            painter = new Painter(list, atlas);

        var material = FindMaterial(graphic);
        var brightness = material.GetFloat(UiMaterials.ColorMultiplier);
        list.Clear();
        painter.Reset();
        (painter.CanvasScale, painter.Transform) = (canvasScale, toPixels);
        // Alpha is left out: brightness 2 turns a tint of (0.4, 0.4, 0.4, 0.5) into (0.8, 0.8,
        // 0.8, 0.5).
        painter.Tint = new Color(tint.R * brightness, tint.G * brightness, tint.B * brightness, tint.A);
        painter.SetEffect(material.GetFloat(UiMaterials.GrayscaleStrength), graphic.Glow);
        try
        {
            graphic.Paint(painter);
        }
        catch (Exception failure)
        {
            // Whatever the graphic added before it threw is still taken below.
            EngineLog.Exception(failure, graphic);
        }

        into.TakeFrom(list);
        AddShadows(graphic, toPixels, tint.A, into);
    }

    private static Material FindMaterial(Graphic graphic)
    {
        var material = graphic.Material ?? UiMaterials.Default;
        foreach (var component in graphic.SceneObject.ComponentList)
        {
            // Modifiers chain in component order, each getting the material the last one returned.
            if (component is IMaterialModifier modifier && component.IsActiveAndEnabled)
                material = modifier.GetModifiedMaterial(material);
        }

        return material;
    }

    /// <summary>Adds the effects' copies; each effect also copies those of the effects before it.</summary>
    private void AddShadows(Graphic graphic, in Matrix3x2 toPixels, float alpha, PaintedQuads quads)
    {
        foreach (var component in graphic.SceneObject.ComponentList)
        {
            if (component is not Shadow shadow || !shadow.IsActiveAndEnabled)
                continue;

            // The quads hold their own copy, so the list can be refilled from them. Copies go in
            // first to lie behind: one quad with an Outline becomes 4 + 1 = 5, and a Shadow after
            // that makes 10.
            list.Clear();
            for (var copy = 0; copy < shadow.Copies; copy++)
                quads.AddShadowTo(
                    painter!,
                    Vector2.TransformNormal(shadow.OffsetOf(copy), toPixels),
                    shadow.Color,
                    alpha,
                    shadow.UsesGraphicAlpha
                );
            quads.AddTo(painter!);
            quads.TakeFrom(list);
        }
    }
}
