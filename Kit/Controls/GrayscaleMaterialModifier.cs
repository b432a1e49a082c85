/*
 * Gives the graphic its own copy of the material, so that others sharing the material keep their
 * colours. A change of strength, enabling or disabling marks the graphic dirty, so that it asks
 * GetModifiedMaterial again; while disabled, the material passes through unchanged.
 */
using Engine.Rendering.Materials;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>Drains the colour from the graphic on its object, for what is locked or not owned.</summary>
public sealed class GrayscaleMaterialModifier : Component, IMaterialModifier
{
    private Material? original;
    private Material? modified;

    /// <summary>0 keeps the colours, 1 is fully grey.</summary>
    public float GrayscaleStrengthValue
    {
        get;
        set
        {
            if (field.IsCloseTo(value))
                return;

            field = Math.Clamp(value, 0f, 1f);
            Repaint();
        }
    }

    public Material GetModifiedMaterial(Material material)
    {
        if (!IsActiveAndEnabled)
            return material;

        // The copy is reused until another material or shader comes in; a new strength only
        // updates it.
        if (modified is null || original != material || modified.Shader != material.Shader)
            (original, modified) = (material, new Material(material));
        return modified.Set(UiMaterials.GrayscaleStrength, GrayscaleStrengthValue);
    }

    protected override void OnEnabled() => Repaint();

    protected override void OnDisabled()
    {
        modified = null;
        Repaint();
    }

    private void Repaint()
    {
        if (IsAttached)
            GetComponent<Graphic>()?.MarkDirty();
    }
}
