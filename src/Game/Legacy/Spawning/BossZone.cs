/// <summary>The land of the boss, made of the triggers on and below its object, and who is inside it.</summary>
public sealed class BossZone : Singleton<BossZone>
{
    public static event EventHandler? PlayerInsideStateChanged;

    public HashSet<Collider> CollidersInside { get; } = [];

    public bool IsPlayerInside => throw new NotImplementedException();

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
