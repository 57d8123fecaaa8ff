namespace Shoalkin.Engine;

/// <summary>
/// Tells triggers what came into touch with them and what left, by where things are now and not by how they got there.
/// Only what came, moved or changed since the last time is looked at.
/// </summary>
internal static class TriggerContacts
{
    private static readonly List<VolumeCollider> moved = [];
    private static readonly List<Collider> near = [];

    public static void Update()
    {
        ColliderIndex.Refresh();
        // What listeners move has its turn in the next frame.
        moved.Clear();
        moved.AddRange(ColliderIndex.Restless);
        ColliderIndex.Restless.Clear();
        foreach (var trigger in moved)
        {
            trigger.IsRestless = false;
        }
        foreach (var trigger in moved)
        {
            PartFromWhatLeft(trigger);
            MeetWhatCame(trigger);
        }
    }

    private static void PartFromWhatLeft(VolumeCollider trigger)
    {
        for (int i = trigger.Touching.Count - 1; i >= 0; i--)
        {
            // A listener may have ended several at once.
            if (i >= trigger.Touching.Count) { continue; }
            var other = trigger.Touching[i];
            if (!other.Touches(trigger.Body)) { trigger.Part(other); }
        }
    }

    private static void MeetWhatCame(VolumeCollider trigger)
    {
        near.Clear();
        ColliderIndex.FindTriggers(trigger.Body, near);
        foreach (var candidate in near)
        {
            if (candidate == trigger || candidate is not VolumeCollider other) { continue; }
            // Either may have been switched off by a listener a moment ago.
            if (trigger.Leaf == Collider.Nowhere || other.Leaf == Collider.Nowhere) { continue; }
            if (!other.Touches(trigger.Body) || trigger.Touching.Contains(other) || trigger.Ignores(other)) { continue; }
            trigger.Meet(other);
        }
    }
}
