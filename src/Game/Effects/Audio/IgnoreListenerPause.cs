/// <summary>Lets the sources on its object be heard while a window halts all others.</summary>
public sealed class IgnoreListenerPause : Component
{
    private readonly List<AudioSource> audioSources = [];

    protected override void OnCreate()
    {
        EffectParts.AddOwn(SceneObject, audioSources);
        foreach (var audioSource in audioSources)
        {
            audioSource.IgnoreListenerPause = true;
        }
    }
}
