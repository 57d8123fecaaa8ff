using System.Linq;
using Shoalkin.Engine.Animation;
using static Shoalkin.Engine.Animation.Condition;

namespace Shoalkin.Content;

/// <summary>What leads a creature from one movement to the next. All kinds have the same states, triggers and parameters.</summary>
public static class CreatureController
{
    /// <summary>The trigger of the attack that goes round.</summary>
    public const string Slap = "TailSlap";

    /// <summary>The triggers of the attacks that everybody has, from the plainest to the rarest.</summary>
    public static readonly string[] Attacks = ["Bite", "Ram", Slap];

    /// <param name="attack">What the game attaches to each attack.</param>
    /// <param name="death">The same for both ways to die.</param>
    /// <param name="extraIdle">The same for what a creature does when it has nothing to do.</param>
    /// <param name="growl">The same for a child's warning.</param>
    public static AnimationController Make(
        Species species,
        Func<StateBehaviour>[]? attack = null,
        Func<StateBehaviour>[]? death = null,
        Func<StateBehaviour>[]? extraIdle = null,
        Func<StateBehaviour>[]? growl = null)
    {
        var moves = Looks.Of(species).Movements;
        return new AnimationController(
            species.Id,
            parameters:
            [
                "MovementSpeed", "AbsoluteMovementSpeed", "WalkMultiplier", "AbsoluteWalkMultiplier",
                "SmoothNormalizedMovementSpeed", "SmoothNormalizedRotationSpeed", ("RotationMaxMultiplier", 1),
                "IsStunned", "IsEating", ("AttackSpeed", 1),
                AnimalBody.Steering, AnimalBody.Blinking, AnimalBody.Childhood,
            ],
            triggers: [.. moves.Attacks.Select(static clip => clip.Name), "TakeDamage", "Eat", "DangerGrowl", "Die", "LameDie", "Respawn"],
            states:
            [
                new("Idle", moves.Idle, tag: "Idle"),
                new("Swim", ClipBlend.Over("MovementSpeed", (4, moves.Cruise), (14, moves.Dash))),
                new("ExtraIdle", moves.LookAround, tag: "ExtraIdle", behaviours: extraIdle),
                .. moves.Attacks.Select(clip => new AnimationState(clip.Name, clip, tag: "Attack", speed: "AttackSpeed", behaviours: attack)),
                new("TakeDamage", moves.Flinch, tag: "TakeDamage"),
                new("Eat", moves.Feed, tag: "Eat"),
                new("DangerGrowl", moves.Growl, behaviours: growl),
                new("Stunned", moves.Reel),
                new("Die", moves.Die, tag: "Die", holds: true, behaviours: death),
                new("LameDie", moves.Sink, tag: "Die", holds: true, behaviours: death),
            ],
            transitions:
            [
                .. moves.Attacks.Select(static clip => new Transition("AnyState", clip.Name, 0.08f, When(clip.Name))),
                new("AnyState", "TakeDamage", 0.06f, When("TakeDamage")),
                new("AnyState", "Eat", 0.25f, When("Eat")),
                new("AnyState", "DangerGrowl", 0.15f, When("DangerGrowl")),
                new("AnyState", "Stunned", 0.25f, When("IsStunned")),
                // Last: nothing else may take the turn of a death.
                new("AnyState", "Die", 0.15f, When("Die")),
                new("AnyState", "LameDie", 0.15f, When("LameDie")),

                // Nobody is kept waiting for a bite because the fins are about to move or to rest.
                new("Idle", "Swim", 0.3f, Above("AbsoluteWalkMultiplier", 0.2f)) { Yields = true },
                new("Idle", "ExtraIdle", 0.3f, After(3)) { Yields = true },
                new("ExtraIdle", "Swim", 0.25f, Above("AbsoluteWalkMultiplier", 0.2f)) { Yields = true },
                new("ExtraIdle", "Idle", 0.3f, AtEnd) { Yields = true },
                new("Swim", "Idle", 0.45f, Below("AbsoluteWalkMultiplier", 0.2f)) { Yields = true },

                .. moves.Attacks.SelectMany(static clip => Once(clip.Name)),
                .. Once("TakeDamage"),
                new("DangerGrowl", "Idle", 0.2f, AtEnd),
                new("Eat", "Idle", 0.25f, Unless("IsEating")),
                new("Stunned", "Idle", 0.3f, Unless("IsStunned")),

                new("Die", "Idle", 0, When("Respawn")),
                new("LameDie", "Idle", 0, When("Respawn")),
                // A revival of one that is alive must not cut its next death short.
                new("Idle", "Idle", 0, When("Respawn")),
            ],
            overlays:
            [
                new(AnimalBody.Steering, -1, 1, moves.Steer),
                new(AnimalBody.Blinking, 0, 1, moves.Blink),
                new(AnimalBody.Childhood, 0, 1, moves.Childhood),
            ]);
    }

    /// <summary>Done once, and then on with what the fins are at: who swims needs no rest in between.</summary>
    private static Transition[] Once(string state) =>
    [
        new(state, "Swim", 0.15f, AtEnd, Above("AbsoluteWalkMultiplier", 0.2f)),
        new(state, "Idle", 0.15f, AtEnd),
    ];
}
