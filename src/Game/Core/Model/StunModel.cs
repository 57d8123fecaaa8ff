using System.Runtime.Serialization;

/// <summary>A combatant's running stun and what protects it from stuns.</summary>
public sealed class StunModel : IDeserializationCallback
{
    public StunType curStunType;
    public Timer stunTimer = new(0, Timer.StartState.Expired);
    public bool hasImmunity;

    /// <summary>It draws back to strike the player, and no lucky bite holds it up.</summary>
    public bool isStriking;

    /// <summary>When the last stun struck it.</summary>
    public float stunnedAt = float.NegativeInfinity;

    private float _resistance;

    /// <summary>Raised on the instigator's model.</summary>
    public event EventHandler<StunInflictedArgs>? StunInflicted;

    /// <summary>Raised on the receiver's model.</summary>
    public event EventHandler<StunReceivedArgs>? StunReceived;

    public event EventHandler? StunEnded;

    public enum StunType
    {
        Standard = 0,
        Mini = 1,
    }

    public bool IsStunned => !stunTimer.Expired;

    /// <summary>Within 0..1: the part by which received stuns are shorter.</summary>
    public float NormalizedResistance
    {
        get => _resistance;
        set => _resistance = Math.Clamp(value, 0, 1);
    }

    public void NotifyStunInflicted(StunInflictedArgs args) => StunInflicted?.Invoke(this, args);

    public void NotifyStunReceived(StunReceivedArgs args) => StunReceived?.Invoke(this, args);

    public void NotifyStunEnded() => StunEnded?.Invoke(this, EventArgs.Empty);

    public void OnDeserialization(object? sender) => stunTimer = new Timer(0, Timer.StartState.Expired);

    /// <param name="stunInstigator">The attacker's stun model.</param>
    /// <param name="stunReceiver">The stun model of who was stunned.</param>
    /// <param name="duration">Seconds, after resistance.</param>
    /// <param name="stunType">Kind of the stun.</param>
    public readonly record struct StunInflictedArgs(StunModel stunInstigator, StunModel stunReceiver, float duration, StunType stunType);

    /// <inheritdoc cref="StunInflictedArgs"/>
    public readonly record struct StunReceivedArgs(StunModel stunInstigator, StunModel stunReceiver, float duration, StunType stunType);
}
