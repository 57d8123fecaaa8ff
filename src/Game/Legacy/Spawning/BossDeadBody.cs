/// <summary>What a defeated boss leaves behind, until the next one comes.</summary>
public sealed class BossDeadBody : Component
{
    public void Setup() => throw new NotImplementedException();
}
