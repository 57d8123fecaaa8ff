/// <summary>How creatures are shown.</summary>
public sealed class NpcGraphicConfig
{
    /// <summary>The distance within which creatures are in the world.</summary>
    public float graphicRange = 90;
}
