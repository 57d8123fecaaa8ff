namespace Shoalkin.Content;

/// <summary>Takes some of the colour from the dying, so that one sees at a glance who still fights. Their pattern stays: one wants to see whom one has beaten.</summary>
internal sealed class Pallor : Component
{
    /// <summary>Seconds. The last bite's flash comes first.</summary>
    private const float Start = 0.2f, End = 1.2f;

    private static readonly Color pale = new(0.03f, 0.036f, 0.04f);

    private static readonly Color dimmed = new(0.74f, 0.74f, 0.76f);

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
        // All over the body, and not only along its outline.
        (skin.Rim, skin.RimSharpness) = (pale * strength, strength > 0 ? 0 : 1);
    }
}
