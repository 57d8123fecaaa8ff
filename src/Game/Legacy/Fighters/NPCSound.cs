/// <summary>The voice of a creature of the older generation.</summary>
public sealed class NPCSound : ActorSound;
