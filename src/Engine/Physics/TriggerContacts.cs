namespace Shoalkin.Engine;

/// <summary>
/// Tells triggers what came into touch with them and what left, by where things are now and not by how they got there.
/// Only what came, moved or changed since the last time is looked at.
/// </summary>
internal static class TriggerContacts
{
    private static readonly List<Collider> moved = [];
    private static readonly List<Collider> near = [];

    public static void Update()
    {
        ColliderIndex.Refresh();
        // What listeners move has its turn in the next frame.
        moved.Clear();
        moved.AddRange(ColliderIndex.Restless);
        ColliderIndex.Restless.Clear();
        foreach (var collider in moved)
        {
            collider.IsRestless = false;
        }
        foreach (var collider in moved)
        {
            if (collider is not VolumeCollider volume) { continue; }
            PartFromWhatLeft(volume);
            MeetWhatCame(volume);
        }
    }

    private static void PartFromWhatLeft(VolumeCollider collider)
    {
        for (int i = collider.Touching.Count - 1; i >= 0; i--)
        {
            // A listener may have ended several at once.
            if (i >= collider.Touching.Count) { continue; }
            var other = collider.Touching[i];
            if (!other.Touches(collider.Body)) { collider.Part(other); }
        }
    }

    private static void MeetWhatCame(VolumeCollider collider)
    {
        near.Clear();
        collider.Measure(out var min, out var max);
        if (collider.IsTrigger) { ColliderIndex.Find(min, max, withTriggers: true, near); }
        else { ColliderIndex.FindTriggers(min, max, near); }

        foreach (var candidate in near)
        {
            if (candidate is not VolumeCollider other || other == collider) { continue; }
            // Either may have been switched off by a listener a moment ago.
            if (collider.Leaf == Collider.Nowhere || other.Leaf == Collider.Nowhere) { continue; }
            if (collider.Touching.Contains(other) || collider.Ignores(other) || !other.Touches(collider.Body)) { continue; }
            collider.Meet(other);
        }
    }
}
