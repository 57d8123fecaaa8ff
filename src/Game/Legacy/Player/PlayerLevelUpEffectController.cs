/// <summary>Celebrates a new level.</summary>
public sealed class PlayerLevelUpEffectController : Component;
