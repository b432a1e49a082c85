/*
 * Flies a developer's camera through the running scene by on-screen controls. SetCamera
 * instantiates the template or destroys the instance it finds; OnCreated then takes over another
 * camera's pose and fills the controls. Their callbacks set a direction, a speed or an angle, and
 * Update turns direction and speed into movement. Slider and text box edit the same angle, that of
 * the chosen axis, and each passes its change to the other.
 */
using System.Globalization;
using Engine.Platform;
using Engine.Rendering;
using Engine.UI.Controls;
using Lattix.Util.Device;

namespace PDLX.Gameplay.Cameras;

/// <summary>A developer camera that flies through any scene, with direction pads, a speed and one angle at a time.</summary>
public sealed class FreeCamera : Component
{
    /// <summary>The address of its template.</summary>
    public const string Template = "FreeCamera";

    private const float DefaultSpeed = 10f;

    /// <summary>A camera that looks straight up has no heading.</summary>
    private const float SteepestPitch = 89.99f;

    /// <summary>
    /// Null until MoveSpeed is first used, so the file is read at most once for each instance.
    /// </summary>
    private float? moveSpeed;
    private Vector3 direction;
    /// <summary>
    /// Index into the Euler angles: 0 is pitch, 1 heading, 2 roll. Constrain picks its period by
    /// it.
    /// </summary>
    private int axis;

    public List<SceneObject> UiToHide { get; set; } = [];

    public required TextInput SpeedInput { get; set; }

    public required Slider AngleSlider { get; set; }

    public required TextInput AngleInput { get; set; }

    /// <summary>The transform that flies.</summary>
    public required Transform Camera { get; set; }

    /// <summary>Metres per second, stored on the device.</summary>
    public float MoveSpeed
    {
        get => moveSpeed ??= ReadSpeed();
        set
        {
            moveSpeed = value;
            WriteSpeed(value);
        }
    }

    private static string SpeedFile => Path.Combine(ApplicationUtils.PersistentDataPath, "FreeCamera");

    private float Angle
    {
        // Brings angles above the slider's range back into it: 350 reads as -10.
        get => Constrain(Camera.EulerAngles[axis]);
        set
        {
            var angles = Camera.EulerAngles;
            angles[axis] = value;
            Camera.EulerAngles = angles;
        }
    }

    public static bool HasCamera() => Find() is not null;

    /// <summary>Adds the free camera to the scene or removes it. There is at most one.</summary>
    public static void SetCamera(bool turnOn)
    {
        var camera = Find();
        if (!turnOn)
            camera?.SelfDestruct();
        else if (camera is null)
            World.Current.Content.InstantiateAsync(Template);
    }

    public void SelfDestruct() => SceneObject.Destroy();

    // The controls. A direction is -1, 0 or 1.

    public void XDirectionChange(int value) => direction.X = value;

    public void YDirectionChange(int value) => direction.Y = value;

    public void ZDirectionChange(int value) => direction.Z = value;

    public void SpeedInputChange(string text)
    {
        if (TryParse(text, out var speed))
            MoveSpeed = speed;
    }

    public void XRotationChange(bool isChosen) => ChooseAxis(isChosen, 0, SteepestPitch);

    public void YRotationChange(bool isChosen) => ChooseAxis(isChosen, 1, 180f);

    public void ZRotationChange(bool isChosen) => ChooseAxis(isChosen, 2, 180f);

    public void AngleSliderChange(float value)
    {
        Angle = Constrain(value);
        AngleInput.SetSilently(Write(Constrain(value)));
    }

    public void AngleInputChange(string text)
    {
        if (!TryParse(text, out var value))
            return;

        // With the heading chosen, 270 becomes -90 on the camera and the slider, while the text
        // box keeps what was typed.
        Angle = Constrain(value);
        AngleSlider.SetSilently(Constrain(value));
    }

    public void ToggleUI(bool turnOn)
    {
        foreach (var part in UiToHide)
            part.IsActive = turnOn;
    }

    protected override void OnCreated()
    {
        // Starts from the first other camera found; without the filter it could find and copy
        // itself. When there is no other, the template's pose stays.
        if (World.Scenes.FindAll<Camera>().FirstOrDefault(camera => camera.Transform != Camera) is { Transform: var view })
            Camera.SetPositionAndRotation(view.Position, view.Rotation);
        SpeedInput.Text = MoveSpeed.ToString(CultureInfo.InvariantCulture);
        // Comes after the pose is copied, because it shows the current pitch in both angle
        // controls.
        XRotationChange(true);
    }

    /// <summary>
    /// The direction is relative to the view. At speed 10, a frame of 0.02 seconds moves 0.2 along
    /// each pressed axis.
    /// </summary>
    protected override void Update() => Camera.Position += Camera.TransformDirection(direction * (MoveSpeed * Clock.DeltaTime));

    private static FreeCamera? Find() => World.Current.Scenes.Find<FreeCamera>();

    private static string Write(float angle) => angle.ToString("0.0000", CultureInfo.InvariantCulture);

    /// <summary>
    /// NaN and infinity can parse as floats but would spoil the camera's position or angles, so
    /// they count as invalid.
    /// </summary>
    private static bool TryParse(string text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);

    private static float ReadSpeed()
    {
        try
        {
            return File.Exists(SpeedFile) && TryParse(File.ReadAllText(SpeedFile), out var speed) ? speed : DefaultSpeed;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Ex(failure);
            return DefaultSpeed;
        }
    }

    private static void WriteSpeed(float speed)
    {
        // A failed write loses only the stored value: the setter has already changed the field, so
        // the speed holds for this instance.
        try
        {
            AtomicFile.WriteText(SpeedFile, speed.ToString(CultureInfo.InvariantCulture));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Ex(failure);
        }
    }

    private void ChooseAxis(bool isChosen, int chosen, float limit)
    {
        // The axis that replaces this one is selected by a call of its own.
        if (!isChosen)
            return;

        // Comes first because Angle reads and constrains by this axis. The range is set before the
        // value so that the slider can show it.
        axis = chosen;
        (AngleSlider.MinValue, AngleSlider.MaxValue) = (-limit, limit);
        AngleSlider.SetSilently(Angle);
        AngleInput.SetSilently(Write(Angle));
    }

    /// <summary>Between -180 and 180 degrees; a pitch between -90 and 90.</summary>
    private float Constrain(float angle) => axis == 0 ? MathF.IEEERemainder(angle, 180f) : MathF.IEEERemainder(angle, 360f);
}
