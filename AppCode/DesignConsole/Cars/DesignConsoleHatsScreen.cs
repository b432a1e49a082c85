/*
 * Lists the hat templates found in the resources and puts a copy of the chosen one on top of the
 * car model. Hats are recognised only by the name prefix that SpawnHat gives them and RemoveHat
 * looks for, so both must use the same one.
 */
using Engine.Rendering;

namespace PDLX.DesignConsole.Cars;

/// <summary>Puts a hat on the car in the main menu.</summary>
public sealed class DesignConsoleHatsScreen() : GarageCarScreen("Hats")
{
    public const string HatsResourcePath = "Hats3D";

    private const string HatPrefix = "Hat_";

    protected override void Build(SceneObject car)
    {
        AddButton("Remove Hat", () => RemoveHat(car));
        AddSpace();

        var hats = World.Current.Resources.LoadAll<SceneObject>(HatsResourcePath);
        AddText(hats.Count == 0 ? $"No hats found in Resources/{HatsResourcePath}" : $"<b>Available Hats ({hats.Count}):</b>");
        foreach (var hat in hats)
            AddButton(hat.Name, () => SpawnHat(car, hat));
    }

    private static void SpawnHat(SceneObject car, SceneObject template)
    {
        // The buttons hold on to the car they were built for, which may have been destroyed since.
        if (!car.IsAlive())
            return;

        // The old hat must go before the measuring, or its meshes would count towards the car's
        // height and the new hat would sit on top of it.
        RemoveHat(car);
        var bounds = car.GetComponentsInChildren<MeshRenderer>().Aggregate(Bounds.Empty, static (all, piece) => all.With(piece.Bounds));
        // Without any mesh to measure, a box around the car's position is used instead.
        if (bounds.IsEmpty)
            bounds = Bounds.FromCenter(car.Transform.Position, Vector3.One);

        var hat = template.Copy(car);
        hat.Name = HatPrefix + template.Name;
        hat.Transform.SetPositionAndRotation(bounds.Center with { Y = bounds.Max.Y }, Quaternion.Identity);
    }

    private static void RemoveHat(SceneObject car)
    {
        // Destroying a hat changes the list of children, so the matches are copied first.
        foreach (var hat in car.Children.Where(static child => child.Name.StartsWith(HatPrefix, StringComparison.Ordinal)).ToArray())
            hat.DestroyNow();
    }
}
