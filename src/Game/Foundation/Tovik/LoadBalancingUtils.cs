namespace Tovik;

public static class LoadBalancingUtils
{
    private const int framesPerSecond = 60;

    /// <summary>Whether one of many has its turn in this frame, so that each is dealt with once in a cycle and few at a time.</summary>
    /// <param name="elementIndex">Its number among them.</param>
    /// <param name="cycleDuration">Seconds; 0 gives everyone a turn in every frame.</param>
    public static bool CheckNeedCalculate(int elementIndex, float cycleDuration)
    {
        int frames = Math.Max((int)(cycleDuration * framesPerSecond), 1);
        return elementIndex % frames == Time.Frame % frames;
    }
}
