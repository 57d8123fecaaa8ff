/// <summary>What effects hold on to: everybody who can wear one carries it.</summary>
public sealed class VFXTarget : Component
{
    /// <summary>Plays the effects that the body brings with it under a tag.</summary>
    public void Play(string tag) => throw new NotImplementedException();

    public void Stop(string tag) => throw new NotImplementedException();
}
