/// <summary>Grants experience and raises the player's level.</summary>
public sealed class PlayerLevelController
{
    public void AddXp(float xp, bool allowBonusXp, XpOrigin origin) => throw new NotImplementedException();
}
