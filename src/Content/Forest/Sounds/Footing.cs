namespace Shoalkin.Content;

/// <summary>Lets steps sound like the ground below them: one field of many grounds has one collider.</summary>
internal sealed class Footing : Component
{
    /// <summary>Seconds between two looks at the ground.</summary>
    private const float Pause = 0.2f;

    private float wait;
    private int current = -1;

    /// <summary>The sounds that are exchanged.</summary>
    public required ActorSound.SoundEffectsList[] Steps { get; init; }

    /// <summary>For each kind of ground, in the order of the ground's layers.</summary>
    public required ActorSound.SoundEffectsList[] Sounds { get; init; }

    protected override void OnUpdate()
    {
        wait -= Time.Delta;
        if (wait > 0) { return; }
        wait = Pause;
        int kind = ForestGround.KindAt(Transform.Position);
        if (kind == current) { return; }
        current = kind;
        foreach (var steps in Steps)
        {
            steps.sounds.Clear();
            foreach (var sound in Sounds[kind].sounds) { steps.sounds.Add(sound); }
        }
    }
}
