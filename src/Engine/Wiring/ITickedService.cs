namespace Shoalkin.Engine;

/// <summary>A service that has a turn in every frame, before the updates of the components.</summary>
public interface ITickedService
{
    void Tick();
}
