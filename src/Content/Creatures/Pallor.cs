namespace Shoalkin.Content;

/// <summary>Takes the colours from the dying, so that one sees at a glance who still fights.</summary>
internal sealed class Pallor : Component
{
    /// <summary>Seconds.</summary>
    private const float Duration = 1;

    private static readonly Color pale = new(0.2f, 0.22f, 0.23f);

    private Npc npc = null!;
    private float strength;

    protected override void OnStart() => npc = SceneObject.Get<Npc>();

    protected override void OnLateUpdate()
    {
        float now = npc.AnimatorController.IsDead ? MathF.Min(strength + (Time.Delta / Duration), 1) : 0;
        if (now == strength) { return; }
        strength = now;
        var skin = npc.MeshRenderer.OwnMaterial;
        // All over the body, and not only along its outline.
        (skin.Rim, skin.RimSharpness) = (pale * now, now > 0 ? 0 : 1);
    }
}
