using Engine.UI;

namespace PDLX.FlyingCoins;

/// <summary>Marks a place on the screen where coins start or land.</summary>
public abstract class FlyingCoinAnchor : Component
{
    /// <summary>The middle of the object, in window pixels.</summary>
    public Vector3 Position =>
        Transform is RectTransform rect ? rect.TransformPoint(new Vector3(rect.Rect.Center, 0f)) : Transform.Position;
}
