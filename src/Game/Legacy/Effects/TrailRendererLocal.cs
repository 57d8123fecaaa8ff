/*
 * Draws a line behind objectToFollow from its positions within its parent, so that the parent's
 * own movement leaves no trail. Each update records the position, cuts the old end and hands the
 * points to the LineRenderer, newest first and in the space of the followed object. Shorten keeps
 * in lastPointTimeLerp how far the oldest segment is cut, and Draw places the end of the line by
 * it.
 */
using Shoalkin.Engine.Graphics;

/// <summary>A trail that stays with a moving parent: it is drawn as the followed object has moved within it.</summary>
public sealed class TrailRendererLocal : Component
{
    public Transform? objectToFollow;

    /// <summary>Seconds in which the trail would vanish behind something that rests.</summary>
    public float time = 0.1f;

    public float minVertexDistance = 0.1f;

    /// <summary>Oldest first.</summary>
    private readonly List<Vector3> points = [];

    /// <summary>How much of the oldest segment is gone.</summary>
    private float lastPointTimeLerp;

    public LineRenderer Renderer
    {
        get
        {
            field ??= SceneObject.Get<LineRenderer>();
            field.IsLocal = true;
            return field;
        }
    }

    public void Clear()
    {
        points.Clear();
        lastPointTimeLerp = 0;
        Renderer.PositionCount = 0;
    }

    protected override void OnStart() => Clear();

    protected override void OnUpdate()
    {
        if (!objectToFollow.Exists()) { return; }
        Record(objectToFollow.LocalPosition);
        Shorten();
        Draw(objectToFollow);
    }

    private void Record(Vector3 place)
    {
        float way = points.Count == 0 ? float.MaxValue : Vector3.Distance(points[^1], place);
        // The first three points need only some movement, so that a line is seen before
        // minVertexDistance is covered.
        if (way > minVertexDistance || (way > 0 && points.Count <= 2)) { points.Add(place); }
    }

    private void Shorten()
    {
        if (time <= 0) { return; }
        float length = 0;
        for (int i = 1; i < points.Count; i++)
        {
            length += Vector3.Distance(points[i - 1], points[i]);
        }
        // The cut is a share of the whole length: with a time of 0.1 and a frame of 0.02 seconds,
        // the smaller of 0.2 and 0.08 is taken, thus 8 percent.
        float rest = length * Math.Clamp(Time.Delta / time, 0, Math.Clamp(time - Time.Delta, 0, 1));
        int gone = 0;
        while (rest > 0 && points.Count - gone > 1)
        {
            float segment = Vector3.Distance(points[gone], points[gone + 1]);
            float uncut = segment * (1 - lastPointTimeLerp);
            if (uncut > rest)
            {
                // With a rest of 0.5, a first segment of 0.4 that is half cut goes entirely and
                // leaves 0.3, which cuts half of a next one of 0.6.
                lastPointTimeLerp += rest / segment;
                break;
            }
            rest -= uncut;
            gone++;
            lastPointTimeLerp = 0;
        }
        points.RemoveRange(0, gone);
    }

    private void Draw(Transform followed)
    {
        Renderer.PositionCount = points.Count;
        var turn = Quaternion.Conjugate(followed.LocalRotation);
        for (int i = 0; i < points.Count; i++)
        {
            int index = points.Count - 1 - i;
            var point = index == 0 && points.Count > 1 ? Vector3.Lerp(points[0], points[1], lastPointTimeLerp) : points[index];
            // The newest vertex is put on the object itself, so that the line has no gap while the
            // latest movement is still unrecorded.
            Renderer.SetPosition(i, i == 0 ? Vector3.Zero : Vector3.Transform(point - followed.LocalPosition, turn));
        }
    }
}
