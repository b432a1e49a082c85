/*
 * Copies the source's pose to the destination, reflected at the centre's X, each time
 * MirrorTransform is called; it does nothing until all three transforms are set.
 */
namespace PDLX.Shared;

/// <summary>Places one object as the mirror image of another, left for right.</summary>
public sealed class TransformMirror : Component
{
    public Transform? SourceTransform { get; set; }

    public Transform? DestinationTransform { get; set; }

    public Transform? MirrorCenter { get; set; }

    [MemberNotNullWhen(true, nameof(SourceTransform), nameof(DestinationTransform), nameof(MirrorCenter))]
    public bool CanMirror => SourceTransform is not null && DestinationTransform is not null && MirrorCenter is not null;

    public void MirrorTransform()
    {
        if (!CanMirror)
            return;

        var place = SourceTransform.LocalPosition;
        // With the centre at 2, a source at 5 lands at -1.
        DestinationTransform.LocalPosition = place with { X = (2f * MirrorCenter.LocalPosition.X) - place.X };
        // Reflecting X keeps the pitch and reverses yaw and roll.
        DestinationTransform.EulerAngles = SourceTransform.EulerAngles * new Vector3(1f, -1f, -1f);
    }
}
