/// <summary>Lies down to sleep.</summary>
public sealed class PlayerSleepCommand;
