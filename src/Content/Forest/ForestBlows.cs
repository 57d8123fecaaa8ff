namespace Shoalkin.Content;

/// <summary>How the animals of the forest strike: each kind in an order of its own, which one can learn.</summary>
internal static class ForestBlows
{
    private static readonly Blow_Legacy bite = new(BeastController.HeavyBite);
    private static readonly Blow_Legacy swipe = new(BeastController.HeavySwipe);
    private static readonly Blow_Legacy lunge = new(BeastController.RearingAttack);

    /// <summary>Whoever steps back is rid of it, but not for long.</summary>
    private static readonly Blow_Legacy snap = bite with { Haste = 0.9f, Stretch = -0.8f, Power = 0.8f, Rest = 0.6f };

    /// <summary>Hardly one has come, and the next is on its way.</summary>
    private static readonly Blow_Legacy claw = swipe with { Haste = 0.7f, Stretch = -0.8f, Rest = 0.6f };

    /// <summary>It rises, and the ground shakes all around where it comes down.</summary>
    private static readonly Blow_Legacy stamp = lunge with { IsSweep = true, Stretch = 1.8f, Power = 1.8f };

    /// <summary>It goes round with its claws, or its antlers, out.</summary>
    private static readonly Blow_Legacy sweep = new(BeastController.Sweep) { IsSweep = true, Stretch = 1.4f, Haste = 0.8f, Power = 1.4f, Rest = 1.2f };

    private static readonly Blow_Legacy run = new(BeastController.RunDown) { Run = 6, Haste = 0.8f, Power = 1.3f, Rest = 1.3f };

    public static Blow_Legacy[] Of(string kind) => kind switch
    {
        "Fox" => [bite with { Haste = 0.9f, Stretch = -0.8f }, snap with { From = 1 }, snap with { From = 1, Rest = 1.2f }],
        "Boar" => [swipe with { Thrust = 3 }, run with { From = 1 }],
        "Goat" => [swipe with { Thrust = 4.5f, Haste = 0.65f, Power = 1.25f, Rest = 1.25f }],
        "Lynx" => [claw, claw with { Rest = 1.3f }],
        "Stray" => [snap, snap, lunge with { Haste = 0.8f, Power = 1.6f, Rest = 1.6f, Stretch = 0.6f }],
        // Two quick ones with the paws, and then it throws itself at whoever has only stepped back.
        "Wolverine" => [claw, claw, lunge with { Thrust = 3.2f, Haste = 0.8f, Power = 1.25f, Rest = 1.5f }],
        // It comes from afar, over whoever stands in its way, and has to turn before it comes again.
        "Bison" => [run with { Run = 11, Haste = 0.7f, Power = 1.6f }, swipe with { Thrust = 3.5f, Haste = 0.8f, Power = 1.15f, Rest = 1.2f }],
        "Bear" => [swipe, bite, sweep],
        "Tusker" => [swipe, bite, lunge, run with { Run = 9, Haste = 0.7f, Power = 1.4f }],
        // Each time that it returns it has thought of something new.
        "Stag" =>
        [
            swipe,
            bite,
            stamp,
            // At its second coming it goes round at once, whoever stays near it.
            sweep with { Haste = 1.3f, Power = 2.1f, Rest = 1, From = 2 },
            run with { Run = 14, Power = 2.4f, Rest = 0.8f, From = 2 },
            // It is slow on its feet: whoever only steps back would be rid of it.
            run with { Run = 14, Power = 1.6f },
            stamp with { Rest = 0.6f, From = 3 },
            stamp with { Stretch = 2.8f, From = 3 },
            new(BeastController.Feint) { Rest = 0.3f, From = 5 },
            swipe with { Haste = 1.8f, From = 5 },
        ],
        _ => [bite, lunge, swipe],
    };

    /// <summary>The term of how to escape it.</summary>
    public static string FindAdvice(Blow_Legacy blow) => blow switch
    {
        { Run: > 0 } or { Thrust: > 0 } => "ForestBlows/Lane",
        { IsSweep: true } => "ForestBlows/Sweep",
        { Rest: < 1 } => "ForestBlows/Often",
        _ => "ForestBlows/Bite",
    };
}
