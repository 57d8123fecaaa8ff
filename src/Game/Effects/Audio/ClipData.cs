/// <summary>A clip as one track uses it.</summary>
public class ClipData
{
    public required MSXClip clip;

    /// <summary>Begins anew when its track starts, instead of going on from where it was.</summary>
    public bool restartOnActivate;

    public float volume = 1;

    public virtual float Volume => volume;
}
