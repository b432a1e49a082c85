using Engine.Rendering;
using Engine.UI;
using Lattix.Util.Maths;

namespace Lattix.Util.Objects;

/// <summary>Compares, copies and replaces places in the world.</summary>
public static class TransformExtensions
{
    public static Vector3 GetRelativePosition(this Transform t, Transform relative) => t.Position - relative.Position;

    public static void SetRelativePosition(this Transform t, Transform relative, Vector3 position) =>
        t.Position = position + relative.Position;

    public static bool IsInCameraFrustum(this Transform t, Camera camera) => VectorUtilities.IsInCameraFrustum(t.Position, camera);

    /// <summary>From 0 to 1 inside the camera's picture, beginning in its lower left corner.</summary>
    public static Vector2 NormalizedPointOnScreen(this Transform t, Camera camera)
    {
        var point = camera.WorldToViewport(t.Position);
        return new Vector2(point.X, point.Y);
    }

    /// <inheritdoc cref="VectorUtilities.IsInFrustum"/>
    public static bool IsInFrustum(
        this Transform t,
        Vector3 frustumPosition,
        Quaternion frustumRotation,
        Vector3 frustumScale,
        float fov,
        float aspectRatio,
        float nearPlane,
        float farPlane
    ) => VectorUtilities.IsInFrustum(t.Position, frustumPosition, frustumRotation, frustumScale, fov, aspectRatio, nearPlane, farPlane);

    /// <inheritdoc cref="VectorUtilities.IsInFrustum"/>
    public static bool IsInFrustum(
        this Transform t,
        Transform frustumTransform,
        float fov,
        float aspectRatio,
        float nearPlane,
        float farPlane
    ) =>
        t.IsInFrustum(
            frustumTransform.Position,
            frustumTransform.Rotation,
            frustumTransform.LocalScale,
            fov,
            aspectRatio,
            nearPlane,
            farPlane
        );

    /// <summary>Takes over place and rotation in the world, and the scale as it is set.</summary>
    public static void CopyFrom(this Transform t, Transform other)
    {
        t.LocalScale = other.LocalScale;
        t.SetPositionAndRotation(other.Position, other.Rotation);
    }

    /// <summary>Puts an object where another one is, also among its siblings.</summary>
    public static void Replace(this Transform t, Transform other, bool destroyOther)
    {
        t.SceneObject.SetParent(other.SceneObject.Parent, keepWorldPlacement: false);
        t.CopyFrom(other);
        t.SceneObject.SiblingIndex = other.SceneObject.SiblingIndex;
        if (destroyOther)
            other.SceneObject.Destroy();
    }

    /// <summary>Makes the enclosing masks recompute their clipping of a rectangle.</summary>
    public static void FixInClippingArea(this RectTransform? t) => t?.MarkLayoutDirty();

    /// <summary>Lays one rectangle over another one of any parent, in the same size.</summary>
    public static void CopyRectTransform(this RectTransform? copyTo, RectTransform? copyFrom, bool applyScaling)
    {
        if (copyTo is null || copyFrom is null)
        {
            Log.D($"copyTo: {copyTo?.SceneObject.Name}copyFrom: {copyFrom?.SceneObject.Name}", logToCrashReport: true);
            return;
        }

        var parent = copyTo.SceneObject.Parent;
        copyTo.SceneObject.SetParent(copyFrom.SceneObject.Parent);
        copyTo.Position = copyFrom.Position;
        copyTo.AnchoredPosition = copyFrom.AnchoredPosition;
        copyTo.SizeDelta = copyFrom.SizeDelta;
        copyTo.Rotation = copyFrom.Rotation;
        copyTo.SceneObject.SetParent(parent);
        copyTo.SizeDelta -= copyTo.Size - copyFrom.Size;
        copyTo.Position = copyFrom.Position;
        if (applyScaling)
            copyTo.LocalScale = copyFrom.LocalScale;
    }
}
