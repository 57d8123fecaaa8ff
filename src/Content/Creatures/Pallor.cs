namespace Shoalkin.Content;

/// <summary>Takes the colours from the dying, so that one sees at a glance who still fights.</summary>
internal sealed class Pallor : Component
{
    /// <summary>Seconds. The last bite's flash comes first.</summary>
    private const float Start = 0.2f, End = 1.2f;

    private static readonly Color pale = new(0.12f, 0.14f, 0.15f);

    private Npc npc = null!;

    /// <summary>Since it died.</summary>
    private float seconds;

    protected override void OnStart() => npc = SceneObject.Get<Npc>();

    protected override void OnLateUpdate()
    {
        float now = npc.AnimatorController.IsDead ? MathF.Min(seconds + Time.Delta, End) : 0;
        if (now == seconds) { return; }
        seconds = now;
        float strength = MathF.Max((now - Start) / (End - Start), 0);
        var skin = npc.MeshRenderer.OwnMaterial;
        // All over the body, and not only along its outline.
        (skin.Rim, skin.RimSharpness) = (pale * strength, strength > 0 ? 0 : 1);
    }
}
