/// <summary>
/// Who fights whom. Everybody goes for the one it is most angry with, else for the nearest opponent that nobody has taken.
/// </summary>
/// <param name="canBeTarget">Whether somebody can be fought: by an attacker or, without one, by anybody at all.</param>
/// <param name="motive">How angry a fighter gets with a new target, in hits.</param>
public sealed class TargetTable<T>(Func<T, T?, bool> canBeTarget, Func<float> motive) where T : AggressorBase<T>
{
    /// <summary>Were too far away when the fight began, and get an opponent when they arrive.</summary>
    private readonly List<T> newcomers = [];

    private readonly List<T> opponents = [];

    /// <summary>In the order in which they came, which decides where all else is equal.</summary>
    public List<T> Fighters { get; } = [];

    public bool HasEnemyNewcomers
    {
        get
        {
            foreach (var newcomer in newcomers)
            {
                if (newcomer.IsEnemy) { return true; }
            }
            return false;
        }
    }

    public void Remove(T fighter)
    {
        ClearAggro(fighter);
        Fighters.Remove(fighter);
        newcomers.Remove(fighter);
    }

    /// <summary>Who has the highest rating of the enemies that can fight. A rating of 0 rules out.</summary>
    public T? FindEnemy(Func<T, float> rate)
    {
        T? best = null;
        float highest = 0;
        foreach (var fighter in Fighters)
        {
            if (fighter.IsFriendly || !fighter.CanHaveTarget || rate(fighter) is var rating && rating <= highest) { continue; }
            (best, highest) = (fighter, rating);
        }
        return best;
    }

    public void RecordNewcomers()
    {
        newcomers.Clear();
        foreach (var fighter in Fighters)
        {
            if (!fighter.IsBoss && fighter.CanHaveTarget && !canBeTarget(fighter, null)) { newcomers.Add(fighter); }
        }
    }

    /// <param name="player">Chooses for itself.</param>
    /// <param name="hasPriority">There is somebody whom the player would attack first.</param>
    public void ClearUnsuitableTargets(T player, bool hasPriority)
    {
        foreach (var fighter in Fighters)
        {
            foreach (var (other, _) in fighter.Aggro)
            {
                if (!canBeTarget(other, fighter)) { fighter.Aggro.Remove(other); }
            }
        }
        if (player.Target is { } target && !(hasPriority && canBeTarget(target, player))) { player.Target = null; }
    }

    /// <summary>A newcomer is taken on by any opponent that is not in a duel already.</summary>
    public void PlaceNewcomers(T player)
    {
        for (int i = 0; i < newcomers.Count; i++)
        {
            var newcomer = newcomers[i];
            if (!canBeTarget(newcomer, null)) { continue; }
            opponents.Clear();
            foreach (var fighter in Fighters)
            {
                bool isFree = fighter.IsFriendly != newcomer.IsFriendly && fighter.Opponent is null && !fighter.IsBoss;
                if (isFree && canBeTarget(fighter, newcomer)) { opponents.Add(fighter); }
            }
            // The last free enemy is left to the player, unless it has one of its own.
            if (newcomer.IsFriendly && opponents is [var last] && (player.Opponent is null || player.Opponent == last)) { continue; }
            if (opponents.Random() is not { } attacker) { continue; }
            ClearAggro(attacker);
            ClearAggro(newcomer);
            SetTarget(attacker, newcomer);
            newcomers.RemoveAt(i--);
        }
    }

    public void DistributeFor(bool friends, T player)
    {
        foreach (var fighter in Fighters)
        {
            if (!fighter.IsInCombat || fighter.IsPlayer || !(friends ? fighter.IsFriendly : fighter.IsEnemy)) { continue; }
            SetTarget(fighter, fighter.CanHaveTarget ? Choose(fighter, player) : null);
        }
    }

    public void UpdatePlayerTarget(T player, T? priority)
    {
        if (priority is null) { player.Target = null; }
        else if (canBeTarget(priority, player)) { player.Target = priority; }
    }

    public void SetTarget(T? attacker, T? target)
    {
        if (attacker is null || attacker.Target == target) { return; }
        if (!attacker.IsPlayer) { Aim(attacker, target); }
        if (target is null) { return; }
        attacker.AddAggro(target, motive());
        if (attacker.IsPlayer || target.IsPlayer || target.Target is not null) { return; }
        Aim(target, attacker);
        target.AddAggro(attacker, motive());
    }

    /// <summary>Takes somebody out of all quarrels, its own and those of others with it.</summary>
    public void ClearAggro(T fighter)
    {
        foreach (var other in Fighters)
        {
            other.Aggro.Remove(fighter);
            if (other.Target == fighter) { Aim(other, null); }
        }
        fighter.Aggro.Clear();
        Aim(fighter, null);
    }

    /// <summary>The fight is over for everybody.</summary>
    public void Forget()
    {
        foreach (var fighter in Fighters)
        {
            fighter.Aggro.Clear();
            fighter.Target = null;
            fighter.WeightTaken = 0;
        }
        newcomers.Clear();
    }

    /// <summary>Nobody is angry with it any more. Whoever fights it does so until targets are given anew.</summary>
    public void Forgive(T fighter)
    {
        foreach (var other in Fighters)
        {
            other.Aggro.Remove(fighter);
        }
    }

    /// <summary>A player whom no enemy goes for can draw them away from others.</summary>
    public bool CanPlayerDistract(T fighter)
    {
        if (fighter.Target is not { IsPlayer: false } || fighter.IsDistracted) { return false; }
        foreach (var other in Fighters)
        {
            if (other.Target is { IsPlayer: true } && other.IsEnemy) { return false; }
        }
        return true;
    }

    private T? Choose(T fighter, T player) =>
        fighter.HelpsPlayer && player.Target is { } shared ? shared : fighter.Angriest ?? FindFreeTarget(fighter);

    /// <summary>The nearest of those whom nobody goes for; where everybody is taken, of those who are least so.</summary>
    private T? FindFreeTarget(T attacker)
    {
        T? best = null;
        float least = float.MaxValue, nearest = float.MaxValue;
        bool isFriendly = attacker.IsFriendly;
        foreach (var target in Fighters)
        {
            if (target.IsFriendly == isFriendly || !canBeTarget(target, attacker)) { continue; }
            float load = target.WeightTaken.NearlyEqual(0) ? float.MinValue : target.WeightTaken - target.Weight;
            float distance = Vector3.DistanceSquared(target.Position, attacker.Position);
            bool isEqual = load.NearlyEqual(least);
            if (best is not null && (isEqual ? distance >= nearest : load > least)) { continue; }
            (best, least, nearest) = (target, load, distance);
        }
        return best;
    }

    /// <summary>The player has a target without taking anything up: it fights whomever it meets.</summary>
    private static void Aim(T fighter, T? target)
    {
        if (!fighter.IsPlayer)
        {
            if (fighter.Target is { } oldTarget) { oldTarget.WeightTaken -= fighter.Weight; }
            if (target is not null) { target.WeightTaken += fighter.Weight; }
        }
        fighter.Target = target;
    }
}
