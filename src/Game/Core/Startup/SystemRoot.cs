/// <summary>Marks the root of the objects that outlive their scene.</summary>
public sealed class SystemRoot : Singleton<SystemRoot>
{
    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
