/*
 * Walks the console's scene browser, component editor and material editor through button presses
 * and checks both the engine objects and what the screens show. Screens stack up, so "Back"
 * returns to one opened earlier, which must reflect what has happened since. The Banner component
 * offers a sprite and a material as the things to edit.
 */
using Engine.Drawing;
using Engine.Rendering.Materials;
using Lattix.DesignConsole.Assets;
using Lattix.DesignConsole.SceneBrowser;
using Tests.Play.DesignConsole;

namespace Tests.Runtime.DesignConsole;

public sealed class SceneBrowserTests
{
    [Fact]
    public void Objects_are_found_by_component_switched_and_reported_once_destroyed()
    {
        using var test = new TestWorld();
        var stand = test.Scene.Create("Stand");
        // Inactive from the start, so the search must also cover objects that are switched off.
        var banner = new SceneObject("Cloth", stand) { IsActive = false }.AddComponent<Banner>();
        var console = ConsoleDriver.Show(test, new DesignConsoleBrowseRootGameObjects());

        console.Press("Search").Type("Filter", "bANNER");
        // The filter "bANNER" matches the component's type, in any case, and lists the object that
        // carries it by its own name.
        Assert.Equal(["Cloth", "Back", "Dismiss"], console.Buttons);

        // Pressing "active" turns the object on, and pressing "Banner" on the edit screen turns
        // the component off.
        console.Press("Cloth", "active", "edit", "Banner");
        Assert.Equal((true, false), (banner.SceneObject.IsActive, banner.IsEnabled));

        console.Push(new DesignConsoleEditComponentScreen(banner));
        // Destroying the parent takes the banner along, and every open screen now refers to
        // something gone.
        stand.Destroy();
        test.AdvanceFrames(2);
        Assert.True(console.Shows("The object you were editing has been destroyed."));
        // Going back passes through the screens from component to object to scene, and each
        // reports its own loss.
        Assert.True(console.Press("Back").Shows("The game object you were editing has been destroyed."));
        Assert.True(console.Press("Back").Shows("You've left the scene"));
        Assert.DoesNotContain("Stand", console.Press("Back", "Back").Buttons);
    }

    [Fact]
    public void A_material_takes_new_values_and_a_picked_texture()
    {
        using var test = new TestWorld();
        var material = new Material(new Shader("Cloth", "uniform float _Wave; // 2\nuniform sampler2D _MainTex;\n"));
        // No material uses this texture yet, so the picker has to find it by itself.
        var stripes = new PaintedTexture("Banner stripes", new TexturePixels(1, 1, new byte[4]));
        var banner = test.Scene.Create("Banner").AddComponent(new Banner { Material = material });
        var console = ConsoleDriver.Show(test, new DesignConsoleEditComponentScreen(banner));

        console.Press("Material : Cloth", "View/Edit Material Values").Type("_Wave", "0.5");
        console.Press("_MainTex=", "Pick New Texture").Type("Filter", "BANNER S").Press("Choose Banner stripes", "Back");

        Assert.Equal(0.5f, material.GetFloat("_Wave"));
        // Setting _MainTex by its shader name also changes what MainTexture returns.
        Assert.Same(stripes, material.MainTexture);
        Assert.Contains("_MainTex=Banner stripes", console.Buttons);
    }

    [Fact]
    public void A_standard_shader_lists_its_fixed_properties_until_they_are_cleared()
    {
        using var test = new TestWorld();
        // The source is empty, so _Mode cannot come from reading uniforms.
        var material = new Material(new Shader("Standard", ""));
        var console = ConsoleDriver.Show(test, new DesignConsoleEditMaterialValuesScreen(material, "Edit")).Type("_Mode", "3");
        Assert.Equal(3, material.GetInt("_Mode"));

        console.Press("Clear Properties").Type("Other Property", "_Wave").Press("Float", "Add Property");
        // A new screen on a copy of the material already shows the changed list, so that list does
        // not live in the first screen.
        console.Push(new DesignConsoleEditMaterialValuesScreen(new Material(material), "Edit"));

        Assert.Equal((false, true), (console.Shows("_Mode"), console.Shows("_Wave")));
    }

    [Fact]
    public void A_sprite_is_inspected_and_set_to_null()
    {
        using var test = new TestWorld();
        var banner = test.Scene.Create("Banner").AddComponent(new Banner { Logo = new Logo() });
        var console = ConsoleDriver.Show(test, new DesignConsoleEditComponentScreen(banner));

        Assert.True(console.Press("Logo : Flame", "View/Edit Sprite Values").Shows("Name=Flame"));
        // After each "Back" the previous screen is shown again, and its button must name the
        // sprite's current state.
        console.Press("Back", "Pick New Sprite", "Set to null", "Back");

        Assert.Null(banner.Logo);
        Assert.Contains("Logo : (null)", console.Buttons);
    }

    private sealed class Logo() : Sprite("Flame", new Vector2(200f, 100f));

    private sealed class Banner : Component
    {
        public Sprite? Logo { get; set; }

        public Material? Material { get; set; }
    }
}
