/// <summary>Pays experience for what the older generation's player does.</summary>
public sealed class PlayerExperienceController : Component, IInitializable
{
    public void Initialize() => throw new NotImplementedException();

    public void AddExperience(float exp, bool allowBonusExp, PlayerManager_Legacy.ExperienceOrigin origin) => throw new NotImplementedException();

    /// <param name="expPerc">Of what the next level takes.</param>
    /// <param name="allowBonusExp">Cheerfulness adds to it.</param>
    /// <param name="origin">What it is for.</param>
    public void AddExperiencePercent(float expPerc, bool allowBonusExp, PlayerManager_Legacy.ExperienceOrigin origin) => throw new NotImplementedException();
}
