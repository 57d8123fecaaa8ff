/// <summary>Steps, growls, meals and falls of the older generation's player.</summary>
public sealed class PlayerSound_Legacy : Component;
