namespace Shoalkin.Content;

/// <summary>Changes the colour of who is about to strike, as an octopus's skin does. It comes before <see cref="Pallor"/>, which goes on from the skin's own colour.</summary>
internal sealed class Flush : Component
{
    /// <summary>Seconds in which the colour comes and goes.</summary>
    private const float ChangeTime = 0.35f;

    private Npc npc = null!;
    private NpcDamageDealer dealer = null!;
    private float strength;

    public required Color Color { get; init; }

    protected override void OnStart() => (npc, dealer) = (SceneObject.Get<Npc>(), SceneObject.Get<NpcDamageDealer>());

    protected override void OnLateUpdate()
    {
        float step = dealer.Victim is null ? -Time.Delta : Time.Delta;
        float now = npc.AnimatorController.IsDead ? 0 : Math.Clamp(strength + (step / ChangeTime), 0, 1);
        if (now == strength) { return; }
        strength = now;
        npc.MeshRenderer.OwnMaterial.Color = Color.Lerp(Color.White, Color, Smooth.Step(0, 1, now));
    }
}
