/// <summary>How creatures are shown.</summary>
public sealed class NpcGraphicConfig
{
    /// <summary>The distance within which creatures are in the world.</summary>
    public float graphicRange = 90;

    public bool appearDisappearScaleEffect;

    /// <summary>Seconds.</summary>
    public float scaleEffectDuration = 0.5f;
}
