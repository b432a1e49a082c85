/*
 * Checks that copying a scene object carries over its renderer's materials and values, and that
 * later changes to the copy do not reach back to the original.
 */
using Engine.Rendering;
using Engine.Rendering.Materials;

namespace Tests.Engine.Rendering;

public class MeshRendererTests
{
    [Fact]
    public void A_copy_looks_like_its_original_until_one_of_them_changes()
    {
        var paint = new Material(new Shader("Paint", "uniform float _Gloss; // 0.2"));
        var original = new SceneObject("Tree").AddComponent(new MeshRenderer { Materials = [paint, paint] });
        original.Values.Set("_Gloss", 0.7f);

        var copy = original.SceneObject.Copy().GetComponent<MeshRenderer>()!;
        Assert.Equal([paint, paint], copy.Materials);
        Assert.True(copy.Values.TryGet("_Gloss", out Vector4 gloss) && gloss.X == 0.7f);

        // Gives the copy a material of its own in slot 1; the original must still list the shared
        // paint in both slots.
        copy.OwnMaterial(1).Set("_Gloss", 1f);
        copy.Values.Clear();
        Assert.True(original.HasValues);
        Assert.Equal([paint, paint], original.Materials);
    }
}
