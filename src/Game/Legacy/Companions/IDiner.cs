/// <summary>Somebody who can be sent to its food.</summary>
public interface IDiner
{
    NavAgent Agent { get; }

    Holder Holder { get; }

    /// <summary>The room that it takes.</summary>
    float Radius { get; }

    /// <summary>From how much farther away its head reaches the food.</summary>
    float EatDistanceOffset { get; }

    bool IsEatingAnimation { get; }

    void PlayEatAnimation();

    void StopEatAnimation();
}
