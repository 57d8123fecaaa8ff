/// <summary>Tells the fighters of the older generation whom to fight.</summary>
public sealed class TargetDistributor_Legacy : Singleton<TargetDistributor_Legacy>
{
    // How much attention each sort of fighter stands for.
    public float playerWeight = 2;
    public float spouseWeight = 1;
    public float childWeight = 1;
    public float simpleWeight = 1;
    public float miniBossWeight = 2;
    public float bossWeight = 3;

    /// <summary>How angry a fighter is at whom it is told to fight, in hits.</summary>
    public int motive = 2;

    /// <summary>How angry a boss is at the player when a fight begins, in hits.</summary>
    public int bossStartAggro = 5;

    // What a hit of the player counts for.
    public float playerToSimpleAggroMult = 1;
    public float playerToMiniBossAggroMult = 3;
    public float playerToBossAggroMult = 3;

    /// <summary>Meanwhile others cannot draw the boss away.</summary>
    public bool pauseBossAggroInPlayerStun = true;

    /// <summary>The convoy leaves the player to the boss.</summary>
    public bool convoyAvoidPlayer = true;

    /// <summary>Who takes on the player when a fight begins.</summary>
    public enum PlayerOpponent
    {
        Strongest = 0,
        Closest = 1,
        Random = 2,
        AttackPriority = 3,
    }

    /// <summary>Enemies fight, and the player's side fights back.</summary>
    public bool CurCombatState => throw new NotImplementedException();

    public bool IsDistributionActive => CurCombatState;

    public DamageTaker_Legacy? GetTarget(DamageDealer_Legacy dealer) => throw new NotImplementedException();

    public bool HasTarget(DamageDealer_Legacy dealer) => throw new NotImplementedException();

    public void GetPlayerAttackers(List<DamageDealer_Legacy> attackers) => throw new NotImplementedException();

    public void GetAttackers(DamageTaker_Legacy taker, List<DamageDealer_Legacy> attackers) => throw new NotImplementedException();

    public Vector3 GetEnemiesCenter() => throw new NotImplementedException();

    public bool CanHaveTarget(Aggressor aggressor) => throw new NotImplementedException();

    public bool CanBeTarget(Aggressor target, Aggressor? attacker) => throw new NotImplementedException();

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }

    /// <summary>A fighter, and what it is up to.</summary>
    public sealed class Aggressor(DamageDealer_Legacy damageDealer, DamageTaker_Legacy damageTaker, float weight)
    {
        public readonly DamageDealer_Legacy damageDealer = damageDealer;
        public readonly DamageTaker_Legacy damageTaker = damageTaker;

        /// <summary>How much attention it stands for.</summary>
        public readonly float weight = weight;

        /// <summary>The weight of all who fight it.</summary>
        public float weightTaken;

        public Aggressor? target;

        /// <summary>How angry it is at others.</summary>
        public Dictionary<Aggressor, float> Aggro { get; } = [];

        public bool HasTarget => target is not null;

        /// <summary>Its target, if that fights back.</summary>
        public Aggressor? Opponent => target?.target == this ? target : null;

        public bool HasOpponent => Opponent is not null;

        public bool IsInCombat => damageDealer.IsInCombat;

        public Vector3 Position => damageTaker.Transform.Position;
    }
}
