namespace Shoalkin.Content;

/// <summary>Dims the dying a little, so that one sees at a glance who still fights. Their colours stay: one wants to see whom one has beaten.</summary>
internal sealed class Pallor : Component
{
    /// <summary>Seconds. The last bite's flash comes first.</summary>
    private const float Start = 0.2f, End = 1.2f;

    /// <summary>Share of its colours that a body shows without light. They turn their undersides to the eye, which were grey in the shade.</summary>
    private const float Glow = 0.2f;

    private static readonly Color dimmed = new(0.9f, 0.9f, 0.9f);

    /// <summary>Of champions, which are dark: dimmed, they were black lumps.</summary>
    private static readonly Color lightened = new(1.3f, 1.3f, 1.3f);

    private Npc npc = null!;

    private Color own, left;

    /// <summary>Since it died.</summary>
    private float seconds;

    protected override void OnStart() => npc = SceneObject.Get<Npc>();

    protected override void OnLateUpdate()
    {
        float now = npc.AnimatorController.IsDead ? MathF.Min(seconds + Time.Delta, End) : 0;
        if (now == seconds) { return; }
        var skin = npc.MeshRenderer.OwnMaterial;
        if (seconds == 0) { (own, left) = (skin.Color, skin.Color * (FindInChildren<CreatureBody>() is { IsChampion: true } ? lightened : dimmed)); }
        seconds = now;
        float strength = MathF.Max((now - Start) / (End - Start), 0);
        skin.Color = Color.Lerp(own, left, strength);
        skin.Glow = Glow * strength;
    }
}
