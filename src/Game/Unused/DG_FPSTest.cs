using Shoalkin.Engine.Graphics;

/// <summary>Makes frames uneven, to find what depends on their length.</summary>
public sealed class DG_FPSTest : Component
{
    public int targetFPS = 30;

    /// <summary>How many frames a second more there may be.</summary>
    public int spread = 10;

    protected override void OnUpdate()
    {
        int rate = (int)(targetFPS + Dice.Float(0, spread));
        // Half of the frames come as fast as they can.
        Screen.TargetFrameRate = Dice.Float(-1, 1) < 0 ? -rate : rate;
    }
}
