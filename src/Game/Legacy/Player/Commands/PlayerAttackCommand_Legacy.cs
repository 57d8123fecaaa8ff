/// <summary>Turns to a target and strikes it.</summary>
public sealed class PlayerAttackCommand_Legacy;
