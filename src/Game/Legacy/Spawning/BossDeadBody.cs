/// <summary>What a defeated boss leaves behind.</summary>
public sealed class BossDeadBody : Component;
