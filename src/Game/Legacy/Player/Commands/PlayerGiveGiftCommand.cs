/// <summary>Hands what is carried to an ally.</summary>
public sealed class PlayerGiveGiftCommand;
