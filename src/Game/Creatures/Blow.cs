/// <summary>A way to strike at the player that a kind has besides its plain bites.</summary>
/// <param name="Trigger">Of its animation.</param>
/// <param name="Level">Of the player, from which on all of the kind know it. Champions always do.</param>
public sealed record Blow(string Trigger, int Level = 0)
{
    /// <summary>How hard it is, compared with a plain bite.</summary>
    public float Strength { get; init; } = 1;

    /// <summary>Metres by which it reaches farther than a bite, all around. Who darts off only as far as from a bite is hit.</summary>
    public float Sweep { get; init; }

    /// <summary>Metres that it shoots straight on, at somebody who keeps away.</summary>
    public float Rush { get; init; }

    /// <summary>
    /// It strikes along a lane that lies so far beside the way to the player, compared with the lane's own breadth on each side:
    /// to the right, or to the left when it is less than 0.
    /// </summary>
    public float Aside { get; init; }

    /// <summary>What follows at once on whoever is still near, or is back already.</summary>
    public Blow? Next { get; init; }

    /// <summary>Blows with all that follow.</summary>
    public int Count => 1 + (Next?.Count ?? 0);
}
