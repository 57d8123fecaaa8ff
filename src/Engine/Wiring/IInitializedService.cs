namespace Shoalkin.Engine;

/// <summary>A service that is made and set going when its container starts.</summary>
public interface IInitializedService
{
    void Initialize();
}
