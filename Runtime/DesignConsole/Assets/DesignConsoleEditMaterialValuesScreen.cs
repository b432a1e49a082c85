/*
 * Draws a material editor afresh on each GUI pass: the inherited member list, one button per
 * texture slot, the listed shader properties, a form for a property that is not listed, and the
 * shader's passes. The rows come from the list that ListedShaderProperties keeps per shader, so
 * clearing or adding here also shows for other materials with that shader. MaterialProperty
 * converts between the material's values and the text in the fields.
 */
using Engine.Rendering.Materials;
using Lattix.DesignConsole.Controls;
using Lattix.DesignConsole.Inspection;

namespace Lattix.DesignConsole.Assets;

/// <summary>Edits a material's members, textures and shader properties, and lists its passes.</summary>
public sealed class DesignConsoleEditMaterialValuesScreen(Material? material, string title, IEnumerable<string>? hiddenNames = null)
    : DesignConsoleEditEngineObjectScreen(material, title, hiddenNames)
{
    /// <summary>
    /// An index into these names doubles as a PropertyType value, because GetNames sorts by value
    /// and the enum counts from 0 without gaps: "Color" stands at index 1, and Color is 1.
    /// </summary>
    private static readonly string[] TypeNames = Enum.GetNames<PropertyType>();

    private readonly Material? material = material;
    private MaterialProperty other = new("", PropertyType.None);

    public override void OnGUI(IDesignConsoleDisplayer displayer)
    {
        base.OnGUI(displayer);
        // Everything below dereferences the material, so without a live one the pass ends after
        // the inherited part.
        if (!material.IsAlive())
            return;

        ShowTextures(displayer, material);
        var listed = ListedShaderProperties.Of(material.Shader);
        ShowProperties(material, listed);
        ShowOtherProperty(material, listed);

        DesignConsoleTextControl.DisplayOnce("Passes");
        foreach (var (index, pass) in material.Shader.Passes.Index())
            DesignConsoleTextControl.DisplayOnce($"{index}:{pass}");
    }

    private static void ShowTextures(IDesignConsoleDisplayer displayer, Material material)
    {
        DesignConsoleTextControl.DisplayOnce("Textures");
        foreach (var slot in material.TextureProperties)
        {
            var texture = material.GetTexture(slot.Id).OrNone();
            // The callback captures this iteration's slot, so a texture picked later lands in the
            // slot whose button was clicked.
            if (DesignConsoleButtonControl.DisplayOnce($"{slot.Name}={texture?.Name}"))
                displayer.PushScreen(new DesignConsoleEditTextureScreen(slot.Name, texture, picked => material.Set(slot.Id, picked)));
        }
    }

    private static void ShowProperties(Material edited, List<MaterialProperty> listed)
    {
        DesignConsoleTextControl.DisplayOnce("Properties");
        // This empties the shared list, not the material: its values stay, and the loop below
        // draws no rows from this pass on.
        if (DesignConsoleButtonControl.DisplayOnce("Clear Properties"))
            listed.Clear();
        foreach (var property in listed)
            ShowProperty(edited, property);
    }

    private void ShowOtherProperty(Material edited, List<MaterialProperty> listed)
    {
        var name = DesignConsoleTextFieldControl.DisplayOnce("Other Property", other.Name);
        var type = DesignConsoleSelectionGridControl.DisplayOnce("Type", (int)other.Type, TypeNames, width: 4);
        // Rebuilt before the row is drawn, so a new name or type already decides what ShowProperty
        // reads in this pass.
        other = new MaterialProperty(name, (PropertyType)type);
        ShowProperty(edited, other);
        if (!DesignConsoleButtonControl.DisplayOnce("Add Property"))
            return;

        // The record is immutable, so the list can keep this instance while the form starts over
        // with a new one.
        listed.Add(other);
        other = new MaterialProperty("", PropertyType.None);
    }

    private static void ShowProperty(Material edited, MaterialProperty property)
    {
        var shown = property.Read(edited);
        if (!property.IsWritable)
        {
            DesignConsoleTextControl.DisplayOnce(property.Name, shown);
            return;
        }

        var typed = DesignConsoleTextFieldControl.DisplayOnce(property.Name, shown);
        // Comparing with the text read in this pass keeps passes without an edit from parsing and
        // setting the value again.
        if (typed != shown)
            property.Write(edited, typed);
    }
}
