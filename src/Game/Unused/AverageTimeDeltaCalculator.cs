/// <summary>The mean length of the latest frames.</summary>
public sealed class AverageTimeDeltaCalculator : Singleton<AverageTimeDeltaCalculator>
{
    private readonly Queue<float> lastTimeDeltas = [];

    /// <summary>How many frames count; until there were as many, the missing ones count as 0.</summary>
    public int timeDeltasCount = 10;

    /// <summary>Seconds.</summary>
    public float AverageDeltaTime { get; private set; }

    protected override void OnSingletonInitialize() => AverageDeltaTime = Time.Delta;

    protected override void OnSingletonDestroy() { }

    protected override void OnUpdate()
    {
        lastTimeDeltas.Enqueue(Time.Delta);
        if (lastTimeDeltas.Count > timeDeltasCount) { lastTimeDeltas.Dequeue(); }
        float sum = 0;
        foreach (float delta in lastTimeDeltas)
        {
            sum += delta;
        }
        AverageDeltaTime = sum / timeDeltasCount;
    }
}
