/// <summary>The land of the boss, and who is inside it.</summary>
public sealed class BossZone : Singleton<BossZone>
{
    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
