using Engine.Rendering.Materials;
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
        var banner = new SceneObject("Cloth", stand) { IsActive = false }.AddComponent<Banner>();
        var console = ConsoleDriver.Show(test, new DesignConsoleBrowseRootGameObjects());

        console.Press("Search").Type("Filter", "bANNER");
        Assert.Equal(["Cloth", "Back", "Dismiss"], console.Buttons);

        console.Press("Cloth", "active", "edit", "Banner");
        Assert.Equal((true, false), (banner.SceneObject.IsActive, banner.IsEnabled));

        console.Push(new DesignConsoleEditComponentScreen(banner));
        stand.Destroy();
        test.AdvanceFrames(2);
        Assert.True(console.Shows("The object you were editing has been destroyed."));
        Assert.True(console.Press("Back").Shows("The game object you were editing has been destroyed."));
        Assert.True(console.Press("Back").Shows("You've left the scene"));
        Assert.DoesNotContain("Stand", console.Press("Back", "Back").Buttons);
    }

    [Fact]
    public void A_material_takes_new_values_and_a_picked_texture()
    {
        using var test = new TestWorld();
        var material = new Material(new Shader("Cloth", "uniform float _Wave; // 2\nuniform sampler2D _MainTex;\n"));
        var stripes = new PaintedTexture("Banner stripes", new TexturePixels(1, 1, new byte[4]));
        var banner = test.Scene.Create("Banner").AddComponent(new Banner { Material = material });
        var console = ConsoleDriver.Show(test, new DesignConsoleEditComponentScreen(banner));

        console.Press("Material : Cloth", "View/Edit Material Values").Type("_Wave", "0.5");
        console.Press("_MainTex=", "Pick New Texture").Type("Filter", "BANNER S").Press("Choose Banner stripes", "Back");

        Assert.Equal(0.5f, material.GetFloat("_Wave"));
        Assert.Same(stripes, material.MainTexture);
        Assert.Contains("_MainTex=Banner stripes", console.Buttons);
    }

    private sealed class Banner : Component
    {
        public Material? Material { get; set; }
    }
}
