using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>Lets a child be heard when it growls.</summary>
internal sealed class GrowlSound : StateBehaviour
{
    public override void OnEnter(Animator animator, StateInfo state) =>
        animator.FindInParents<AudioSource>()?.PlayOneShot(Sounds.ChildGrowls.Random()!);
}
