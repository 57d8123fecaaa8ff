namespace Shoalkin.Content;

/// <summary>Whoever runs for a while is heard to breathe, and for a while after.</summary>
internal sealed class Breath : Component
{
    /// <summary>Metres a second above which it costs breath.</summary>
    private const float EasySpeed = 3.5f;

    // Parts of all breath that a second costs or gives back.
    private const float Cost = 0.08f;
    private const float Rest = 0.14f;

    private static readonly AudioClip panting = Sounds.Takes("panting", 1, 1.8f, -31, BeastVoices.Pant)[0];

    private Vector3 place;
    private float effort;

    public required AudioSource Source { get; init; }

    /// <summary>It pants as if it had run.</summary>
    public bool IsDry { get; set; }

    public static void AddTo(SceneObject body, Transform mouth) =>
        body.Add(new Breath { Source = mouth.SceneObject.Add(new AudioSource { Clip = panting, Loop = true, SpatialBlend = 0.6f, MaxDistance = 20 }) });

    protected override void OnEnable() => place = Transform.Position;

    protected override void OnUpdate()
    {
        if (Time.Delta <= 0) { return; }
        float speed = Vector3.Distance(place, Transform.Position) / Time.Delta;
        place = Transform.Position;
        effort = Math.Clamp(effort + (Time.Delta * (speed > EasySpeed || IsDry ? Cost : -Rest)), 0, 1);
        Source.Volume = Smooth.Step(0.2f, 1, effort);
        Source.Pitch = 0.85f + (0.3f * effort);
        if (Source.IsPlaying == effort > 0.2f) { return; }
        if (Source.IsPlaying) { Source.Stop(); }
        else { Source.Play(); }
    }
}
