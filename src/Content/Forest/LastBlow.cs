namespace Shoalkin.Content;

/// <summary>Remembers how the player's wolf was hit, and so how it could have escaped. The elders tell whoever was beaten.</summary>
internal sealed class LastBlow : Component
{
    private DamageTaker_Legacy? wolf;

    /// <summary>The term of how to escape it.</summary>
    private static string advice = "";

    /// <summary>It was the end of the fight, and nobody has said yet how to escape it.</summary>
    public static bool IsToBeTold { get; private set; }

    /// <summary>How to escape what has beaten the wolf. It is said once.</summary>
    public static string? Tell()
    {
        if (!IsToBeTold) { return null; }
        IsToBeTold = false;
        return advice;
    }

    protected override void OnStart()
    {
        wolf = SceneObject.Get<Player_Legacy>().DamageTaker;
        wolf.DamageTaken += OnDamageTaken;
    }

    protected override void OnDestroy() => wolf?.DamageTaken -= OnDamageTaken;

    private static void OnDamageTaken(object? sender, DamageTaker_Legacy.DamageTakenEventArgs args)
    {
        if (args.damageDealer is not NPCDamageDealer_Legacy { Blow: var blow }) { return; }
        (advice, IsToBeTold) = (ForestBlows.FindAdvice(blow), args.damageTaker.IsInjured);
    }
}
