/// <summary>Pays experience for what the older generation's player does.</summary>
public sealed class PlayerExperienceController : Component;
