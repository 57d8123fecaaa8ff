/// <summary>Defeat enemies.</summary>
public sealed class DefeatQuest_Legacy : Component;
