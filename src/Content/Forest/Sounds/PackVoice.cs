/*
 * Gives one family member a voice by answering four events: a hit it lands, a greeting, and a
 * demand that appears or is satisfied. OnStart finds the member, hangs an audio source on a child
 * and subscribes; the handlers choose a list of cries and a pitch, and Say plays one at random.
 * OnDestroy takes back the same four subscriptions, so the two methods must change together.
 */
namespace Shoalkin.Content;

/// <summary>What a member of the pack has to say: grown-ups when they strike, cubs when they want something and when they get it.</summary>
internal sealed class PackVoice : Component
{
    // Not the world's dice: whoever is heard, the same game stays the same.
    private readonly Random random = new(9);
    private FamilyMember member = null!;
    private AudioSource throat = null!;

    protected override void OnStart()
    {
        member = SceneObject.Get<FamilyMember>();
        throat = SceneObject.AddChild("Voice").Add(new AudioSource { SpatialBlend = 1, MaxDistance = 45 });
        member.DamageDealer.HitOccured += OnHitOccured;
        member.StateController.Greeted += OnGreeted;
        // These two events are static, so demands of other members arrive here too, and the
        // handlers compare the sender with their own controller.
        FamilyMemberDemandsController.DemandChanged += OnDemandChanged;
        FamilyMemberDemandsController.DemandSatisfied += OnDemandSatisfied;
    }

    protected override void OnDestroy()
    {
        // Without OnStart there is no member and nothing was subscribed.
        if (member is null) { return; }
        member.DamageDealer.HitOccured -= OnHitOccured;
        member.StateController.Greeted -= OnGreeted;
        FamilyMemberDemandsController.DemandChanged -= OnDemandChanged;
        FamilyMemberDemandsController.DemandSatisfied -= OnDemandSatisfied;
    }

    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs hit) => Say(BeastVoices.CriesOf(ForestKinds.Mate), 1);

    private void OnDemandChanged(object? sender, EventArgs args)
    {
        if (sender == member.DemandsController && member.DemandsController.HasDemand) { Say(BeastVoices.CriesOf(ForestKinds.Cub), 1); }
    }

    /// <summary>Joy is higher than longing.</summary>
    private void OnDemandSatisfied(object? sender, EventArgs args)
    {
        if (sender == member.DemandsController) { Say(BeastVoices.CriesOf(ForestKinds.Cub), 1.3f); }
    }

    private void OnGreeted(object? sender, EventArgs args)
    {
        bool hasGrownUp = member.SaveData.IsAdult;
        Say(hasGrownUp ? BeastVoices.Howls : BeastVoices.CriesOf(ForestKinds.Cub), hasGrownUp ? 1.15f : 1.3f);
        member.VfxTarget?.Apply(hasGrownUp ? ForestEffects.GrownUp : ForestEffects.Joy);
    }

    private void Say(IReadOnlyList<AudioClip> cries, float pitch)
    {
        // The throat is shared, so the pitch is set before each cry. The list must not be empty,
        // because an index is drawn from it.
        throat.Pitch = pitch;
        throat.PlayOneShot(cries[random.Next(cries.Count)]);
    }
}
