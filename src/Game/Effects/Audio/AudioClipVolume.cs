/// <summary>A sound and how loud it is to be played.</summary>
public sealed class AudioClipVolume
{
    public AudioClip? clip;

    /// <summary>Percent.</summary>
    public int volume = 100;

    /// <summary>Was heard in this round.</summary>
    public bool isUsed;

    public float Volume => volume / 100f;
}
