using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>Shows an effect on a creature when it comes into a state of its animation.</summary>
internal sealed class EffectState(Template effect) : StateBehaviour
{
    public override void OnEnter(Animator animator, StateInfo state) => animator.Find<VFXTarget>()?.Apply(effect);
}
