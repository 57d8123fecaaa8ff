/*
 * Moves its object round a circle about middle while the animator plays Swim; phase shifts both
 * the place on the circle and the start of the animation.
 */
using Shoalkin.Engine.Animation;

namespace Shoalkin.Gallery;

/// <summary>Swims in circles.</summary>
internal sealed class Swimmer(Vector3 middle, float radius, float speed, float phase) : Component
{
    protected override void OnStart()
    {
        var animator = Find<Animator>()!;
        animator.SetFloat("MovementSpeed", speed);
        animator.SetFloat("AbsoluteWalkMultiplier", speed);
        animator.Play("Swim", phase);
    }

    protected override void OnUpdate()
    {
        // Distance over radius gives radians: speed 2 on radius 4 turns 0.5 a second.
        float angle = phase + (Time.Now * speed / radius);
        var place = middle + new Vector3(MathF.Cos(angle) * radius, MathF.Sin((angle * 1.7f) + phase) * 0.6f, MathF.Sin(angle) * radius);
        Transform.SetPose(place, Angles.Look(new Vector3(-MathF.Sin(angle), 0, MathF.Cos(angle))));
    }
}
