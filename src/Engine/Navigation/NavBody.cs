namespace Shoalkin.Engine;

/// <summary>What the others need to know of an agent or an obstacle to keep away from it. Metres on the ground.</summary>
internal record struct NavBody
{
    public Vector2 Position;
    public Vector2 Velocity;
    public float Radius;

    /// <summary>Others of a higher number make way for it.</summary>
    public int Priority;

    /// <summary>Settles who goes first among equals on their way. 0 for those who have no need of it.</summary>
    public int Rank;

    /// <summary>It makes way itself, so that the others need not do all of it.</summary>
    public bool MakesWay;

    /// <summary>For the moment it and the other agents do not mind each other.</summary>
    public bool SlipsPast;

    /// <summary>It cannot be pushed.</summary>
    public bool IsObstacle;

    /// <summary>Below 0 where the other has to make way, above 0 where this one has to.</summary>
    public readonly int Yields(in NavBody other) =>
        Priority != other.Priority ? Priority.CompareTo(other.Priority) : MakesWay && other.MakesWay ? other.Rank.CompareTo(Rank) : 0;
}
