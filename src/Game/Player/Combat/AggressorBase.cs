/// <summary>One who can fight, of either generation: whom it is angry with and whom it fights.</summary>
public abstract class AggressorBase<T> where T : AggressorBase<T>
{
    private const float aggroLimit = 10_000_000;

    /// <summary>How much of an opponent it takes up.</summary>
    public required float Weight { get; init; }

    /// <summary>How much of it is taken up by the creatures that go for it.</summary>
    public float WeightTaken { get; set; }

    /// <summary>How much it is angry with each of the others.</summary>
    public Dictionary<T, float> Aggro { get; } = [];

    /// <summary>A creature is told of its target, the player chooses its own.</summary>
    public virtual T? Target { get; set; }

    /// <summary>Whom it fights and is fought by.</summary>
    public T? Opponent => Target?.Target == this ? Target : null;

    public abstract Vector3 Position { get; }

    public abstract bool IsPlayer { get; }

    /// <summary>On the player's side.</summary>
    public abstract bool IsFriendly { get; }

    public abstract bool IsEnemy { get; }

    public abstract bool IsInCombat { get; }

    /// <summary>Able to fight, and in a fight.</summary>
    public abstract bool CanHaveTarget { get; }

    /// <summary>Nobody who comes late is sent to a boss.</summary>
    public virtual bool IsBoss => false;

    /// <summary>Only helps the player with whomever that fights.</summary>
    public virtual bool HelpsPlayer => false;

    /// <summary>With whom it is most angry, if with anybody.</summary>
    public T? Angriest
    {
        get
        {
            T? angriest = null;
            float most = 0;
            foreach (var (other, aggro) in Aggro)
            {
                if (aggro > most) { (angriest, most) = (other, aggro); }
            }
            return angriest;
        }
    }

    /// <summary>Nothing draws it away from its target any more.</summary>
    public bool IsDistracted => Target is not null && AggroToward(Target) >= aggroLimit;

    public float AggroToward(T other) => Aggro.GetValueOrDefault(other);

    public void AddAggro(T producer, float delta) =>
        Aggro[producer] = Math.Clamp(AggroToward(producer) + delta, 0, aggroLimit);

    /// <summary>Whoever provokes it so is the next that it goes for.</summary>
    public void BeDrawnAwayBy(T other)
    {
        float most = Angriest is { } angriest ? AggroToward(angriest) : 0;
        Aggro.Remove(other);
        AddAggro(other, most + 2);
    }
}
